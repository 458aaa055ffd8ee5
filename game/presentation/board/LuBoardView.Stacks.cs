using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using static Lumbrel.Presentation.LuBoardSquareAnimator;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>Manages the groups on the squares and the groups in flight.</summary>
public partial class LuBoardView
{
    /// <summary>More than the sorting orders of all squares of a layer together.</summary>
    private const int OrdersPerLayer = 1400;

    private static readonly ZoPointInt3d _nowhere = new(-1, -1, 0);

    // The groups by column, row and ascending layer.
    private readonly List<List<List<GemViewWithZ>>> _pieces = [];

    /// <summary>The views in flight.</summary>
    internal IReadOnlyList<Transform> FakeViews => _fakeGemViewParent.Children;

    public LuGemGroupView? GetViewForPosition(ZoPointInt3d pos) => GetViewForPosition(pos.X, pos.Y, pos.Z);

    public LuGemGroupView? GetViewForPosition(int x, int y, int z)
    {
        foreach (var entry in _pieces[x][y])
        {
            if (entry.Z == z)
                return entry.View;
        }
        return null;
    }

    /// <summary>Returns the square's own list, by ascending layer.</summary>
    public List<GemViewWithZ> GetGemsInSquare(ZoPointInt2d pos) => _pieces[pos.X][pos.Y];

    public List<GemViewWithZ> GetGemsInSquare(int x, int y) => _pieces[x][y];

    public bool HasGemAt(ZoPointInt3d pos, LuGemGroup gem) => GetViewForGemAt(pos, gem) is not null;

    /// <summary>Returns the view at a position, if it shows this group.</summary>
    public LuGemGroupView? GetViewForGemAt(ZoPointInt3d pos, LuGemGroup gem)
    {
        foreach (var entry in _pieces[pos.X][pos.Y])
        {
            if (entry.Z == pos.Z)
                return entry.Gem == gem ? entry.View : null;
        }
        return null;
    }

    public LuGemGroupView? GetViewForGem(LuGemGroup gem) => Find(gem, out var pos) ? GetViewForPosition(pos) : null;

    public LuGemPieceView? GetViewForGemPiece(LuGemPiece piece)
    {
        foreach (var column in _pieces)
        {
            foreach (var square in column)
            {
                foreach (var entry in square)
                {
                    // The search doesn't use the index in the group, because the rules may already have changed that.
                    if (entry.View.GetViewForPiece(piece) is { } view)
                        return view;
                }
            }
        }
        return null;
    }

    /// <summary>Shows a new group in a square and replaces the old one on its layer.</summary>
    public virtual void AddGem(LuGemGroup gem, ZoPointInt3d pos)
    {
        RemoveGemAt(pos);
        Place(pos, gem, MakeGroupView(gem, _gemViewParent, pos.X, pos.Y));
        UpdateSquare(pos, gem);
    }

    public virtual void RemoveGemAt(ZoPointInt3d pos)
    {
        if (GetViewForPosition(pos) is not { } view)
            return;
        DetachGemAt(pos);
        Return(view);
    }

    /// <summary>Removes the view from its position. It belongs to the caller from now on.</summary>
    public virtual void DetachGemAt(ZoPointInt3d pos)
    {
        var square = _pieces[pos.X][pos.Y];
        for (int i = 0; i < square.Count; i++)
        {
            if (square[i].Z != pos.Z)
                continue;
            var view = square[i].View;
            square.RemoveAt(i);
            NameFake(view);
            view.Transform.SetParent(null);
            break;
        }
        UpdateSquare(pos, gem: null);
    }

    public void DetachGem(LuGemGroup gem)
    {
        if (Find(gem, out var pos))
            DetachGemAt(pos);
    }

    /// <summary>Adds an arriving view to a square and replaces the old one on its layer.</summary>
    public virtual void InsertGemAt(ZoPointInt3d pos, LuGemGroup gem, LuGemGroupView gemView)
    {
        DetachGemAt(pos);
        gemView.Transform.SetParent(_gemViewParent);
        Place(pos, gem, gemView);
        UpdateSquare(pos, gem);
    }

    /// <summary>Shows a group over a square without adding it there. The view belongs to the caller.</summary>
    public virtual LuGemGroupView CreateFakeGemView(LuGemGroup group, ZoPointInt3d pos)
    {
        var view = MakeGroupView(group, _fakeGemViewParent, pos.X, pos.Y);
        NameFake(view);
        return view;
    }

    public void AddFakeGemView(LuGemGroupView gemView)
    {
        gemView.Transform.SetParent(_fakeGemViewParent);
        NameFake(gemView);
    }

    public virtual void ClearFakeViews() => _fakeGemViewParent.DestroyChildren();

    private bool Find(LuGemGroup gem, out ZoPointInt3d pos)
    {
        for (int x = 0; x < _pieces.Count; x++)
        {
            for (int y = 0; y < _pieces[x].Count; y++)
            {
                foreach (var entry in _pieces[x][y])
                {
                    if (entry.Gem != gem)
                        continue;
                    pos = new ZoPointInt3d(x, y, entry.Z);
                    return true;
                }
            }
        }
        pos = _nowhere;
        return false;
    }

    private void Place(ZoPointInt3d pos, LuGemGroup gem, LuGemGroupView view)
    {
        var square = _pieces[pos.X][pos.Y];
        int index = square.Count;
        while (index > 0 && square[index - 1].Z > pos.Z)
            index--;
        square.Insert(index, new GemViewWithZ(pos.Z, gem, view));
        view.SetNameForPosition(ContainerName, pos);
        int layer = pos.Z + (pos.Z > 0 ? 1 : 0) + (gem.IsTopmost(Tag.Maker) ? 1 : 0);
        view.SetSortOrderOffset(OrdersPerLayer * layer);
    }

    private void NameFake(LuGemGroupView view) => view.SetNameForPosition("Fake" + ContainerName, _nowhere);

    /// <summary>Shows the square, unless the group that is there now hides it.</summary>
    private void UpdateSquare(ZoPointInt3d pos, LuGemGroup? gem)
    {
        if (pos.Z != 0)
            return;
        bool hides = _hidesSquare.Matches(gem);
        if (!hides && !IsSquareHidden(pos))
            return;
        ShowSquare(pos.X, pos.Y, visible: !hides);
        JoinSquares(pos.X);
    }

    private bool IsSquareHidden(ZoPointInt3d pos) => GetSquareAnimator(pos).GetCurrentAnimationName() == nameof(AnimationState.Hidden);
}
