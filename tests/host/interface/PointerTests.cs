using System.Linq;
using System.Numerics;

namespace Zorlane.Host.Tests;

/// <summary>Tests which objects receive which events for the player's actions.</summary>
public sealed class PointerTests : HostTest
{
    private static readonly List<string> _events = [];

    [SetUp]
    public void MakeWidgets()
    {
        _events.Clear();

        // "a" and "b" are side by side, "lid" covers the right half of "b", and "cell" is behind all of them.
        Make("a", -2);
        Make("b", 0);
        Make("lid", 0.75f);
        var cell = _test.Host.Scenes.Create("cell");
        cell.Add<PickArea>().Size = new Vector2(10, 1);
        cell.Add<Listener>();
    }

    // "|" separates frames. "+a" presses over a, "-a" releases there, and "a" only moves there. "2" stands for a second device.
    [TestCase("+a -a | |", "a Enter, a Down | a Up, a Click |", TestName = "A quick tap takes two frames")]
    [TestCase("+a -a +a -a | | |", "a Enter, a Down | a Up, a Click | a Down | a Up, a Click", TestName = "None of two quick taps is lost")]
    [TestCase("+a -a +a -a +a -a | | | |", "a Enter, a Down | a Up, a Click, a Down | a Up, a Click | a Down | a Up, a Click", TestName = "Many quick taps don't add up to a delay")]
    [TestCase("+a | b | -b", "a Enter, a Down | a Exit, b Enter | a Up", TestName = "Up goes to the widget that got Down, and there is no click")]
    [TestCase("+a b a -a | |", "a Enter, a Down | a Exit, b Enter, b Exit, a Enter, a Up, a Click |", TestName = "Back on the same widget it is a click")]
    [TestCase("a +a b -b +b | | |", "a Enter, a Down | a Exit, b Enter, a Up | b Down |", TestName = "What a press starts gets the moves after it")]
    [TestCase("lid", "lid Enter", TestName = "The topmost widget gets the events")]
    [TestCase("+cell -cell | a |", "cell Enter, cell Down | cell Up, cell Click | cell Exit, a Enter", TestName = "A pick area takes what no widget takes")]
    [TestCase("a | out", "a Enter | a Exit", TestName = "Outside the window there is nothing")]
    [TestCase("+a | 2+b | | b -a | 2-b", "a Enter, a Down | a Exit, a Up | b Enter, b Down |  | b Up, b Click", TestName = "A second device lets go of what the first one holds, and presses")]
    [TestCase("+a | 2+a | | -a 2-a", "a Enter, a Down | a Exit, a Up | a Enter, a Down | a Up, a Click", TestName = "At the same place, too")]
    [TestCase("+out | 2+a | b -b | 2-a", "| a Enter, a Down |  | a Up, a Click", TestName = "A hand beside everything stops no pen")]
    public void Route(string frames, string expected)
    {
        var heard = frames.Split('|').Select(frame =>
        {
            foreach (string word in frame.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            {
                string action = word.TrimStart('2');
                var kind = action[0] == '+' ? WindowEventKind.PointerDown : action[0] == '-' ? WindowEventKind.PointerUp : WindowEventKind.PointerMoved;
                _test.Send(new WindowEvent(kind, PlaceOf(action.TrimStart('+', '-')), Device: word.Length - action.Length));
            }
            _test.Step();
            return _events.TakeAll();
        });
        Assert.That(string.Join(" | ", heard).Trim(), Is.EqualTo(expected));
    }

    [Test]
    public void HiddenAndDestroyedObjectsGetNoEvents()
    {
        var (b, place) = (Find("b"), PlaceOf("b"));
        Send(WindowEventKind.PointerDown, "b");
        Assert.That(_events.TakeAll(), Is.EqualTo("b Enter, b Down"));
        b.Object.Active = false;
        _test.Step();
        _test.Send(new WindowEvent(WindowEventKind.PointerUp, place));
        _test.Step();
        Assert.That(_events.TakeAll(), Is.EqualTo("cell Enter"));
        Assert.That((_test.Host.Pointer.IsDown, _test.Host.Pointer.WentUp), Is.EqualTo((false, true)));
    }

    [Test]
    public void AStillPointerNoticesWhatComesAndGoes()
    {
        Send(WindowEventKind.PointerMoved, "a");
        var above = Make("above", -2);
        _test.Step();
        above.Object.Destroy();
        _test.Step();
        Assert.That(_events.TakeAll(), Is.EqualTo("a Enter, a Exit, above Enter, a Enter"));
    }

    /// <summary>The first press closes the lid, and something else can be seen in its place. Others follow at this interval.</summary>
    [TestCase("cell", 0.4f, 3, TestName = "A second press doesn't hit what the first one has uncovered, but a later one does")]
    [TestCase("final", 0.5f, 0, TestName = "Hammering never hits what can't be taken back")]
    [TestCase("final", 0.7f, 2, TestName = "Slower presses do")]
    [TestCase("final", 0.3f, 2, "nothing", TestName = "So do those of a player who waited for it")]
    [TestCase("cell", 0.7f, 1, "notice", TestName = "What lies behind a notice soon takes them, too")]
    [TestCase("a", 0.2f, 1, TestName = "Another place takes it at once")]
    public void LaterPresses(string under, float interval, int firstHit, string first = "lid")
    {
        const double frame = 0.1;
        const int mostPresses = 10;
        var lid = Find("lid").Object.Get<Widget>()!;
        lid.IsNotice = first == "notice";
        if (first == "nothing")
        {
            lid.Enabled = false;
            Find("cell").Object.Destroy();
        }
        var pressed = PlaceOf(under == "a" ? "a" : "lid");
        _test.Tap(Find("lid").Object);
        _test.Send(new WindowEvent(WindowEventKind.PointerMoved, PlaceOf("out"))); // a lifted finger leaves no pointer
        _test.Step(2, frame);
        Find("lid").Object.Destroy();
        if (under == "final")
            Make(under, 0.75f).IsFinal = true;
        int hit = 0;
        for (int press = 1; press <= mostPresses && hit == 0; press++)
        {
            _test.Step((int)MathF.Round(interval / (float)frame) - 2, frame);
            foreach (var kind in (WindowEventKind[])[WindowEventKind.PointerDown, WindowEventKind.PointerUp])
                _test.Send(new WindowEvent(kind, pressed));
            _test.Step(2, frame);
            hit = _events.Contains($"{under} Click") ? press : 0;
        }
        Assert.That(hit, Is.EqualTo(firstHit));
    }

    /// <summary>The first press closes a panel above "a". The others were made during the same slow frame.</summary>
    [TestCase(1 / 60.0)]
    [TestCase(0.25)]
    public void PressesOfASlowFrameDontHitWhatTheFirstOneHasUncovered(double nextFrames)
    {
        var panel = _test.Read("""{ "name": "panel", "at": [-2, 0], "Rectangle": { "Size": [1, 1] }, "Button": { "IsNotice": true } }""").Get<Button>()!;
        panel.Clicked += () => panel.Object.Destroy();
        for (int press = 0; press < 4; press++)
        {
            _test.Send(new WindowEvent(WindowEventKind.PointerDown, PlaceOf("a")));
            _test.Send(new WindowEvent(WindowEventKind.PointerUp, PlaceOf("a")));
        }
        _test.Step(5, nextFrames);
        Assert.That((panel.IsAlive(), _events.Contains("a Down")), Is.EqualTo((false, false)));
    }

    /// <summary>A second finger on the notice must not hit what lies behind it, so the notice stays until that one is lifted.</summary>
    [Test]
    public void APressOnANoticeClicksItWhereverItEnds()
    {
        Find("a").Object.Get<Widget>()!.IsNotice = true;
        Send(WindowEventKind.PointerDown, "a");
        Send(WindowEventKind.PointerUp, "b");
        Assert.That(_events.TakeAll(), Is.EqualTo("a Enter, a Down, a Exit, b Enter, a Up, a Click"));
        Send(WindowEventKind.PointerDown, "a");
        _test.Send(new WindowEvent(WindowEventKind.PointerDown, PlaceOf("b"), Device: 1));
        _test.Step();
        Assert.That(_events.TakeAll(), Is.EqualTo("b Exit, a Enter, a Down, a Exit, a Up"));
    }

    /// <summary>The release may never come, or only on return at the pointer's new place.</summary>
    [Test]
    public void APressEndsWhenThePlayerChangesToAnotherProgram()
    {
        foreach (var kind in (WindowEventKind[])[WindowEventKind.PointerDown, WindowEventKind.FocusLost, WindowEventKind.FocusGained])
            Send(kind, "a");
        Send(WindowEventKind.PointerUp, "b");
        Assert.That(_events.TakeAll(), Is.EqualTo("a Enter, a Down, a Exit, a Up, b Enter"));
    }

    [Test]
    public void OtherButtonsHaveTheirOwnPress()
    {
        Send(WindowEventKind.PointerDown, "a", button: 1);
        Assert.That(_test.Host.Pointer.IsDown, Is.False);
        Send(WindowEventKind.PointerUp, "a", button: 1);
        Assert.That(_events.TakeAll(), Is.EqualTo("a Enter, a Down 1, a Up 1, a Click 1"));
    }

    [Test]
    public void ButtonsAndTogglesReactOnlyWhenTheyMay()
    {
        var top = _test.Read("""
            { "name": "top", "at": [0, 3], "children": [
                { "name": "button", "Rectangle": { "Size": [1, 1] }, "Button": {} },
                { "name": "one", "at": [2, 0], "Rectangle": { "Size": [1, 1] }, "Toggle": { "IsOn": true, "Group": "/top", "Mark": "./mark" }, "children": [ { "name": "mark", "Picture": { "Size": [1, 1] } } ] },
                { "name": "two", "at": [4, 0], "Rectangle": { "Size": [1, 1] }, "Toggle": { "Group": "/top" } } ], "ToggleGroup": {} }
            """);
        var button = top.GetBelow<Button>()!;
        var (one, two) = (top.GetAll<Toggle>(below: true)[0], top.GetAll<Toggle>(below: true)[1]);
        int clicks = 0;
        button.Clicked += () => clicks++;

        TapAll(button, one);
        Assert.That((clicks, one.IsOn, two.IsOn, one.Mark!.Enabled), Is.EqualTo((1, true, false, true)), "The last one of a group stays on");
        TapAll(two);
        Assert.That((one.IsOn, two.IsOn, one.Mark!.Enabled), Is.EqualTo((false, true, false)));

        button.Interactable = one.Interactable = false;
        TapAll(button, one);
        Assert.That((clicks, one.IsOn, button.CanReact), Is.EqualTo((1, false, false)));
    }

    [Test]
    public void LookFollowsTheWidgetFromItsFirstFrame()
    {
        var button = _test.Read("""
            { "name": "button", "at": [0, 3], "Rectangle": { "Size": [1, 1] }, "Button": { "Look": "Animation", "Animator": "." }, "Animator": { "States":
                { "class": "StateMachine", "Steps": [ { "Name": "Disabled" }, { "Name": "Normal" }, { "Name": "Highlighted" }, { "Name": "Pressed" } ] } } }
            """).Get<Button>()!;
        Assert.That(Shown(), Is.EqualTo("Normal"), "although the animator's first state is another");
        _test.PointAt(button.Object);
        _test.Step();
        Assert.That(Shown(), Is.EqualTo("Highlighted"));
        button.Interactable = false;
        Assert.That(Shown(), Is.EqualTo("Disabled"));

        button.Interactable = true;
        button.Object.Active = false;
        _test.Send(new WindowEvent(WindowEventKind.PointerMoved, default));
        _test.Step();
        button.Object.Active = true;
        Assert.That(Shown(), Is.EqualTo("Normal"), "the pointer left while the button was hidden");

        string? Shown() => button.Animator!.States!.Steps.First(step => NameHash.Of(step.Name) == button.Animator.Current!.Value.Name).Name;
    }

    [Test]
    public void KeysGoDownAndUpWithinOneFrame()
    {
        _test.Tap(Key.Escape);
        _test.Step();
        var keys = _test.Host.Keys;
        Assert.That((keys.WentDown(Key.Escape), keys.IsHeld(Key.Escape), keys.WentUp(Key.Escape)), Is.EqualTo((true, false, true)));

        _test.Send(new WindowEvent(WindowEventKind.KeyDown, Code: (int)Key.A));
        _test.Send(new WindowEvent(WindowEventKind.FocusLost));
        _test.Step();
        Assert.That((keys.IsHeld(Key.A), keys.WentUp(Key.A)), Is.EqualTo((false, true)));
    }

    [Test]
    public void TextIsTypedIntoTheInputThatWasClicked()
    {
        var input = _test.Read("""{ "name": "field", "at": [0, 3], "Rectangle": { "Size": [2, 1] }, "TextInput": { "Display": "." }, "Label": {} }""").Get<TextInput>()!;
        void Type(string text) => _test.Send(new WindowEvent(WindowEventKind.Typed, Text: text));
        Type("lost");
        TapAll(input);
        Type("Wörd😀");
        _test.Tap(Key.Backspace);
        _test.Step();
        Assert.That((input.Text, input.Display!.Text), Is.EqualTo(("Wörd", "Wörd|")));
        _test.Tap(Key.Return);
        Type("lost");
        _test.Step();
        Assert.That((input.Text, input.Display.Text), Is.EqualTo(("Wörd", "Wörd")));
    }

    private Widget Make(string name, float x)
    {
        var made = _test.Host.Scenes.Create(name);
        made.Add<Rectangle>().Size = Vector2.One;
        made.Transform.Position = new Vector3(x, 0, 0);
        return made.Add<ListeningWidget>();
    }

    private Component Find(string name) => _test.Host.Scenes.FindObject(name)!.Transform;

    private Vector2 PlaceOf(string name) => name switch
    {
        "out" => new Vector2(-1),
        "cell" => new Vector2(1100, 680),
        _ => _test.Host.Screen.Find(Find(name).Transform),
    };

    private void Send(WindowEventKind kind, string over, int button = 0)
    {
        _test.Send(new WindowEvent(kind, PlaceOf(over), button));
        _test.Step();
    }

    private void TapAll(params Component[] targets)
    {
        foreach (var target in targets)
        {
            _test.Tap(target.Object);
            _test.Step(2);
        }
    }

    private static void Note(Component who, PointerEvent e) => _events.Add($"{who.Name} {e.Kind}{(e.Button > 0 ? $" {e.Button}" : "")}");

    private sealed class Listener : Component, IPointerTarget
    {
        public void OnPointer(PointerEvent e) => Note(this, e);
    }

    private sealed class ListeningWidget : Widget
    {
        public override void OnPointer(PointerEvent e) => Note(this, e);
    }
}
