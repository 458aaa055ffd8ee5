namespace Zorlane.Host;

/// <summary>A pointer event over an object. Button 0 is the primary button or a finger.</summary>
public readonly record struct PointerEvent(PointerEventKind Kind, int Button);
