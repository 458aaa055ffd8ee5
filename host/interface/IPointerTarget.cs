namespace Zorlane.Host;

/// <summary>A component that receives the pointer events of its object.</summary>
public interface IPointerTarget
{
    void OnPointer(PointerEvent e);
}
