using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>
/// The program's side of <c>bench/start</c>: prints a line when the first picture is shown, and another when the main menu
/// reacts.
/// </summary>
internal sealed class StartTest(GameHost host, TextWriter output)
{
    private int _lines;

    /// <summary>Call this after each frame.</summary>
    public void Look()
    {
        bool isReached = _lines switch
        {
            0 => host.Clock.Frame > 0,
            1 => PlayTest.State == "Main Menu" && host.Scenes.FindAny<LuStartDialogView>() is { PlayButton.interactable: true },
            _ => false,
        };
        if (isReached)
            output.WriteLine(++_lines == 1 ? "picture" : "menu");
    }
}
