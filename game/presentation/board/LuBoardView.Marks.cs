using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using ProjectileType = Lumbrel.Rules.LuBoard.BurstDirection.ProjectileType;

namespace Lumbrel.Presentation;

/// <summary>Manages rockets in flight and marks on squares. Code that requests a mark has to return it to the pool.</summary>
public partial class LuBoardView
{
    private const int MiddleRow = 3;

    private readonly List<RocketViewWithID> _activeRockets = [];

    /// <summary>Marks the square in the colour that a gem has there, or without a colour.</summary>
    public SceneObject? AddBoardSquareHighlight(LuGemGroup? gem, ZoPointInt2d pos)
    {
        var tag = gem?.GetMatchTag() ?? LuGemPiece.Tag.Colorless;
        var highlight = Array.Find(_boardSquareHighlights, highlight => highlight.Tag == tag);
        ZoAssert.AssertIsNotNull(highlight, "No matching board square highlight found for tag {0}", tag);
        return AddMark(highlight?.Prefab, GetAlignerForPoint(pos));
    }

    public SceneObject? AddRedX(ZoPointInt2d pos) => AddMark(_redXPrefab, GetAlignerForPoint(pos));

    public SceneObject? AddColumnHighlight(int x) =>
        AddMark(Expect(_columnHighlightPrefab), GetAlignerForPoint(new ZoPointInt2d(x, MiddleRow)) - 0.5f * Vector3.UnitY);

    /// <summary>Lets the mark of a possible move swell once. Does nothing before the hint's own time, so nothing is given away.</summary>
    public void SwellHint()
    {
        foreach (var column in _backgrounds)
        {
            foreach (var square in column)
                square.SwellHint();
        }
    }

    public LuRocketAnimator? SpawnRocket(int id, ProjectileType direction)
    {
        var template = direction switch
        {
            ProjectileType.RocketUp => _upRocketPrefab,
            ProjectileType.RocketDown => _downRocketPrefab,
            ProjectileType.RocketLeft => _leftRocketPrefab,
            ProjectileType.RocketRight => _rightRocketPrefab,
            _ => null,
        };
        ZoAssert.AssertIsNotNull(template, "Must have a direction of up, down, left, or right.", context: this);
        if (template is null || Pools.GetFromPool(template, _gemViewParent).Get<LuRocketAnimator>() is not { } rocket)
            return null;
        _activeRockets.Add(new RocketViewWithID(id, direction, rocket));
        return rocket;
    }

    public LuRocketAnimator? GetRocket(int id) => _activeRockets.Find(rocket => rocket.ID == id).Animator;

    public void DestroyRocket(int id)
    {
        int index = _activeRockets.FindIndex(rocket => rocket.ID == id);
        if (index < 0)
            return;
        Return(_activeRockets[index].Animator);
        _activeRockets.RemoveAt(index);
    }

    public void DestroyAllRockets()
    {
        foreach (var rocket in _activeRockets)
            Return(rocket.Animator);
        _activeRockets.Clear();
    }

    private void Return(LuRocketAnimator rocket)
    {
        rocket.MasterSlider.StopSliding();
        Pools.ReturnToPool(rocket.Object);
    }

    private SceneObject? AddMark(SceneObject? template, Vector3 position)
    {
        if (template is null)
            return null;
        var mark = Pools.GetFromPool(template, _backgroundParent);
        mark.Transform.Position = position;
        return mark;
    }
}
