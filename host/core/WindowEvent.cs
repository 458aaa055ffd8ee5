using System.Numerics;

namespace Zorlane.Host;

/// <param name="Device">Distinguishes mouse, touch screen and pen, which may all point at the same time.</param>
public readonly record struct WindowEvent(WindowEventKind Kind, Vector2 Pixels = default, int Code = 0, string? Text = null, int Device = 0);
