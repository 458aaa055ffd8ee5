using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;
using Zorlane.Host.Headless;
using InternalPrototype = Lumbrel.Data.LuDefinitionTableGems.InternalPrototype;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the looks of the shipped pieces.</summary>
public sealed class PieceLookTests
{
    private const double Frame = 1 / 30.0;

    /// <summary>The maximum time for which a piece may delay the game, in seconds.</summary>
    private const float MostSeconds = 1.1f;

    private static readonly ZoPointInt2d _corner = new(0, 0);

    private HeadlessHost _test = null!;

    [SetUp]
    public void OpenPackage()
    {
        _test = new HeadlessHost(ShippedGame.Package);
        _test.Read("""{ "ZoPrefabPoolManager": {} }""").Get<ZoPrefabPoolManager>()!.DisablePoolContainer();
        ZoAssetBundleManager.Instance.LoadFromCache("board", includeDependencies: true);
        ZoSoundManager.Touch();
    }

    [TearDown]
    public void ClosePackage() => _test.Dispose();

    [Test]
    public void EveryPieceHasALookAndAName()
    {
        var without = new List<string>();
        var (master, light) = (LuGameConfig.Instance.MasterViewTable, LuGameConfig.Instance.LightWeightViewTable);
        foreach (var prototype in Enum.GetValues<Prototype>())
        {
            var piece = LuDefinitionTableGems.Instance.MakeGem(prototype);
            Check(light, piece, _corner, new ZoPointInt2d(1, 1));
            if (light.GetNameForGemPiece(piece, plural: false) is "" or "<unknown piece name>" || light.GetNameForGemPiece(piece, plural: true) is "")
                without.Add($"{prototype} has no name");
            if (prototype is not (Prototype.Totem or Prototype.Debris or Prototype.MineCart))
                Check(master, piece, _corner, default);
        }
        foreach (var part in Enum.GetValues<InternalPrototype>())
        {
            bool isCorner = part is InternalPrototype.TotemTopLeft or InternalPrototype.DebrisTopLeft or InternalPrototype.MineCartTopLeft;
            foreach (var size in (ReadOnlySpan<ZoPointInt2d>)[new(1, 2), new(2, 2), new(2, 3)])
                Check(master, LuDefinitionTableGems.Instance.MakeGem(part), isCorner ? _corner : new ZoPointInt2d(0, 1), size);
        }
        Assert.That(without, Is.Empty);

        void Check(LuConfigViewTable table, LuGemPiece piece, ZoPointInt2d position, ZoPointInt2d size)
        {
            var prefab = table.GetPrefab(piece, position, size);
            if (prefab == table.FallbackAsset || prefab.Value?.Get<LuGemPieceView>() is null)
                without.Add($"{piece.DebugIdentifier} has no look at {size}");
        }
    }

    [Test]
    public void EveryStateEndsAndLeavesNothingBehind()
    {
        var parent = _test.Read("{}").Transform;
        var faults = new List<string>();
        foreach (var template in LuGameConfig.Instance.MasterViewTable.GetAllPrefabs().Concat(LuGameConfig.Instance.LightWeightViewTable.GetAllPrefabs()).Select(prefab => prefab.Value!).Distinct())
        {
            string before = "";
            foreach (var state in Enum.GetValues<LuGemPieceAnimator.AnimationState>())
            {
                var piece = ZoPrefabPoolManager.Take(template, parent);
                string now = Describe(piece);
                before = before == "" ? now : before;
                faults.AddRange(now.Split('\n').Except(before.Split('\n')).Select(line => $"{template.Name} comes back from the pool after {state - 1} as {line}"));

                var view = piece.Get<LuGemPieceView>()!;
                view.StartStateForAllAnimators(state, 0f).Forget();
                if (!MayLoop(state) && !EndsInTime(view))
                    faults.Add($"{template.Name}: {state} takes longer than {MostSeconds} s");
                ZoPrefabPoolManager.Release(piece);
                _test.Step(6, Frame);
            }
        }
        Assert.That(faults.Take(5), Is.Empty);
        Assert.That(_test.Errors, Is.Empty);
    }

    private static bool MayLoop(LuGemPieceAnimator.AnimationState state) =>
        typeof(LuGemPieceAnimator).GetField(state.ToString())!.IsDefined(typeof(MayLoopAttribute), inherit: false);

    private bool EndsInTime(LuGemPieceView view)
    {
        for (double seconds = 0; seconds < MostSeconds; seconds += Frame)
        {
            if (view.AreAllAnimatorsFinished())
                return true;
            _test.Step(1, Frame);
        }
        return false;
    }

    /// <summary>Describes everything that clips and flights may have changed.</summary>
    private static string Describe(SceneObject piece)
    {
        var text = new StringBuilder();
        Add(piece.Transform);
        return text.ToString();

        void Add(Transform it)
        {
            // Parts with their own animation, such as a turning wheel, continue from their last state.
            if (it.Object.Get<Animator>()?.States is not null)
                return;
            text.Append(CultureInfo.InvariantCulture, $"{it.Object.Name} {it.Object.Active} {it.LocalPosition:0.###} {it.LocalAngles:0.#} {it.LocalScale:0.###}");
            text.AppendLine(CultureInfo.InvariantCulture, $" {it.Object.Get<Picture>()?.Color.A} {it.Object.Get<Group>()?.Alpha}");
            foreach (var child in it.Children)
                Add(child);
        }
    }
}
