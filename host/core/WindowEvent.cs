using System.Numerics;

namespace Zorlane.Host;

public readonly record struct WindowEvent(WindowEventKind Kind, Vector2 Pixels = default, int Code = 0, string? Text = null);
