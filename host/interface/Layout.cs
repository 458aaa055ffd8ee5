namespace Zorlane.Host;

/// <summary>The components whose position or look is updated once per frame.</summary>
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

    /// <summary>Updates the looks, because a group above may have been disabled, or content scrolled.</summary>
    public void Refresh()
    {
        for (int i = 0; i < Widgets.Count; i++)
            Widgets[i].Refresh();
    }
}
