namespace Zorlane.Host;

/// <summary>A component that hears what the pointer does over its object.</summary>
public interface IPointerTarget
{
    void OnPointer(PointerEvent e);
}
