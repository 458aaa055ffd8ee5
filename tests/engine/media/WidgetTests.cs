using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

public class WidgetTests : HostTest
{
    private HearingState _state = null!;

    [SetUp]
    public void MakeState() => _state = new HearingState();

    /// <summary>Records the events of the buttons.</summary>
    private sealed class HearingState : ZoState
    {
        public string Heard { get; set; } = "";

        public override string GetName() => "Hearing";
        public override ZoYieldInstruction DoStart(string prevStateName, object? dataFromPrevState) => ZoYield.ContinueImmediately;
        public override ZoYieldInstruction? DoProcessButtonPointerEnter(IZoButton button) => Hear("enter ");
        public override ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button) => Hear("down ");
        public override ZoYieldInstruction? DoProcessButtonPointerUp(IZoButton button) => Hear("up ");
        public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button) => Hear(button.GetIsOn() ? "click(on) " : "click(off) ");
        public override ZoYieldInstruction? DoProcessButtonPointerExit(IZoButton button) => Hear("exit ");

        private ZoYieldInstruction Hear(string what)
        {
            Heard += what;
            return ZoYield.ContinueImmediately;
        }
    }

    private string Tap(IZoButton button)
    {
        _state.Heard = "";
        _host.Tap(button.Object);
        _host.Step(3);
        _state.InputController.StepLoops();
        return _state.Heard;
    }

    private T Read<T>(string template) where T : class, IZoButton
    {
        var button = _host.Read(template).GetBelow<T>()!;
        _state.RegisterButton(button);
        return button;
    }

    [Test]
    public void ButtonsReportToTheirStateWhileTheyReact()
    {
        IZoButton[] buttons =
        [
            Read<ZoButton>("""{ "name": "A", "at": [-2, 0], "Rectangle": { "Size": [1, 1] }, "ZoButton": {} }"""),
            Read<ZoInvisibleButton>("""{ "name": "B", "at": [0, 0], "Rectangle": { "Size": [1, 1] }, "ZoInvisibleButton": {} }"""),
            Read<Zo2DColliderButton>("""{ "name": "C", "at": [2, 0], "PickArea": { "Size": [1, 1] }, "Zo2DColliderButton": {} }"""),
        ];
        foreach (var button in buttons)
        {
            Assert.That(Tap(button), Does.EndWith("enter down up click(on) "), button.Object.Name);
            button.interactable = false;
            Assert.That(Tap(button), Does.Not.Contain("down").And.Not.Contain("click"), button.Object.Name);
        }
    }

    [Test]
    public void TheOnToggleOfAGroupIgnoresPresses()
    {
        _host.Read("""
            { "name": "Choice", "Rectangle": {}, "ToggleGroup": {}, "children": [
              { "name": "Left", "at": [-1, 0], "Rectangle": { "Size": [1, 1] }, "ZoToggle": { "IsOn": true, "Group": ".." } },
              { "name": "Right", "at": [1, 0], "Rectangle": { "Size": [1, 1] }, "ZoToggle": { "Group": ".." } } ] }
            """);
        var left = _host.Host.Scenes.FindObject("Left")!.Get<ZoToggle>()!;
        var right = _host.Host.Scenes.FindObject("Right")!.Get<ZoToggle>()!;
        _state.RegisterButton(left);
        _state.RegisterButton(right);
        Assert.That(Tap(left), Does.EndWith("enter up "));
        Assert.That(Tap(right), Does.EndWith("enter down up click(on) "));
        Assert.That((left.IsOn, right.IsOn), Is.EqualTo((false, true)));
    }

    [Test]
    public void KeysAreSampledOnceAFrame()
    {
        var input = ZoInput.Instance;
        _host.Tap(Key.Escape);
        _host.Step();
        Assert.That(input.GetKeyDown(27, consume: true) && input.GetKeyDown(27, consume: true) && !input.GetKeyUp(27, consume: false));
        Assert.That(input.GetKeyEventCount(), Is.Zero);
        _host.Step();
        Assert.That(input.GetKeyDown(27, consume: false), Is.False);
        Assert.That(ZoInput.AllKeys, Has.Length.EqualTo(133).And.Unique);
    }

    [TestCase(false, 1.5f, TestName = "A slide takes its way by its speed")]
    [TestCase(true, 1.5f, TestName = "A slide in an interface too")]
    public void Slides(bool isInterface, float seconds)
    {
        var slider = _host.Read(isInterface ? """{ "name": "A", "Rectangle": {}, "ZoSlider": { "SlideSpeed": 2 } }""" : """{ "name": "A", "ZoSlider": { "SlideSpeed": 2 } }""").Get<ZoSlider>()!;
        slider.SlideTo(3, 0);
        Assert.That(slider.GetRemainingSlideTime(), Is.EqualTo(seconds).Within(1e-4));
        Assert.That(_host.StepUntil(() => !slider.IsSliding(), atMost: 3));
        Assert.That(_host.Host.Clock.Now, Is.EqualTo(seconds).Within(0.04));
        Assert.That(slider.Transform.LocalPosition, Is.EqualTo(new Vector3(3, 0, 0)));
        _host.Step(3);
        Assert.That(ZoMasterLoopRunner.Instance.Count, Is.EqualTo(1)); // kept for the next slide

        slider.SlideSpeed = float.PositiveInfinity;
        slider.SlideTo(-1, 0);
        _host.Step();
        Assert.That(slider.Transform.LocalPosition.X, Is.EqualTo(-1));

        slider.SlideSpeed = 0.1f;
        slider.SlideTo(3, 0);
        slider.StopSliding();
        Assert.That(slider.GetRemainingSlideTime(), Is.Zero);
    }

    [Test]
    public void ASlideWithoutEaseIsNotQuiteEven()
    {
        var slider = _host.Read("""{ "name": "A", "ZoSlider": { "_easeIn": false, "_easeOut": false } }""").Get<ZoSlider>()!;
        slider.SlideTo(1, 0);
        _host.Step(15); // a quarter of the duration
        double time = _host.Host.Clock.Now, slope = MathF.PI / 4;
        double expected = time * time * (3 - 2 * time) + slope * (time * (1 - time) * (1 - time) - time * time * (1 - time));
        Assert.That(slider.Transform.Position.X, Is.EqualTo(expected).Within(1e-4));
    }

    [Test]
    public void TextFieldsShowTheirTextUnlessCodeDoes()
    {
        const string Field = """{ "name": "A", "Rectangle": {}, "RichLabel": { "Text": "old" }, "ZoTextField": { "_displayText": "Close", "Source": "SOURCE" } }""";
        string Show(string source) => _host.Read(Field.Replace("SOURCE", source, StringComparison.Ordinal)).Get<RichLabel>()!.Text;
        Assert.That((Show("Localize"), Show("Dynamic")), Is.EqualTo(("Close", "old")));
    }

    [TestCase("Dialog", "Pause Menu", null, -1, "Resume", "Dialog.Pause.Menu.Resume")]
    [TestCase("Dialog", "Rules", null, 3, "Line", "Dialog.Rules.[3].Line")]
    [TestCase("Dialog", "Rules", null, -5, "Line", "Dialog.Rules.Line")]
    [TestCase(null, null, null, 0, "Title", "[0].Title")]
    public void SuggestsKeysForTexts(string? type, string? prefix, string? parent, int index, string item, string expected)
    {
        var suggestion = new ZoTextKeySuggestion { TypePrefix = type!, Prefix = prefix!, ParentPrefix = parent!, Index = index, ItemKey = item };
        Assert.That(suggestion.GetSuggestion(), Is.EqualTo(expected));
    }

    [Test]
    public void AScreenshotCoversTheWindowUntilItIsDisposed()
    {
        _host.Step();
        var cover = new ZoScreenshot(disableAntiAliasing: false);
        Assert.That(cover.IsReady, Is.False);
        _host.Step();
        Assert.That(cover.IsReady);
        int before = _host.Drawn.Batches.Length;
        cover.StartDrawToScreen();
        cover.StartDrawToScreen();
        _host.Step();
        Assert.That(_host.Drawn.Batches.Length, Is.EqualTo(before + 1));
        cover.Dispose();
        _host.Step();
        Assert.That(_host.Drawn.Batches.Length, Is.EqualTo(before));
    }

    [Test]
    public void AWaveSwitchesItsEffectOnAndTheLastOneOff()
    {
        var effect = _host.Read("""{ "name": "Camera", "Camera": { "IsMain": true }, "ZoShockWavePostEffect": { "Enabled": false, "shockwaveMaterial": { "Shader": "Ripple" } } }""")
            .Get<ZoShockWavePostEffect>()!;
        var shortWave = new ZoShockwaveSettings { waveDuration = 0.5f };
        effect.PlayEffect(effect.Transform, new ZoShockwaveSettings { waveStartDelay = 0.5f, waveDuration = 1 });
        for (int i = 0; i < 5; i++)
            effect.PlayEffect(effect.Transform, shortWave);
        Assert.That(effect.NumActiveEffects(), Is.EqualTo(4));
        _host.Step(60);
        Assert.That((effect.Enabled, effect.NumActiveEffects()), Is.EqualTo((true, 1)));
        _host.Step(40);
        Assert.That(effect.Enabled, Is.False);
    }

    private sealed class ButtonView : ZoSceneView
    {
        protected override void DoAwake()
        {
            foreach (var button in Object.GetAll<IZoButton>(below: true))
                RegisterButton(button);
        }
    }

    private sealed class Child : ZoEngineBehaviour
    {
        [FromTemplate] public bool Fails;

        public bool IsReady { get; private set; }

        protected override void DoAwake()
        {
            if (Fails)
                throw new InvalidOperationException("a child that fails");
        }

        protected override void DoStart() => IsReady = true;
    }

    [Test]
    public void AViewPreparesTheSiblingsOfAChildThatFails()
    {
        var view = _host.Host.Scenes.Create("View");
        Child Add(bool fails)
        {
            var hidden = _host.Host.Scenes.Create("Child", view.Transform);
            hidden.Active = false;
            var child = hidden.Add<Child>();
            child.Fails = fails;
            return child;
        }
        Add(fails: true);
        var sibling = Add(fails: false);
        view.Add<ButtonView>().Activate();
        Assert.That(sibling.IsReady);
    }

    [Test]
    public void AViewHandsItsButtonsToAState()
    {
        var button = Read<ZoButton>("""{ "name": "View", "Rectangle": {}, "children": [ { "name": "A", "Rectangle": { "Size": [1, 1] }, "ZoButton": {} } ] }""");
        button.InputManager = null;
        var view = button.Transform.Root.Object.Add<ButtonView>();
        view.SetController(_state);
        Assert.That((button.InputManager, view.Buttons.Count), Is.EqualTo(((ZoState)_state, 1)));
        view.DisableButtons();
        Assert.That(button.CanReact, Is.False);
        Assert.That(ZoState.IsOnlyContinueImmediately(view.StartInTransition()));
        view.DeregisterButton(button);
        Assert.That((button.InputManager, view.Buttons.Count), Is.EqualTo(((ZoState?)null, 0)));
    }
}
