using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

public class SampleView : ZoSceneView
{
    public int Awakenings { get; private set; }

    protected override void DoAwake() => Awakenings++;
}

public class OtherView : SampleView;

public class ZoSceneTests : HostTest
{
    private const string Path = "Assets/Scenes/Board.host";

    private ZoScene _scene = null!;

    private protected override PackageFolder Fill(PackageFolder package) => package.Add(Path, """
        [ { "name": "Board", "OtherView": {} }, { "name": "Hud", "SampleView": {} }, { "name": "Sky" } ]
        """);

    [SetUp]
    public void GetScene() => _scene = ZoSceneManager.Get(Path);

    /// <summary>Waits for instructions like a state's loop. Each one is created when the previous one is done.</summary>
    private void Wait(params Func<ZoYieldInstruction>[] steps)
    {
        bool isDone = false;
        ZoMasterLoopRunner.Instance.StartLoop(Routine, "Wait", immediateFirstStep: false, ZoLoopPhase.Update);
        Assert.That(_host.StepUntil(() => isDone, atMost: 5));

        IEnumerator<ZoYieldInstruction> Routine()
        {
            foreach (var step in steps)
                yield return step();
            isDone = true;
        }
    }

    [Test]
    public void LoadsHeldActivatesHiddenAndUnloads()
    {
        Wait(_scene.LoadAssetBundlesAsync, () => _scene.LoadSceneAsync(autoActivate: false, setAsActiveScene: true));
        Assert.That((_scene.State, _scene.GetPeer()), Is.EqualTo((ZoSceneState.LoadedButNotActivated, (Scene?)null)));
        Assert.That(() => _scene.FindSceneView<SampleView>(), Throws.Exception.With.Message.EndsWith("Scene state=LoadedButNotActivated"));

        Wait(_scene.ActivateAsync);
        var view = ZoSceneManager.FindSceneView<SampleView>(); // and not OtherView, which derives from it
        Assert.That((view.Object.Name, view.Object.Active, view.Awakenings), Is.EqualTo(("Hud", false, 1)));
        Assert.That(_host.Host.Scenes.Active, Is.SameAs(_scene.GetPeer()));

        Wait(() => _scene.UnloadAsync(unloadUnusedResources: true));
        Assert.That((_scene.State, view.IsAlive(), ZoSceneManager.HasSceneView<SampleView>()), Is.EqualTo((ZoSceneState.Unloaded, false, false)));
        Assert.That(() => _scene.LoadSceneAsync(true, true), Throws.Exception.With.Message.StartsWith("Cannot load a scene before its asset bundles"));
    }

    [Test]
    public void ASecondRequestWaitsForTheFirst()
    {
        Wait(_scene.LoadAssetBundlesSync);
        var first = _scene.LoadSceneAsync(autoActivate: true, setAsActiveScene: false);
        int done = 0;
        ZoMasterLoopRunner.Instance.StartLoop(() => Load(first), "First", immediateFirstStep: true, ZoLoopPhase.Update);
        Assert.That(_scene.State, Is.EqualTo(ZoSceneState.LoadingScene));
        ZoMasterLoopRunner.Instance.StartLoop(
            () => Load(_scene.LoadSceneAsync(autoActivate: false, setAsActiveScene: false)), "Second", immediateFirstStep: true, ZoLoopPhase.Update);
        Assert.That(_host.StepUntil(() => done == 2, atMost: 5));
        Assert.That((_scene.State, _host.Host.Scenes.Loaded.Count), Is.EqualTo((ZoSceneState.Active, 1)));

        IEnumerator<ZoYieldInstruction> Load(ZoYieldInstruction wait)
        {
            yield return wait;
            done++;
        }
    }

    [Test]
    public void ASecondRequestIsDoneEvenWhenTheFirstHasGoneFurther()
    {
        Wait(_scene.LoadAssetBundlesSync);
        bool isDone = false;
        ZoMasterLoopRunner.Instance.StartLoop(LoadAndActivate, "First", immediateFirstStep: true, ZoLoopPhase.Update);
        ZoMasterLoopRunner.Instance.StartLoop(Load, "Second", immediateFirstStep: true, ZoLoopPhase.Update);
        Assert.That(_scene.State, Is.EqualTo(ZoSceneState.LoadingScene));
        Assert.That(_host.StepUntil(() => isDone, atMost: 5));

        IEnumerator<ZoYieldInstruction> LoadAndActivate()
        {
            yield return _scene.LoadSceneAsync(autoActivate: false, setAsActiveScene: false);
            yield return _scene.ActivateAsync();
        }

        IEnumerator<ZoYieldInstruction> Load()
        {
            yield return _scene.LoadSceneAsync(autoActivate: false, setAsActiveScene: false);
            isDone = true;
        }
    }

    [Test]
    public void AMissingSceneCanBeAskedForAgain([Values] bool inBackground)
    {
        var missing = ZoSceneManager.Get("Assets/Scenes/Missing.host");
        Wait(missing.LoadAssetBundlesSync);
        ZoMasterLoopRunner.Instance.StartLoop(Load, "Load", immediateFirstStep: false, ZoLoopPhase.Update);
        _host.Step(3);
        Assert.That(missing.State, Is.EqualTo(ZoSceneState.AssetBundlesLoaded));

        IEnumerator<ZoYieldInstruction> Load()
        {
            yield return inBackground ? missing.LoadSceneAsync(true, false) : missing.LoadSceneAndActivateInOneFrame(false);
        }
    }

    [Test]
    public void AScreenFindsItsViewsAmongActiveScenes()
    {
        var screen = new ZoGameScreen(_scene, setFirstAsActiveScene: true);
        Assert.That(screen.FindSceneViewInScreen<SampleView>, Throws.Exception.With.Message.EndsWith("SampleView was not found in the screen."));
        Wait(_scene.LoadAssetBundlesSync, () => _scene.LoadSceneAndActivateInOneFrame(setAsActiveScene: false));
        Assert.That(screen.FindSceneViewInScreen<OtherView>().Object.Name, Is.EqualTo("Board"));
        Assert.That(screen.ToList([_scene]), Is.EqualTo(new[] { _scene, _scene }));

        _scene.DeactivateRootObjects();
        Assert.That(_scene.GetPeer()!.Roots.Select(root => root.Active), Is.EqualTo(new[] { false, false, false }));
    }
}
