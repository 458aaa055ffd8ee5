using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows a gem group on the board, on a reel, in the goal list or in flight. The views of its pieces are nested: each piece's
/// view is the parent of the next piece below.
/// </summary>
public sealed partial class LuGemGroupView : ZoEngineBehaviour
{
    public const string RestingLayer = "Resting Gems";
    public const string FlyingLayer = "Flying Gems";

    [FromTemplate] private Transform _childRoot = null!;
    [FromTemplate] public LuGemGroupAnimator Animator = null!;
    [FromTemplate] public LuGemSquishController GemSquishController = null!;
    [FromTemplate] private ZoMasterSpriteFader _spriteFader = null!;

    /// <summary>Whether pieces have the simple look used in lists and texts.</summary>
    [FromTemplate] private bool _useLightWeightViews;

    /// <summary>The body that bursts push. It contains the pictures and returns by its own spring.</summary>
    [FromTemplate] public Body? BurstPhysics;

    // Both lists have the same order.
    private readonly List<LuGemPiece> _pieces = [];
    private readonly List<LuGemPieceView> _pieceViews = [];

    /// <summary>Set by the code that places the group.</summary>
    private int _sortOrderOffset;

    /// <summary>The square's part of the sorting order, so that neighbours never share one.</summary>
    private int _positionOffset;

    /// <summary>The container and position in the group's name. Null for a group from the pool.</summary>
    private (string Container, ZoPointInt3d Position)? _place;

    /// <summary>The way in which a push reaches a group.</summary>
    public enum ForceCategory
    {
        /// <summary>The group itself is hit.</summary>
        Direct,

        /// <summary>The group is beside the hit or at the edge of its area.</summary>
        Indirect,

        /// <summary>A neighbour passes the push on.</summary>
        GemToGem,
    }

    public Transform CachedTransform => Transform;

    internal ZoMasterSpriteFader SpriteFader => _spriteFader;

    /// <summary>The view of the topmost piece comes first.</summary>
    internal IReadOnlyList<LuGemPieceView> PieceViews => _pieceViews;

    public int GetNumberOfPieces() => _pieces.Count;

    internal LuGemPiece GetPiece(int index) => _pieces[index];

    public LuGemPieceView GetViewForPieceIndex(int index) => _pieceViews[index];

    public LuGemPieceView? GetViewForPiece(LuGemPiece piece) => _pieces.IndexOf(piece) is >= 0 and var index ? _pieceViews[index] : null;

    public void SetSortingLayer(string sortingLayer)
    {
        foreach (var view in _pieceViews)
            view.SetSortingLayer(sortingLayer);
    }

    /// <summary>Sets the sorting order of the topmost piece. The others follow below it.</summary>
    public void SetSortOrderOffset(int offset)
    {
        _sortOrderOffset = offset;
        int order = offset + _positionOffset;
        foreach (var view in _pieceViews)
        {
            view.SetSortingOrder(order);
            order -= view.GetSortorderSpaceNeeded();
        }
    }

    /// <summary>Names the group and its pieces after their position, for debugging, and sorts them by it.</summary>
    public void SetNameForPosition(string containerName, ZoPointInt3d pos)
    {
        for (int i = 0; i < _pieces.Count; i++)
            _pieceViews[i].SetNameForPosition(containerName, pos, _pieces[i]);
        Object.Name = $"Gem Group at {containerName}: ({pos.X},{pos.Y},{pos.Z})";
        _place = (containerName, pos);
        _positionOffset = pos.X + pos.Y * LuGemPieceView.MaxBoardColumns;
        SetSortOrderOffset(_sortOrderOffset);
    }

    /// <summary>Pushes the group. Its pieces determine the effect, from the top down.</summary>
    public void ApplyForce(Vector2 force, ForceCategory category)
    {
        float multiplier = 1f;
        foreach (var view in _pieceViews)
        {
            if (view.GetPhysicsMultiplier(category) is not (>= 0f and var own))
                continue;
            multiplier = own;
            break;
        }
        BurstPhysics?.Push(force * multiplier);
    }

    public void EnableFader(bool newValue)
    {
        if (newValue)
            _spriteFader.StartMainLoop();
        else
            _spriteFader.StopMainLoop();
    }

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(Animator, "Empty 'Animator' field in inspector", context: this);
        ZoAssert.AssertIsNotNull(_childRoot, "Empty 'child root' field in inspector", context: this);
        ZoAssert.AssertIsNotNull(GemSquishController, "Empty 'Gem Squish controller' field in inspector", context: this);
        ZoAssert.AssertIsNotNull(_spriteFader, "Empty '_spriteFader' field in inspector", context: this);
    }

    /// <summary>Also called when the group returns to its pool.</summary>
    protected override void OnSwitchedOff()
    {
        if (!Animator.IsAlive())
            return;
        Animator.Reset();
        Animator.MasterSlider?.StopSliding();
    }
}
