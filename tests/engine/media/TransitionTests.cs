using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

public sealed class TransitionTests : MediaTest
{
    private SceneObject _card = null!;

    private float X => MathF.Round(_card.Transform.LocalPosition.X, 3);

    private ZoTransitionAnimator Make(string fields)
    {
        _card = Test.Read($$"""{ "name": "Card", "ZoTransitionAnimator": { {{fields}}, "InAnimationAudioClip": "Click.settings", "OutAnimationAudioClip": "Click.settings" } }""");
        return _card.Get<ZoTransitionAnimator>()!;
    }

    [Test]
    public void TheWayOutMayBeTheWayInBackwards()
    {
        var transition = Make("""
            "Mode": "InReversedForOut", "InAnimation": "A.clip", "InDelay": 0.25, "OutDelay": 1
            """);
        transition.StartTransitionIn().Forget();
        Assert.That(Test.Played, Has.Count.EqualTo(1), "the sound doesn't wait for the delay");
        Step(2 + 2);
        Assert.That(X, Is.Zero, "two frames more than the delay");
        Step(3);
        Assert.That(X, Is.EqualTo(3f));
        transition.StartTransitionOut().Forget();
        Assert.That(X, Is.EqualTo(3f));
        Step(2 + 2 + 2);
        Assert.That(X, Is.EqualTo(1f));
        Step(2);
        Assert.That((X, transition.IsAnimating), Is.EqualTo((0f, false)));
        transition.StartTransitionIn().Forget();
        Step(2 + 2 + 3);
        Assert.That(X, Is.EqualTo(3f));
    }

    [Test]
    public void EachModeHasItsAnimations()
    {
        var onlyIn = Make("""
            "Mode": "InOnly", "InAnimation": "A.clip"
            """);
        onlyIn.SetTransitionIn();
        Assert.That(X, Is.EqualTo(3f));
        onlyIn.SetTransitionOut();
        Assert.That(X, Is.EqualTo(3f));
        onlyIn.StartTransitionOut().Forget();
        Assert.That((Test.Played.Count, onlyIn.IsAnimating), Is.EqualTo((1, false)));

        var both = Make("""
            "Mode": "InAndOut", "InAnimation": "A.clip", "OutAnimation": "B.clip"
            """);
        both.SetTransitionOut();
        Assert.That(_card.Transform.LocalPosition.Y, Is.EqualTo(4f));
    }

    [Test]
    public void AFadeEndsAFrameBeforeItsObject()
    {
        _card = Test.Read("""{ "Picture": { "Color": "#ff0000" }, "ZoAlphaFader": {} }""");
        _card.Get<ZoAlphaFader>()!.Fade(1f, 0f, 0.5f, destroy: true).Forget();
        Step(3);
        Assert.That(_card.Get<Picture>()!.Color, Is.EqualTo(new Color(1f, 0f, 0f, 0.5f)));
        Step(2);
        Assert.That((_card.Get<Picture>()!.Alpha, _card.IsAlive()), Is.EqualTo((0f, true)));
        Step();
        Assert.That(_card.IsAlive(), Is.False);
    }

    [Test]
    public void OneValueFadesAllBelow()
    {
        _card = Test.Read("""{ "ZoMasterSpriteFader": {}, "children": [ { "Picture": { "Color": "#ffffff80" } }, { "Picture": {}, "active": false } ] }""");
        var fader = _card.Get<ZoMasterSpriteFader>()!;
        var (first, second) = (_card.GetAll<Picture>(below: true, withInactive: true)[0], _card.GetAll<Picture>(below: true, withInactive: true)[1]);
        fader.StartMainLoop();
        fader.Alpha = 0.5f;
        Step();
        Assert.That((first.Alpha, second.Alpha), Is.EqualTo((64f / 255f, 0.5f)));
        second.Object.Transform.SetParent(null);
        fader.ScanForSpriteChanges();
        fader.Alpha = 0f;
        fader.StopMainLoop();
        Assert.That((first.Alpha, second.Alpha), Is.EqualTo((0f, 0.5f)));
    }

    [Test]
    public void OlderTransitionsPlayStates()
    {
        _card = Test.Read("""
            { "Animator": { "States": { "class": "StateMachine", "Steps": [ { "Name": "Transition_Idle" }, { "Name": "Transition_In", "When": "Transition_In", "Is": true, "Clip": "A.clip" },
                { "Name": "Transition_Out", "When": "Transition_Out", "Is": true, "Clip": "B.clip" }, { "Name": "Transition_Out_Reverse", "When": "Transition_Out_Reverse", "Is": true } ] } },
              "ZoTransitionAnimatorLegacy": { "_animator": ".", "_inDelay": 0.5 } }
            """);
        var transition = _card.Get<ZoTransitionAnimatorLegacy>()!;
        transition.StartTransitionIn().Forget();
        Step(2);
        Assert.That((transition.Speed, X), Is.EqualTo((0f, 0f)));
        Step(7);
        Assert.That((transition.Speed, X), Is.EqualTo((1f, 3f)));
        transition.StartTransitionOut().Forget();
        Step();
        Assert.That(_card.Get<Animator>()!.Current?.Name, Is.EqualTo(ZoTransitionAnimatorLegacy.OutHash));
        transition.StartTransitionIn().Forget();
        Step();
        transition.StartTransitionOut().Forget();
        Assert.That(transition.Speed, Is.EqualTo(1f));
        Step();
        Assert.That(_card.Get<Animator>()!.Current?.Name, Is.EqualTo(ZoTransitionAnimatorLegacy.OutReverseHash));
    }

    [Test]
    public void DebuggingButtonsVanish() =>
        Assert.That(Test.Read("""{ "Rectangle": {}, "ZoDebugPlayAnimButton": {} }""").IsAlive(), Is.False);
}
