/*
 * Reports the window's size and hands over its events each step.
 */
namespace Zorlane.Host;

public interface IWindow
{
    int Width { get; }
    int Height { get; }
    float Dpi { get; }
    void Take(List<WindowEvent> events);
}
