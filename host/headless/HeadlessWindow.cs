namespace Zorlane.Host.Headless;

/// <summary>A window that consists of its size and the events sent by a test.</summary>
internal sealed class HeadlessWindow(int width, int height) : IWindow
{
    private readonly List<WindowEvent> _events = [];

    public int Width { get; set; } = width;
    public int Height { get; set; } = height;
    public float Dpi => 0;

    public void Send(WindowEvent e) => _events.Add(e);

    public void Take(List<WindowEvent> events)
    {
        events.AddRange(_events);
        _events.Clear();
    }
}
