using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows the reels: a row of gems, each on a spring that shoots it into its column.</summary>
public sealed class LuReelView : LuBoardView
{
    private const int NoColumn = -1;

    [FromTemplate] public LuGemPlacementGuide PlacementGuide = null!;

    /// <summary>The delay between the spins of two neighbouring reels in seconds.</summary>
    [FromTemplate] public float SpinStaggerInterval = 0.03f;

    /// <summary>The time for which a spinning reel shows each colour, in seconds.</summary>
    [FromTemplate] public float SpinColorChangeInterval = 0.1f;

    /// <summary>The number of colours that a spinning reel shows.</summary>
    [FromTemplate] public int NumberOfSpinChanges = 3;

    /// <summary>The column at which the player aims, or −1.</summary>
    public int HighlightedColumn = NoColumn;

    [FromTemplate] private ZoAudioClip? _spinFullyCompleteAudio;
    [FromTemplate] private ZoAudioClip _slotHighlightAudio = null!, _noReelGemAudio = null!, _reelTapAudio = null!, _autoSpinAudio = null!;
    [FromTemplate] private SceneObject? _reelRocketPrefab;

    private readonly List<LuReelSpringController> _springControllers = [];

    public ZoAudioClip? SpinFullyCompleteAudio => _spinFullyCompleteAudio;

    public ZoAudioClip SlotHighlightAudio => _slotHighlightAudio;

    public ZoAudioClip NoReelGemAudio => _noReelGemAudio;

    public ZoAudioClip ReelTapAudio => _reelTapAudio;

    public ZoAudioClip AutoSpinAudio => _autoSpinAudio;

    public SceneObject? ReelRocketPrefab => _reelRocketPrefab;

    protected override string ContainerName => "Reels";

    public LuReelSpringController? GetSpringControllerAt(int x) => x >= 0 && x < _springControllers.Count ? _springControllers[x] : null;

    public override void RenderBoard(LuBoard board, Vector3 centering)
    {
        _springControllers.Clear();
        HighlightedColumn = NoColumn;
        base.RenderBoard(board, centering);
        for (int x = 0; x < Dimensions.X; x++)
        {
            var square = GetSquareAnimator(x, 0, 0);
            var spring = square.Object.GetBelow<LuReelSpringController>(withInactive: true)
                ?? throw new InvalidOperationException($"{square.Name} has no {nameof(LuReelSpringController)} below it.");
            _springControllers.Add(spring);
            ShowSquare(x, 0, IsUsable(board.GetGemAt(x, 0, 0)));
            if (GetViewForPosition(x, 0, 0) is not { } view)
                continue;
            spring.AddGemGroup(view);
            spring.SetSpringState(LuReelSpringController.SpringState.Loaded);
        }
    }

    public override void AddGem(LuGemGroup gem, ZoPointInt3d pos)
    {
        base.AddGem(gem, pos);
        OnGemCame(pos, gem, GetViewForPosition(pos)!);
    }

    public override void DetachGemAt(ZoPointInt3d pos)
    {
        var view = GetViewForPosition(pos);
        base.DetachGemAt(pos);
        if (view is not null)
            GetSpringControllerAt(pos.X)?.RemoveGemGroup(view);
        if (pos.Z == 0)
            ShowSquare(pos.X, pos.Y, visible: true);
    }

    public override void InsertGemAt(ZoPointInt3d pos, LuGemGroup gem, LuGemGroupView gemView)
    {
        base.InsertGemAt(pos, gem, gemView);
        OnGemCame(pos, gem, gemView);
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        ZoAssert.AssertIsNotNull(PlacementGuide, context: this);
    }

    /// <summary>Whether the player can make the gem leave its reel. Otherwise the reel shows no holder.</summary>
    private static bool IsUsable(LuGemGroup? gem) => gem is null || gem.OnCanShoot() || gem.OnCanSpinAway();

    private void OnGemCame(ZoPointInt3d pos, LuGemGroup gem, LuGemGroupView view)
    {
        GetSpringControllerAt(pos.X)?.AddGemGroup(view);
        if (pos.Z == 0)
            ShowSquare(pos.X, pos.Y, IsUsable(gem));
    }
}
