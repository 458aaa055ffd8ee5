using System.Globalization;

namespace Zorlane.Host;

/// <summary>A text field that takes typed characters after a click on it, until Return or Escape is pressed.</summary>
public sealed class TextInput : Widget
{
    private const string Caret = "|";

    [FromTemplate] public TextDrawable? Display { get; set; }

    public string Text
    {
        get;
        set
        {
            field = value;
            Refresh();
        }
    } = "";

    internal void Take(in WindowEvent e)
    {
        if (e.Kind == WindowEventKind.Typed)
            Text += e.Text;
        else if ((Key)e.Code == Key.Backspace && Text.Length > 0)
            Text = Text[..StringInfo.ParseCombiningCharacters(Text)[^1]];
        else if ((Key)e.Code is Key.Return or Key.Escape)
            Host.Keys.Reader = null;
    }

    internal override void Refresh()
    {
        base.Refresh();
        if (IsAwake && Display.IsAlive())
            Display.Text = Host.Keys.Reader == this ? Text + Caret : Text;
    }
}
