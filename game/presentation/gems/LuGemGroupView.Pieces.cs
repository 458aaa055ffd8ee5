using System.Numerics;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Adds and removes piece views and moves them between groups.</summary>
public sealed partial class LuGemGroupView
{
    /// <summary>Draws a group from scratch. It keeps its position.</summary>
    public void RenderGem(LuGemGroup gem)
    {
        ReturnPieceViews();
        if (BurstPhysics is { } body)
        {
            body.Position = new Vector2(Transform.Position.X, Transform.Position.Y);
            body.Velocity = Vector2.Zero;
        }
        for (int i = 0; i < gem.GetPieceCount(); i++)
        {
            var piece = gem.GetPieceAt(i);
            var view = MakePieceView(piece, gem, GetHolder(i));
            view.Object.Active = true;
            view.SetSkins(piece);
            _pieces.Add(piece);
            _pieceViews.Add(view);
        }
        if (_place is var (container, position))
            SetNameForPosition(container, position);
        OnPiecesChanged();
    }

    /// <summary>Returns all piece views to their pools. The view then shows no group and has no position.</summary>
    public void ClearPieceViews()
    {
        ReturnPieceViews();
        _spriteFader.ScanForSpriteChanges();
        _sortOrderOffset = _positionOffset = 0;
        _place = null;
    }

    /// <summary>Creates a view for a piece that was added to the group. The caller has to set its look.</summary>
    public void AttachNewPieceView(LuGemPiece piece, LuGemGroup ownerGroup, int pieceIndex) =>
        AttachPieceView(MakePieceView(piece, ownerGroup, GetHolder(pieceIndex)), piece, pieceIndex);

    /// <summary>Adds a view between those above and below its index.</summary>
    public void AttachPieceView(LuGemPieceView view, LuGemPiece piece, int pieceIndex)
    {
        var holder = GetHolder(pieceIndex);
        Hang(view, holder);
        if (pieceIndex < _pieceViews.Count)
            Hang(_pieceViews[pieceIndex], view.ChildRoot);
        _pieceViews.Insert(pieceIndex, view);
        _pieces.Insert(pieceIndex, piece);
        OnPiecesChanged();
    }

    /// <summary>Adds all pieces of another group below its own.</summary>
    public void AttachPiecesFromGroupView(LuGemGroupView sourceView)
    {
        if (sourceView._pieceViews.Count > 0)
        {
            Hang(sourceView._pieceViews[0], GetHolder(_pieceViews.Count));
            _pieces.AddRange(sourceView._pieces);
            _pieceViews.AddRange(sourceView._pieceViews);
            sourceView._pieces.Clear();
            sourceView._pieceViews.Clear();
            sourceView._spriteFader.ScanForSpriteChanges();
        }
        OnPiecesChanged();
    }

    /// <summary>Removes a piece's view. It belongs to the caller from now on.</summary>
    public void DetachPieceView(LuGemPiece piece)
    {
        if (_pieces.IndexOf(piece) is >= 0 and var index)
            DetachPieceViewAt(index);
    }

    public void RemovePieceView(LuGemPiece piece)
    {
        if (GetViewForPiece(piece) is { } view)
            RemovePieceView(view);
    }

    /// <summary>Removes a piece's view and returns it to its pool.</summary>
    public void RemovePieceView(LuGemPieceView pieceView)
    {
        if (_pieceViews.IndexOf(pieceView) is not (>= 0 and var index))
            return;
        DetachPieceViewAt(index);
        ZoPrefabPoolManager.Release(pieceView.Object);
    }

    /// <summary>Returns the parent of the piece view with this index.</summary>
    private Transform GetHolder(int index) => index <= 0 ? _childRoot : _pieceViews[index - 1].ChildRoot;

    /// <summary>
    /// Sets a piece's parent. The piece stays at its place in the world, but not in the shape: a group that is just landing is
    /// pressed and tilted, and the piece would keep the difference for good.
    /// </summary>
    private static void Hang(LuGemPieceView piece, Transform holder)
    {
        var position = piece.Transform.Position;
        piece.Transform.SetParent(holder, keepWorldPlace: false);
        piece.Transform.Position = position;
    }

    private LuGemPieceView MakePieceView(LuGemPiece piece, LuGemGroup group, Transform parent)
    {
        var config = LuGameConfig.Instance;
        var table = _useLightWeightViews ? config.LightWeightViewTable : config.MasterViewTable;
        var prefab = table.GetPrefab(piece, group.PositionInGroup, group.GroupSize);
        var template = prefab.Value
            ?? throw new InvalidOperationException($"There is no template to show {piece.DebugIdentifier} with: {prefab.LoadError}");
        var view = ZoPrefabPoolManager.Take(template, parent).Get<LuGemPieceView>()
            ?? throw new InvalidOperationException($"{template.Name} has no {nameof(LuGemPieceView)} on its root.");
        view.SetSortingLayer(RestingLayer);
        view.ShowState(piece);
        return view;
    }

    private void DetachPieceViewAt(int index)
    {
        if (index + 1 < _pieceViews.Count)
            Hang(_pieceViews[index + 1], GetHolder(index));
        _pieces.RemoveAt(index);
        _pieceViews.RemoveAt(index);
        OnPiecesChanged();
    }

    private void ReturnPieceViews()
    {
        // The views are reused elsewhere and must not still be faded.
        if (_spriteFader.Alpha != 1f)
        {
            _spriteFader.Alpha = 1f;
            _spriteFader.UpdateAlphas();
        }
        for (int i = _pieceViews.Count - 1; i >= 0; i--)
            ZoPrefabPoolManager.Release(_pieceViews[i].Object);
        _pieces.Clear();
        _pieceViews.Clear();
    }

    private void OnPiecesChanged()
    {
        SetSortOrderOffset(_sortOrderOffset);
        _spriteFader.ScanForSpriteChanges();
    }
}
