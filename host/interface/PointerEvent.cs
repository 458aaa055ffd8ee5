using System.Numerics;

namespace Zorlane.Host;

public readonly record struct PointerEvent(PointerEventKind Kind, int Button, Vector2 Pixels);
