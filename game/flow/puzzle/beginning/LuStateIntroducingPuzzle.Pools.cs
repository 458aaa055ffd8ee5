using System.Linq;
using Lumbrel.Data;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>Prepares all views that the level needs, so that none is created in the middle of a move.</summary>
public sealed partial class LuStateIntroducingPuzzle
{
    private const int RocketsOfAKind = 6;
    private const int ReelRockets = 2;

    public void CachePrefabs()
    {
        var table = LuGameConfig.Instance.MasterViewTable;
        var needed = table.GetAllPrefabs().Select(static asset => asset.Value).OfType<SceneObject>().Distinct().ToDictionary(static template => template, static _ => 0);
        var counts = table.GetPrefabs(Logic, out int boardSquaresNeeded);
        foreach (var (asset, count) in counts)
        {
            if (asset.Value is { } template)
                needed[template] = needed.GetValueOrDefault(template) + count;
        }
        foreach (var (template, count) in needed)
            SizePool(template, count);

        foreach (var rocket in (ReadOnlySpan<SceneObject?>)[
            _puzzleBoardView.LeftRocketPrefab, _puzzleBoardView.RightRocketPrefab, _puzzleBoardView.UpRocketPrefab, _puzzleBoardView.DownRocketPrefab])
        {
            SizePool(rocket, RocketsOfAKind);
        }
        SizePool(_puzzleReelView.ReelRocketPrefab, ReelRockets);
        SizePool(_puzzleBoardView.GemGroupPrefab, boardSquaresNeeded);
    }

    private void SizePool(SceneObject? template, int wanted)
    {
        if (template is null)
            return;
        int mostByItself = Logic.Board.Dimensions.X * Logic.Board.Dimensions.Y;
        bool exists = _poolManager.DoesPoolExist(template);
        int present = exists ? _poolManager.GetPoolSize(template) : 0;
        if (wanted < present)
            _poolManager.TrimPrefabs(template, wanted);
        else if (wanted > present && exists)
            _poolManager.PoolPrefabs(template, wanted - present, mostByItself);
        else if (wanted > present)
            _poolManager.CreatePrefabPool(template, wanted, mostByItself);
    }
}
