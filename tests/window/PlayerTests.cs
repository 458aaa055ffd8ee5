using Zorlane.Host;

namespace Lumbrel.Window.Tests;

/// <summary>What a player's mouse, keyboard and window manager really send.</summary>
public sealed class PlayerTests
{
    [Test]
    public void EveryClickArrivesOnce()
    {
        using var test = new WindowHost();
        var button = test.Read("""{ "name": "button", "at": [1, 2], "Rectangle": { "Size": [1, 1] }, "Button": {} }""").Get<Button>()!;
        int clicks = 0;
        button.Clicked += () => clicks++;
        test.Step(3);
        test.Act("mousemove --window %1 XY click --repeat 30 --delay 50 1", button.Object);
        Assert.That(clicks, Is.EqualTo(30));
    }

    [Test]
    public void KeysAndTextsArrive()
    {
        using var test = new WindowHost();
        var input = test.Read("""{ "name": "field", "Rectangle": { "Size": [2, 1] }, "TextInput": {} }""").Get<TextInput>()!;
        test.Step(3);
        test.Act("windowfocus --sync mousemove --window %1 XY click 1 type Abc", input.Object);
        Assert.That(input.Text, Is.EqualTo("Abc"));
        test.Act("keydown Escape");
        Assert.That(test.Host.Keys.IsHeld(Key.Escape), Is.True);
        test.Act("keyup Escape");
        Assert.That(test.Host.Keys.IsHeld(Key.Escape), Is.False);
    }

    [Test]
    public void TheGameFollowsTheWindowsSize()
    {
        using var test = new WindowHost();
        test.Step(2);
        test.Act("windowsize --sync %1 700 500");
        Assert.That((test.Host.Screen.Width, test.Host.Screen.Height), Is.EqualTo((700, 500)));
        Assert.That((test.Host.Screen.List.Width, test.Host.Screen.List.Height), Is.EqualTo((700, 500)));
    }
}
