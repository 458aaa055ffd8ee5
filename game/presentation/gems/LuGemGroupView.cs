using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows a gem group: on the board, on a reel, in the goal list or in flight. Its pieces' views hang one below the other, the
/// topmost piece's at the top.
/// </summary>
public sealed partial class LuGemGroupView : ZoEngineBehaviour
{
    public const string RestingLayer = "Resting Gems";
    public const string FlyingLayer = "Flying Gems";

    [FromTemplate] private Transform _childRoot = null!;
    [FromTemplate] public LuGemGroupAnimator Animator = null!;
    [FromTemplate] public LuGemSquishController GemSquishController = null!;
    [FromTemplate] private ZoMasterSpriteFader _spriteFader = null!;

    /// <summary>Whether pieces get the plain look that they have in lists and texts.</summary>
    [FromTemplate] private bool _useLightWeightViews;

    /// <summary>What bursts push. It carries the pictures and swings back by a spring of its own.</summary>
    [FromTemplate] public Body? BurstPhysics;

    // Entry i of the one shows entry i of the other.
    private readonly List<LuGemPiece> _pieces = [];
    private readonly List<LuGemPieceView> _pieceViews = [];

    /// <summary>Given by whoever places the group.</summary>
    private int _sortOrderOffset;

    /// <summary>What the square adds to it, so that neighbours never share an order.</summary>
    private int _positionOffset;

    /// <summary>How a push reaches a group.</summary>
    public enum ForceCategory
    {
        /// <summary>It is hit itself.</summary>
        Direct,

        /// <summary>It is beside the hit, or at the edge of its area.</summary>
        Indirect,

        /// <summary>A neighbour passes it on.</summary>
        GemToGem,
    }

    public Transform CachedTransform => Transform;

    internal ZoMasterSpriteFader SpriteFader => _spriteFader;

    /// <summary>The topmost piece's first.</summary>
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

    /// <summary>Draws the pieces from this order downwards.</summary>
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

    /// <summary>Names the group and its pieces after their place, for people, and sorts them by it.</summary>
    public void SetNameForPosition(string containerName, ZoPointInt3d pos)
    {
        for (int i = 0; i < _pieces.Count; i++)
            _pieceViews[i].SetNameForPosition(containerName, pos, _pieces[i]);
        Object.Name = $"Gem Group at {containerName}: ({pos.X},{pos.Y},{pos.Z})";
        _positionOffset = pos.X + pos.Y * LuGemPieceView.MaxBoardColumns;
        SetSortOrderOffset(_sortOrderOffset);
    }

    /// <summary>Pushes the group; its pieces say from the top down how much of it counts.</summary>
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

    /// <summary>This is also how a group goes back to its pool.</summary>
    protected override void OnSwitchedOff()
    {
        if (!Animator.IsAlive())
            return;
        Animator.Reset();
        Animator.MasterSlider?.StopSliding();
    }
}
