namespace Zorlane.Host;

/// <summary>The components that are arranged or refreshed once per frame.</summary>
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

    /// <summary>Updates all widgets, since a group may have been disabled or a content scrolled.</summary>
    public void Refresh()
    {
        for (int i = 0; i < Widgets.Count; i++)
            Widgets[i].Refresh();
    }
}
