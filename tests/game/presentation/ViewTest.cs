/*
 * Gives view tests a fresh headless host before each test and checks the host's error list after
 * it. Derived classes read objects from JSON or take templates from the pool, then advance time
 * with Step or Await and compare what they find. Nothing moves unless a test steps the host, so a
 * result depends on the number of frames and not on real time.
 */
using System.Linq;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;
using Zorlane.Host.Headless;
using LuDefinitionTableGems = Lumbrel.Data.LuDefinitionTableGems;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Tests.Presentation;

/// <summary>
/// A host with the plain templates of the test package and a pool, stepped at sixteen frames per second, so that durations add up
/// exactly.
/// </summary>
public abstract class ViewTest
{
    /// <summary>
    /// One sixteenth is a power of two and exact in binary, so sums of frames carry no rounding:
    /// two are exactly 0.125 seconds.
    /// </summary>
    protected const double Frame = 0.0625;

    protected HeadlessHost Test { get; private set; } = null!;

    /// <summary>The number of errors that a test causes on purpose.</summary>
    protected int ExpectedErrors { get; set; }

    [SetUp]
    public void StartHost()
    {
        // NUnit by default reuses one instance for the tests of a class, so a number left by the
        // previous test must be cleared.
        ExpectedErrors = 0;
        Test = TestPackage.Restart();
        ZoAssetBundleManager.Instance.LoadFromCache("test", includeDependencies: true);
        // The shared pool that Take uses comes from this object, so it has to exist before a test
        // asks for a template.
        Test.Read("""{ "name": "Pools", "ZoPrefabPoolManager": {} }""").Get<ZoPrefabPoolManager>()!.DisablePoolContainer();
        ZoSoundManager.Touch();
        Step();
    }

    /// <summary>
    /// The number must match exactly: an expected error that does not occur fails the test just as
    /// an unexpected one does. The message is built only on failure.
    /// </summary>
    [TearDown]
    public void NothingWentWrong() => Assert.That(Test.Errors, Has.Count.EqualTo(ExpectedErrors), () => string.Join('\n', Test.Errors));

    protected static LuGemPiece MakePiece(Prototype prototype) => LuDefinitionTableGems.Instance.MakeGem(prototype);

    /// <summary>The first is the topmost.</summary>
    protected static LuGemGroup MakeGroup(params Prototype[] pieces)
    {
        var group = new LuGemGroup();
        // Added from last to first, so the topmost piece is the last to go on.
        foreach (var prototype in pieces.Reverse())
            group.AddPiece(MakePiece(prototype));
        return group;
    }

    protected void Step(int frames = 1) => Test.Step(frames, Frame);

    /// <summary>
    /// The object gets a new, empty parent of its own, so objects taken in one test do not share
    /// one.
    /// </summary>
    protected SceneObject Take(string template) => ZoPrefabPoolManager.Shared!.GetFromPool(Load<SceneObject>(template), Test.Read("{}").Transform);

    protected T Load<T>(string file) where T : HostObject => Test.Host.Assets.Load<T>("Assets/Test/" + file)!;

    protected LuGemGroupView Show(params Prototype[] pieces)
    {
        var view = Take("Group.prefab").Get<LuGemGroupView>()!;
        view.RenderGem(MakeGroup(pieces));
        return view;
    }

    /// <summary>Steps until the instruction is done and returns the number of frames.</summary>
    protected int Await(ZoYieldInstruction wait)
    {
        int frames = 0;
        bool isDone = false;
        // The first step runs at once, before any frame, so an instruction that is already done
        // gives 0. One that takes longer than 200 frames, or 12.5 seconds, ends in an exception
        // instead of a hang.
        ZoMasterLoopRunner.Instance.StartLoop(Wait, "Test", immediateFirstStep: true, ZoLoopPhase.Update);
        while (!isDone && frames < 200)
        {
            Step();
            frames++;
        }
        return isDone ? frames : throw new TimeoutException("It never ended.");

        IEnumerator<ZoYieldInstruction?> Wait()
        {
            yield return wait;
            isDone = true;
        }
    }

    /// <summary>Describes everything except names that could be left over from an earlier use.</summary>
    protected static string Describe(SceneObject it)
    {
        var parts = new List<string>();
        Add(it, "");
        return string.Join('\n', parts);

        void Add(SceneObject it, string indent)
        {
            var (place, scale, angles) = (it.Transform.LocalPosition, it.Transform.LocalScale, it.Transform.LocalAngles);
            string looks = it.Get<Picture>() is { } picture ? $" {picture.Color} {picture.Fill}" : "";
            string order = it.Get<Group>() is { } group ? $" {group.Layer} {group.Order}" : "";
            // One line per object, parents before children and two spaces deeper per level. The
            // root's Place is left out, so the text does not depend on it; numbers are rounded to
            // three decimals.
            parts.Add($"{indent}{(indent == "" ? "" : it.Transform.Place)} {it.Active} {place:0.000} {scale:0.000} {angles:0.000}{looks}{order}");
            foreach (var child in it.Transform.Children)
                Add(child.Object, indent + "  ");
        }
    }
}
