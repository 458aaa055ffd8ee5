/*
 * Builds small trees of objects whose Teller notes its hooks as "name what" in a shared list, and
 * compares the list after each change. TakeAll hands over the words so far and empties the list,
 * so each check sees just what came since the last one. Waking and switching are reported during
 * the change itself, while OnStart and OnDestroyed need a step, or for the latter the end of the
 * host. Tests must therefore step before they look for those two.
 */
namespace Zorlane.Host.Tests;

/// <summary>Tests the notifications and their order when objects wake, are switched, move and end.</summary>
public sealed class LifeTests : HostTest
{
    private static readonly List<string> _calls = [];

    [SetUp]
    public void ClearCalls() => _calls.Clear();

    /// <summary>
    /// Waking lets a test act in the middle of the wake, after the word has been noted.
    /// </summary>
    private class Teller : Component
    {
        public Action? Waking { get; set; }

        protected internal override void OnWake()
        {
            Note("wake");
            Waking?.Invoke();
        }

        protected internal override void OnSwitchedOn() => Note("on");
        protected internal override void OnSwitchedOff() => Note("off");
        protected internal override void OnStart() => Note("start");
        protected internal override void OnDestroyed() => Note("destroyed");

        private void Note(string what) => _calls.Add($"{Name} {what}");
    }

    /// <summary>
    /// The object is switched before it gets its Teller. The other way round, the Teller of an
    /// inactive object would wake in Add and spoil the list. Without a parent the object becomes a
    /// root.
    /// </summary>
    private SceneObject Make(string name, SceneObject? under = null, bool active = true)
    {
        var made = _test.Host.Scenes.Create(name, under?.Transform);
        made.Active = active;
        made.Add<Teller>();
        return made;
    }

    /// <summary>
    /// Neither reading nor copying may wake "below", since its parent is off. Switching on the
    /// copy's child then gives one pair of words, which shows that the object it was copied from
    /// still sleeps.
    /// </summary>
    [Test]
    public void ChildrenOfAnInactiveObjectDontWakeInATemplateOrItsCopies()
    {
        const string template = """{ "children": [ { "name": "off", "active": false, "children": [ { "name": "below", "Teller": {} } ] } ] }""";
        var read = _test.Read(template);
        var copy = _test.Host.Scenes.Copy(read);
        Assert.That(_calls.TakeAll(), Is.Empty);
        copy.Transform.Children[0].Object.Active = true;
        Assert.That(_calls.TakeAll(), Is.EqualTo("below wake, below on"));
    }

    /// <summary>
    /// The parents' wakes come first, depth first, and no "on" comes before the last wake. A
    /// disabled component, "right", wakes but is neither switched on nor started; "asleep" is
    /// inactive itself and does nothing.
    /// </summary>
    [Test]
    public void ATreeWakesParentsFirstAndThenIsSwitchedOn()
    {
        var top = Make("top", active: false);
        var left = Make("left", top);
        Make("leaf", left);
        Make("right", top).Get<Teller>()!.Enabled = false;
        Make("asleep", top, active: false);
        Assert.That(_calls.TakeAll(), Is.Empty);

        top.Active = true;
        Assert.That(_calls.TakeAll(), Is.EqualTo("top wake, left wake, leaf wake, right wake, top on, left on, leaf on"));

        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("top start, left start, leaf start"));
    }

    /// <summary>
    /// Each case holds a change, its words, the way back and the words for that. The actions get
    /// their objects as arguments, because the cases are listed without a running host.
    /// </summary>
    private static IEnumerable<TestCaseData> Changes()
    {
        yield return Case("An object", (top, child) => top.Active = false, "top off, child off", (top, child) => top.Active = true, "top on, child on");
        yield return Case("A component", (top, child) => top.Get<Teller>()!.Enabled = false, "top off", (top, child) => top.Get<Teller>()!.Enabled = true, "top on");
        // The child goes off with its parent, so its own switch adds no word. It does count on the
        // way back: the child stays off, and only "top on" is heard.
        yield return Case("A child of an inactive object", (top, child) => (top.Active, child.Active) = (false, false), "top off, child off", (top, child) => top.Active = true, "top on");
        yield return Case("Hung under an inactive object", (top, child) => Hide(child), "child off", (top, child) => child.Transform.SetParent(null), "child on");
        // A move between two active places leaves the state in the tree as it was, so no hook may
        // run.
        yield return Case("Hung under another active one", (top, child) => child.Transform.SetParent(null), "", (top, child) => child.Transform.SetParent(top.Transform), "");

        static TestCaseData Case(string name, Action<SceneObject, SceneObject> change, string expected, Action<SceneObject, SceneObject> back, string expectedThen) =>
            new TestCaseData(change, expected, back, expectedThen).SetName($"Switching: {name}");

        // A static function can't reach the test's own host, so it takes the current one, which
        // exists by the time the action runs.
        static void Hide(SceneObject child)
        {
            var store = GameHost.Current.Scenes.Create("store");
            store.Active = false;
            child.Transform.SetParent(store.Transform);
        }
    }

    [TestCaseSource(nameof(Changes))]
    public void HooksAreCalledForEveryChange(Action<SceneObject, SceneObject> change, string expected, Action<SceneObject, SceneObject> back, string expectedThen)
    {
        var top = Make("top");
        var child = Make("child", top);
        // Gets OnStart out of the way, so that the list holds nothing but the effects of the
        // change.
        _test.Step();
        _calls.TakeAll();

        change(top, child);
        Assert.That(_calls.TakeAll(), Is.EqualTo(expected));
        back(top, child);
        Assert.That(_calls.TakeAll(), Is.EqualTo(expectedThen));
    }

    [Test]
    public void DestroyedObjectsAreGoneAtOnceAndGetOnDestroyedAtTheEndOfTheFrame()
    {
        var top = Make("top");
        var child = Make("child", top);
        Make("asleep", top, active: false);
        var teller = child.Get<Teller>()!;
        _test.Step();
        _calls.TakeAll();

        child.Destroy();
        Assert.That(_calls.TakeAll(), Is.EqualTo("child off"));
        Assert.That((child.IsAlive(), teller.IsAlive(), top.Transform.Children.Count), Is.EqualTo((false, false, 1)));
        // The dead component can still be asked for its name and state; OnDestroyed depends on
        // that, as it notes the name later.
        Assert.That((teller.Name, teller.EnabledInTree), Is.EqualTo(("child", false)));
        // Changes to a destroyed object must stay silent: the next check finds no further "on" or
        // "off".
        child.Active = false;
        child.Active = true;
        child.Transform.SetParent(null);

        // 0.02 s is longer than one frame of 1/60 s and shorter than two, so "top" survives the
        // first step and ends in the second. "asleep" never woke, so it reports no end.
        top.Destroy(after: 0.02f);
        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("child destroyed"));
        Assert.That(top.IsAlive());
        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("top off, top destroyed"));
    }

    /// <summary>
    /// "top" ends before it is switched on, so neither "on" nor "off" appears, and the wake doesn't
    /// go on to the child. What did wake still gets its OnDestroyed.
    /// </summary>
    [Test]
    public void AnObjectMayEndItselfWhileItWakes()
    {
        var top = Make("top", active: false);
        Make("child", top);
        top.Get<Teller>()!.Waking = () => top.Destroy();
        top.Active = true;
        _test.Step();
        Assert.That(_calls.TakeAll(), Is.EqualTo("top wake, top destroyed"));
    }

    /// <summary>
    /// Makes a successor out of its own end until three have woken: the first and second each
    /// create one, the third stops. The count is static, as it has to outlast the objects.
    /// </summary>
    private sealed class Restless : Component
    {
        public static int Made { get; private set; }

        protected internal override void OnWake() => Made++;

        protected internal override void OnDestroyed()
        {
            if (Made < 3)
                Host.Scenes.Create("again").Add<Restless>();
        }
    }

    [Test]
    public void NothingOutlivesTheHost()
    {
        Make("kept").KeepAcrossScenes();
        _test.Host.Scenes.Create("restless").Add<Restless>();
        // Ending the host must also clear away objects that are created during that very clean-up,
        // and those kept across scenes.
        _test.Dispose();
        Assert.That((Restless.Made, _test.Host.Scenes.FindAny<Component>()), Is.EqualTo((3, (Component?)null)));
        Assert.That(_calls.TakeAll(), Does.Contain("kept destroyed"));
        Assert.That(() => GameHost.Current, Throws.InvalidOperationException);
    }
}
