/*
 * Takes a small package of authored files through the whole host: checking, loading a scene,
 * drawing and a click. The scene fills a SampleDialog, whose fields lead to its child objects, a
 * clip and a sound. The button comes from a prefab that the scene changes. The content check runs
 * before loading, so a fault in a file shows there with its cause and not later as a missing part.
 */
using System.Linq;
using System.Numerics;
using Zorlane.Host.Headless;

namespace Zorlane.Host.Tests;

public sealed class SampleDialog : Component
{
    /// <summary>
    /// The scene file fills these private fields by their names, so renaming one breaks the scene
    /// text below. Values that begin with \"./\" lead to objects below the dialog, the others to
    /// assets.
    /// </summary>
    [FromTemplate] private RichLabel _title = null!;
    [FromTemplate] private Button _close = null!;
    [FromTemplate] private Clip _unfold = null!;
    [FromTemplate] private Sound? _sound;

    public (RichLabel Title, Button Close, Clip Unfold, Sound? Sound) Parts => (_title, _close, _unfold, _sound);
}

/// <summary>Tests authored content, from the files to the pixels.</summary>
public sealed class AuthoredTests
{
    [Test]
    public void ADialogAndItsPiecesFitTogether()
    {
        using var package = new PackageFolder()
            .Add("Layers.txt", "Board\nDialogs")
            .Add("Assets/Art/page.png", PngSamples.MakePage(16, 8))
            .Add("Assets/Art/frame.svg", """{ "page": "Art/page.png", "at": [2, 2, 12, 4], "size": [3, 1] }""")
            .Add("Assets/Sounds/card.sound", SoundFile.Write(new float[4800], channels: 1, loops: false))
            .Add("Assets/Clips/unfold.clip", """{ "play": [ { "pop": 1.15, "for": 0.06 }, { "fade": [1, 0], "for": 0.2, "on": "./Title" } ] }""")
            .Add("Assets/Clips/drop.clip", """
                { "keys": { ".": { "at": [ [0, [0, 3]], [0.3, [0, -0.12], "out"], [0.35, [0, 0]] ] }, "./Shine": { "Picture.Alpha": [ [0.3, 0], [0.35, 1], [0.5, 0] ] } },
                  "calls": [ [0.3, "LandingSfx"] ] }
                """)
            .Add("Assets/Interface/Button.prefab", """{ "Rectangle": { "Size": [2, 1] }, "Picture": { "Sprite": "Art/frame.svg" }, "Button": {}, "children": [ { "name": "Caption", "Label": { "Text": "OK" } } ] }""")
            .Add("Assets/Scenes/ErrorDialog.host", """
                [ { "name": "ErrorDialog", "Rectangle": {}, "Canvas": { "Layer": "Dialogs" },
                    "SampleDialog": { "_title": "./Card/Title", "_close": "./Card/Close", "_unfold": "Clips/unfold.clip", "_sound": "Sounds/card.sound" },
                    "children": [
                      { "name": "Card", "Rectangle": { "Size": [6, 5] }, "Picture": { "Sprite": "Art/frame.svg" },
                        "children": [
                          { "name": "Title", "at": [0, 1.7], "Rectangle": { "Size": [5, 1] }, "RichLabel": { "Size": 0.7, "Color": "#2b3160", "Text": "Oh" } },
                          { "name": "Close", "at": [0, -1.6], "from": "Interface/Button.prefab", "children": [ { "name": "Caption", "Label": { "Text": "Close" } } ] } ] } ] } ]
                """);
        // The host starts after the package is complete, so no rescan is needed. It is declared
        // later and therefore disposed first, before its files go.
        using var test = new HeadlessHost(package.Location);
        // This covers files that the scene never uses, such as drop.clip.
        Assert.That(test.Host.Assets.Check(test.Host.Files.Index.Files.Where(path => path.StartsWith("Assets/", StringComparison.Ordinal)).Order()), Is.Empty);

        var dialog = test.Host.Scenes.Load("Assets/Scenes/ErrorDialog.host").Roots[0].Get<SampleDialog>()!;
        var (title, close, unfold, sound) = dialog.Parts;
        test.Step();
        Assert.That(test.Errors, Is.Empty);
        // The child named Caption changes the prefab's own Caption, so its text is Close and not
        // OK.
        Assert.That((title.Text, close.Object.GetBelow<Label>()!.Text, close.Transform.Position), Is.EqualTo(("Oh", "Close", new Vector3(0, -1.6f, 0))));
        // The clip's steps add up to 0.06 + 0.2 seconds, and 4800 samples last 0.1 seconds at
        // 48,000 a second.
        Assert.That((unfold.Length, sound!.Length), Is.EqualTo((0.26f, 0.1f)).Within(1e-4f));
        // The two pictures are the card's frame and the one that the button has from its prefab.
        Assert.That(test.Drawn.Items.ToArray().Count(item => item.Source is Picture), Is.EqualTo(2));

        int clicks = 0;
        close.Clicked += () => clicks++;
        test.Tap(close.Object);
        // The click is counted after the steps, in which the host handles the tap.
        test.Step(2);
        Assert.That(clicks, Is.EqualTo(1));
    }
}
