using System.Numerics;
using SDL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Window.Tests;

/// <summary>Tests the events that a player's mouse, keyboard and window manager really send.</summary>
public sealed class PlayerTests
{
    private const int Clicks = 12;

    [Test]
    public void EveryClickArrivesOnce()
    {
        using var test = new WindowHost();
        var button = MakeButton(test);
        int clicks = 0;
        button.Clicked += () => clicks++;
        test.Step(3);
        test.Act("mousemove --window %1 XY", button.Object);
        for (int i = 1; i <= Clicks; i++)
        {
            test.Act("click 1");
            test.StepUntil(() => clicks >= i);
        }

        // Copies of a click would arrive right after it.
        test.Step(10);
        Assert.That(clicks, Is.EqualTo(Clicks));
    }

    [Test]
    public void TheFirstClickAfterALostReleaseArrives()
    {
        using var test = new WindowHost();
        var button = MakeButton(test);
        int clicks = 0;
        button.Clicked += () => clicks++;
        test.Step(3);
        test.Act("mousemove --window %1 XY mousedown 1", button.Object);
        test.StepUntil(() => test.Host.Pointer.IsDown);
        test.Act("windowunmap --sync %1 mouseup 1 windowmap --sync %1 click 1");
        test.StepUntil(() => clicks > 0);
        test.Step(10);
        Assert.That(clicks, Is.EqualTo(1));
    }

    [Test]
    public void KeysAndTextsArrive()
    {
        using var test = new WindowHost();
        var input = test.Read("""{ "name": "field", "Rectangle": { "Size": [2, 1] }, "TextInput": {} }""").Get<TextInput>()!;
        test.Step(3);
        test.Act("windowfocus --sync mousemove --window %1 XY click 1", input.Object);
        test.StepUntil(() => test.Host.Keys.Reader == input);
        test.Act("type Abc");
        test.StepUntil(() => input.Text == "Abc");
        test.Act("keydown Escape");
        test.StepUntil(() => test.Host.Keys.IsHeld(Key.Escape));
        test.Act("keyup Escape");
        test.StepUntil(() => !test.Host.Keys.IsHeld(Key.Escape));
    }

    /// <summary>Windows and macOS request these frames while the player drags or resizes the window.</summary>
    [Test]
    public void FramesArePlayedWhileTheWindowIsHeld()
    {
        using var test = new WindowHost();
        int frames = 0;
        test.Window.Frame = _ =>
        {
            if (++frames == 2)
                throw new InvalidOperationException("a frame that fails");
            AskForHeldFrame();
            return true;
        };
        AskForHeldFrame();
        Assert.That(frames, Is.EqualTo(1), "no frame begins within another");
        AskForHeldFrame();
        AskForHeldFrame();
        Assert.That(frames, Is.EqualTo(2));
        Assert.That(test.Window.Pump, Throws.InvalidOperationException);
    }

    private static unsafe void AskForHeldFrame()
    {
        var e = new SDL_Event { window = new SDL_WindowEvent { type = SDL_EventType.SDL_EVENT_WINDOW_EXPOSED, data1 = 1 } };
        SDL_PushEvent(&e);
    }

    [Test]
    public void TheGameKnowsWhereARestingPointerIs()
    {
        using var test = new WindowHost();
        test.Step(2);
        test.Act("windowmove --sync %1 0 0 mousemove 100 200");
        ExpectPointer(200);
        test.Act("windowsize --sync %1 540 700 windowmove --sync %1 0 20");
        ExpectPointer(180);
        test.Act("mousedown 1");
        test.StepUntil(() => test.Host.Pointer.IsDown);
        test.Act("windowsize --sync %1 540 900 windowmove --sync %1 0 50");
        ExpectPointer(150);
        test.Act("mouseup 1");
        test.StepUntil(() => !test.Host.Pointer.IsDown);
        ExpectPointer(150);

        void ExpectPointer(int fromTop) => test.StepUntil(() => test.Host.Pointer.Pixels == new Vector2(100.5f, test.Host.Screen.Height - fromTop - 0.5f));
    }

    [Test]
    public void TheGameFollowsTheWindowsSize()
    {
        using var test = new WindowHost();
        test.Step(2);
        test.Act("windowsize --sync %1 700 500");
        test.StepUntil(() => (test.Host.Screen.Width, test.Host.Screen.Height) == (700, 500));
        Assert.That((test.Host.Screen.List.Width, test.Host.Screen.List.Height), Is.EqualTo((700, 500)));
    }

    private static Button MakeButton(WindowHost test) =>
        test.Read("""{ "name": "button", "at": [1, 2], "Rectangle": { "Size": [1, 1] }, "Button": {} }""").Get<Button>()!;
}
