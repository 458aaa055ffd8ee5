namespace Zorlane.Host;

public interface IPointerTarget
{
    void OnPointer(PointerEvent e);
}
