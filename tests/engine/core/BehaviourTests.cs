using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Tests;

public class BehaviourTests : HostTest
{
    private sealed class Counter : ZoLoopBehaviour
    {
        public string Hooks { get; private set; } = "";
        public int Steps { get; private set; }

        protected override void DoValidate() => Hooks += "v";

        protected override void DoAwake()
        {
            Hooks += "a";
            base.DoAwake();
        }

        protected override void DoStart() => Hooks += "s";

        protected override ZoYieldInstruction DoUpdate()
        {
            Steps++;
            return ZoYield.Continue;
        }
    }

    private sealed class Lonely : ZoSingletonEngineBehaviour<Lonely>
    {
        public int Awakenings { get; private set; }
        protected override string GetSingletonRuntimeObjectName() => "_Lonely";
        protected override void DoAwake() => Awakenings++;
    }

    [Test]
    public void LoopsPauseWithTheirComponentAndEndWithIt()
    {
        var counter = _host.Host.Scenes.Create("Object").Add<Counter>();
        Assert.That(counter.Hooks, Is.EqualTo("vas"));
        _host.Step(3);
        counter.Enabled = false;
        _host.Step(3);
        counter.Enabled = true;
        counter.Object.Active = false;
        _host.Step(3);
        Assert.That(counter.Steps, Is.EqualTo(3));

        counter.Object.Active = true;
        counter.StopUpdateLoop();
        _host.Step();
        counter.StartUpdateLoop(immediateFirstStep: false);
        _host.Step();
        Assert.That(counter.Steps, Is.EqualTo(4));

        counter.Object.Destroy();
        _host.Step(2);
        Assert.That((counter.Steps, ZoMasterLoopRunner.Instance.Count), Is.EqualTo((4, 0)));
    }

    [Test]
    public void AViewPreparesWhatIsNotShownYet()
    {
        var hidden = _host.Host.Scenes.Create("Hidden");
        hidden.Active = false;
        var counter = hidden.Add<Counter>();
        Assert.That(counter.Hooks, Is.Empty);
        counter.TryDoValidate();
        counter.TryDoAwake(triggerHostAwake: true);
        counter.TryDoStart();
        Assert.That((counter.Hooks, hidden.Active), Is.EqualTo(("vsa", false))); // started when the host woke it in between
    }

    [Test]
    public void ASingletonIsMadeOnceAndKept()
    {
        Assert.That(Lonely.HasInstance(), Is.False);
        var first = Lonely.Instance;
        Assert.That((first.Object.Name, first.Awakenings, Lonely.Instance), Is.EqualTo(("_Lonely", 1, first)));

        var second = _host.Host.Scenes.Create("Second").Add<Lonely>();
        Assert.That((second.IsAlive(), second.Awakenings, Lonely.Instance), Is.EqualTo((false, 0, first)));
    }

    [Test]
    public void TimedWaitsEndWhenASecondLoopRunnerWasRefused()
    {
        bool isOver = false;
        ZoMasterLoopRunner.Instance.StartLoop(Wait, "Wait", immediateFirstStep: true, ZoLoopPhase.Update);
        _host.Host.Scenes.Create("Second").Add<ZoMasterLoopRunner>();
        Assert.That(_host.StepUntil(() => isOver, atMost: 0.2));

        IEnumerator<ZoYieldInstruction> Wait()
        {
            yield return ZoYield.WaitForSeconds(0.1f);
            isOver = true;
        }
    }

    [Test]
    public void TheMasterRunnerStepsEachPhaseOnceAFrame()
    {
        string story = "";
        foreach (var phase in new[] { ZoLoopPhase.EndOfFrame, ZoLoopPhase.LateUpdate, ZoLoopPhase.OnGUI, ZoLoopPhase.Update })
            ZoMasterLoopRunner.Instance.StartLoop(() => { story += phase + " "; return ZoYield.Continue; }, "", false, phase);
        _host.Step(2);
        Assert.That(story, Is.EqualTo(string.Concat(Enumerable.Repeat("Update LateUpdate OnGUI EndOfFrame ", 2))));
    }

    [Test]
    public void FixedStepsCountTheirOwnTime()
    {
        int steps = 0;
        ZoMasterLoopRunner.Instance.StartLoop(() => { steps++; return ZoYield.WaitForSeconds(1 / 60f); }, "", false, ZoLoopPhase.FixedUpdate);
        _host.Step(60);
        Assert.That(steps, Is.InRange(59, 61));
    }

    [Test]
    public void GlobalsAreFoundByTheTypeTheyWereSetFor()
    {
        var list = new List<int>();
        ZoGlobals.Instance.Set<ICollection<int>>(list);
        Assert.That(ZoGlobals.Instance.Get<ICollection<int>>(), Is.SameAs(list));
        Assert.That(ZoGlobals.Instance.Contains<List<int>>(), Is.False);
        ZoGlobals.Instance.Remove<ICollection<int>>();
        Assert.That(
            ZoGlobals.Instance.Get<ICollection<int>>,
            Throws.Exception.With.Message.StartsWith("Missing global for type=System.Collections.Generic.ICollection"));
    }
}
