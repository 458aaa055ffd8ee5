namespace Zorlane.Host;

/// <summary>A component that receives the pointer events on its object.</summary>
public interface IPointerTarget
{
    void OnPointer(PointerEvent e);
}
