using System.Numerics;

namespace Zorlane.Host;

/// <summary>Button 0 is the primary one, or a finger.</summary>
public readonly record struct PointerEvent(PointerEventKind Kind, int Button, Vector2 Pixels);
