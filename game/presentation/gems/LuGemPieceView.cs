using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows a gem piece. For each hit that the piece can take there is a level of damage with an animator of its own; the one for
/// the hits that are left is the topmost.
/// </summary>
public sealed partial class LuGemPieceView : ZoEngineBehaviour
{
    public const int MaxBoardRows = 8;
    public const int MaxBoardColumns = 7;

    /// <summary>The orders that one level of damage takes, so that every square has its own.</summary>
    public const int DrawOrderMultiplier = MaxBoardColumns * MaxBoardRows;

    /// <summary>By extra hits that are left.</summary>
    [FromTemplate] private LuGemPieceAnimator[] _animators = null!;

    /// <summary>What is drawn of each level as one thing.</summary>
    [FromTemplate] public Group[] GroupedVisuals = null!;

    /// <summary>Shown only while the piece is on the board, such as a frame that is sorted above other pieces.</summary>
    [FromTemplate] private Group[] _boardVisuals = [];

    /// <summary>Shown only on the way to the goal, where a whole mat of grass would be too much.</summary>
    [FromTemplate] private Group[] _flightVisuals = [];

    /// <summary>What the view of the next piece below hangs under.</summary>
    [FromTemplate] public Transform ChildRoot = null!;

    /// <summary>Whether only the present level shows, not also those below it.</summary>
    [FromTemplate] public bool HideUnusedDamageFrames;

    /// <summary>Whether it flies into a new burst without showing first that it was matched.</summary>
    [FromTemplate] public bool SkipMatchingForBursts;

    /// <summary>Whether it ends where it is and doesn't fly to the goal list.</summary>
    [FromTemplate] public bool SkipFlyingToGoal;

    [FromTemplate] public LuGemSquishSettings? GemSquishSettings;

    /// <summary>A superwild's line to each of its targets.</summary>
    [FromTemplate] public SceneObject? TendrilPrefab;

    [FromTemplate] public LuInOutAnimator? BlueIndicator, GreenIndicator, OrangeIndicator, PurpleIndicator, RedIndicator, YellowIndicator, WildIndicator;

    /// <summary>Lights up the square while the player aims at a match with this piece.</summary>
    [FromTemplate] public Picture? AimLight;

    [FromTemplate] public SceneObject? UpArrow, DownArrow, LeftArrow, RightArrow;
    [FromTemplate] public Picture? ProgressMeter, CooldownMeter;
    [FromTemplate] public Group? ProgressMeterCanvas;
    [FromTemplate] public List<LuGemSkinSelector> Skins = [];

    /// <summary>Seconds in which a meter gets to a new value.</summary>
    [FromTemplate] public float ProgressMeterFillTime = 0.5f;

    /// <summary>Seconds before a level that was used up is hidden, and before a view that isn't needed any more goes.</summary>
    [FromTemplate] public float DelayBeforeDestroying = 2f;

    /// <summary>How much of a push counts; negative: the next piece of the group says so.</summary>
    [FromTemplate] public float PhysicsMultiplierDirectHit = 1f, PhysicsMultiplierIndirectHit = 1f, PhysicsMultiplierGemToGem = 1f;

    private ZoLoopHandle? _delayedDestroyHandle;
    private ZoLoopHandle?[] _delayedDisableHandles = [];
    private LuGemGroupView? _groupToDestroy;
    private float _minimumDelay;

    /// <summary>Which of the sliders' settings a flight takes.</summary>
    public enum SlideSettings { Burst, Goal, Spins, Event }

    public Transform CachedTransform => Transform;

    /// <summary>Shows a piece's damage, meters and, on a vault, its colours, as they are now.</summary>
    public void ShowState(LuGemPiece piece)
    {
        for (int hit = 0; hit < _animators.Length; hit++)
        {
            if (hit > piece.ExtraHits || (HideUnusedDamageFrames && hit < piece.ExtraHits))
                DisableHit(hit);
            else
                EnableHit(hit);
        }
        ShowMeters(piece);
        if (piece.HasTag(LuGemPiece.Tag.Vault))
            ShowColors(piece.GetAllTags());
    }

    /// <summary>Gives the view the looks that a piece's tags ask for.</summary>
    public void SetSkins(LuGemPiece piece)
    {
        foreach (var skin in Skins)
            skin?.SetSkin(piece);
    }

    public void EnableHit(int hitNumber)
    {
        CancelDelayedDisable(hitNumber);
        GetAnimator(hitNumber).Object.Active = true;
    }

    /// <summary>Whether the view already shows a look for fewer hits.</summary>
    public bool IsShownBelow(int hitNumber)
    {
        for (int hit = 0; hit < hitNumber; hit++)
        {
            if (GetAnimator(hit).Object.Active)
                return true;
        }
        return false;
    }

    public void DisableHit(int hitNumber)
    {
        CancelDelayedDisable(hitNumber);
        var animator = GetAnimator(hitNumber);
        animator.StopActiveAnimation(setToEnd: true);
        ReturnSpawned(animator.Object);
        animator.Object.Active = false;
    }

    /// <summary>Hides a level when its last animation has had its time. A second call changes nothing.</summary>
    public void DelayedDisableHit(int hitNumber)
    {
        if (DelayBeforeDestroying <= 0f)
        {
            DisableHit(hitNumber);
            return;
        }
        int hit = Correct(hitNumber);
        _delayedDisableHandles[hit] ??= StartLoop(() => DisableLater(hit), "Delayed Disable", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Gives the group's view back to its pool when all has been shown; without a group, this view.</summary>
    public void DelayedDestroy(LuGemGroupView? groupToDestroy, float minimumDelay)
    {
        (_groupToDestroy, _minimumDelay) = (groupToDestroy, minimumDelay);
        if (_delayedDestroyHandle is null)
            _delayedDestroyHandle = StartLoop(DestroyLater, "Delayed Destroy", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
        else if (_delayedDestroyHandle.Stopped)
            _delayedDestroyHandle.Restart();
    }

    public void SetSortingLayer(string newLayerName)
    {
        foreach (var visual in GroupedVisuals)
            visual.Layer = newLayerName;
        bool isOnBoard = newLayerName is LuGemGroupView.RestingLayer or LuGemGroupView.FlyingLayer;
        foreach (var visual in _boardVisuals)
            visual.Alpha = isOnBoard ? 1f : 0f;
        foreach (var visual in _flightVisuals)
            visual.Alpha = isOnBoard ? 0f : 1f;
        if (ProgressMeterCanvas is not null)
            ProgressMeterCanvas.Layer = newLayerName;
    }

    /// <summary>Cuts the piece off outside a part of the world, such as the column that it falls into; null shows all of it.</summary>
    public void CutOffOutside(Rect? window)
    {
        foreach (var visual in GroupedVisuals)
            visual.Window = window;
        ProgressMeterCanvas?.Window = window;
    }

    /// <summary>The last level gets the order itself, those before it lie below.</summary>
    public void SetSortingOrder(int newSortingOrder)
    {
        for (int i = 0; i < GroupedVisuals.Length; i++)
            GroupedVisuals[i].Order = newSortingOrder - (GroupedVisuals.Length - 1 - i) * DrawOrderMultiplier;
        if (ProgressMeterCanvas is not null)
            ProgressMeterCanvas.Order = newSortingOrder;
    }

    public int GetSortorderSpaceNeeded() => GroupedVisuals.Length * DrawOrderMultiplier;

    public void SetNameForPosition(string containerName, ZoPointInt3d position, LuGemPiece pieceForView) =>
        Object.Name = $"{pieceForView.DebugIdentifier} at {containerName}: ({position.X},{position.Y},{position.Z})";

    public float GetPhysicsMultiplier(LuGemGroupView.ForceCategory category) => category switch
    {
        LuGemGroupView.ForceCategory.Direct => PhysicsMultiplierDirectHit,
        LuGemGroupView.ForceCategory.Indirect => PhysicsMultiplierIndirectHit,
        LuGemGroupView.ForceCategory.GemToGem => PhysicsMultiplierGemToGem,
    };

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNullOrEmpty(_animators, "Empty 'Animator' field in inspector");
        ZoAssert.AssertIsNotNullOrEmpty(GroupedVisuals, "Empty 'Grouped Visuals' field in inspector");
        ZoAssert.AssertIsNotNull(ChildRoot, "Empty 'Child Root' field in inspector", context: this);
        ZoAssert.AssertIsTrue(_animators.Length == GroupedVisuals.Length, "Grouped visuals and animator arrays must be equal lengths.", context: this);
    }

    protected override void DoAwake()
    {
        _delayedDisableHandles = new ZoLoopHandle?[_animators.Length];
        foreach (var animator in _animators)
        {
            // Hidden levels must be ready to play, too.
            if (!animator.Object.Active)
                animator.TryDoAwake(triggerHostAwake: true);
        }
    }

    /// <summary>This is also how a view goes back to its pool: the next piece must find nothing of this one.</summary>
    protected override void OnSwitchedOff()
    {
        for (int hit = _animators.Length - 1; hit >= 0; hit--)
        {
            if (!_animators[hit].IsAlive())
                continue;
            _animators[hit].Reset();
            _animators[hit].MasterSlider?.StopSliding();
            _animators[hit].MasterPhysicsController?.StopPhysics();
            CancelDelayedDisable(hit);
        }
        CutOffOutside(null);
        _delayedDestroyHandle?.Stop();
        FinishColors();
        ZoLoopHandle.Release(ref _fillLoop);
        ZoLoopHandle.Release(ref _fillCooldownLoop);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        ZoLoopHandle.Release(ref _delayedDestroyHandle);
    }

    /// <summary>A piece may take more hits than its view has levels; then the last one stands for them.</summary>
    private int Correct(int hit) => hit < _animators.Length ? hit : 0;

    private void CancelDelayedDisable(int hitNumber) => ZoLoopHandle.Release(ref _delayedDisableHandles[Correct(hitNumber)]);

    private IEnumerator<ZoYieldInstruction?> DisableLater(int hit)
    {
        yield return ZoYield.WaitForSeconds(DelayBeforeDestroying);
        DisableHit(hit);
    }

    private IEnumerator<ZoYieldInstruction?> DestroyLater()
    {
        yield return ZoYield.WaitForSeconds(MathF.Max(_minimumDelay, DelayBeforeDestroying));
        yield return ZoYield.Continue;
        yield return ZoYield.Continue;
        if (_groupToDestroy.IsAlive())
        {
            _groupToDestroy.ClearPieceViews();
            ZoPrefabPoolManager.Release(_groupToDestroy.Object);
        }
        else if (!IsDestroyed)
        {
            ZoPrefabPoolManager.Release(Object);
        }
    }

    /// <summary>Effects that a level let appear go home before it is hidden.</summary>
    private static void ReturnSpawned(SceneObject level)
    {
        var spawners = level.GetAll<ZoSpawnPrefab>(below: true, withInactive: true);
        for (int i = spawners.Count - 1; i >= 0; i--)
        {
            var spawned = spawners[i].Transform.Children;
            if (spawned.Count > 1)
                ZoDebug.LogError("ZoSpawnPrefab on {0} has more than one child object! This is unsupported.", spawners[i].Object.Name);
            else if (spawned.Count == 1)
                ZoPrefabPoolManager.Release(spawned[0].Object);
        }
    }
}
