namespace Zorlane.Host;

/// <summary>What has to be put in its place, or given its looks, once a frame.</summary>
internal sealed class Layout
{
    public List<Canvas> Canvases { get; } = [];

    public List<Row> Rows { get; } = [];

    public List<Widget> Widgets { get; } = [];

    public void Arrange()
    {
        foreach (var canvas in Canvases)
            canvas.Fit();
        foreach (var row in Rows)
            row.Arrange();
    }

    /// <summary>A group above may have forbidden them to react, and a content can have been scrolled.</summary>
    public void Refresh()
    {
        for (int i = 0; i < Widgets.Count; i++)
            Widgets[i].Refresh();
    }
}
