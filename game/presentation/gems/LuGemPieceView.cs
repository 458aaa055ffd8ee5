using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows a gem piece. For each hit that the piece can take there is a level of damage with its own animator. The topmost level is
/// the one for the remaining hits.
/// </summary>
public sealed partial class LuGemPieceView : ZoEngineBehaviour
{
    public const int MaxBoardRows = 8;
    public const int MaxBoardColumns = 7;

    /// <summary>The number of sorting orders per level of damage, so that every square has its own.</summary>
    public const int DrawOrderMultiplier = MaxBoardColumns * MaxBoardRows;

    /// <summary>By the number of remaining extra hits.</summary>
    [FromTemplate] private LuGemPieceAnimator[] _animators = null!;

    /// <summary>The groups that draw each level as one unit.</summary>
    [FromTemplate] public Group[] GroupedVisuals = null!;

    /// <summary>Only visible while the piece is on the board, such as a frame that is sorted above other pieces.</summary>
    [FromTemplate] private Group[] _boardVisuals = [];

    /// <summary>Only visible during the flight to the goal, for which a whole patch of grass would be too large.</summary>
    [FromTemplate] private Group[] _flightVisuals = [];

    /// <summary>The parent of the view of the next piece below.</summary>
    [FromTemplate] public Transform ChildRoot = null!;

    /// <summary>Whether only the current level is visible, without those below it.</summary>
    [FromTemplate] public bool HideUnusedDamageFrames;

    /// <summary>Whether it flies into a new burst without first showing that it was matched.</summary>
    [FromTemplate] public bool SkipMatchingForBursts;

    /// <summary>Whether it ends on its square instead of flying to the goal list.</summary>
    [FromTemplate] public bool SkipFlyingToGoal;

    /// <summary>Moves all levels, but not the pieces below.</summary>
    [FromTemplate] public LuGemPiecePageAnimator? PageAnimator;

    [FromTemplate] public LuGemSquishSettings? GemSquishSettings;

    /// <summary>The template of a superwild's line to each of its targets.</summary>
    [FromTemplate] public SceneObject? TendrilPrefab;

    [FromTemplate] public LuInOutAnimator? BlueIndicator, GreenIndicator, OrangeIndicator, PurpleIndicator, RedIndicator, YellowIndicator, WildIndicator;

    /// <summary>Lights up the square while the player aims at a match with this piece.</summary>
    [FromTemplate] public Picture? AimLight;

    /// <summary>While the player aims at the piece's own square, these hide it behind a ghost of the shot.</summary>
    [FromTemplate] public Picture? AimVeil, AimGhost;

    [FromTemplate] public Picture? Face;

    [FromTemplate] public SceneObject? UpArrow, DownArrow, LeftArrow, RightArrow;
    [FromTemplate] public Picture? ProgressMeter, CooldownMeter;
    [FromTemplate] public Group? ProgressMeterCanvas;
    [FromTemplate] public List<LuGemSkinSelector> Skins = [];

    /// <summary>The time in seconds in which a meter reaches a new value.</summary>
    [FromTemplate] public float ProgressMeterFillTime = 0.5f;

    /// <summary>The time in seconds before a used-up level is hidden and an unused view is removed.</summary>
    [FromTemplate] public float DelayBeforeDestroying = 2f;

    /// <summary>The factor for a push. If it is negative, the next piece of the group determines it.</summary>
    [FromTemplate] public float PhysicsMultiplierDirectHit = 1f, PhysicsMultiplierIndirectHit = 1f, PhysicsMultiplierGemToGem = 1f;

    private ZoLoopHandle? _delayedDestroyHandle;
    private ZoLoopHandle?[] _delayedDisableHandles = [];
    private LuGemGroupView? _groupToDestroy;
    private float _minimumDelay;

    /// <summary>The kind of flight, which selects the slider's settings.</summary>
    public enum SlideSettings { Burst, Goal, Spins, Event }

    public Transform CachedTransform => Transform;

    /// <summary>Shows a piece's current damage, meters and, on a vault, its colours.</summary>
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

    /// <summary>Whether the pieces below can't be seen, because this one contains them.</summary>
    public bool HidesBelow => ChildRoot.Object.Get<Group>() is { Alpha: 0f };

    /// <summary>Sets the looks for a piece's tags.</summary>
    public void SetSkins(LuGemPiece piece)
    {
        foreach (var skin in Skins)
            skin?.SetSkin(piece);
    }

    /// <summary>
    /// Lights up the square for a match with this piece, or with the shot that would replace it, which is then shown as a ghost.
    /// </summary>
    public void PrepareAim(LuGemPiece piece, LuGemPieceView? shot)
    {
        if (AimLight is null)
            return;
        // An earlier shot may have left its colour.
        SetSkins(piece);
        AimLight.Sprite = shot?.AimLight?.Sprite ?? AimLight.Sprite;
        AimVeil?.Sprite = shot?.AimLight?.Sprite;
        AimGhost?.Sprite = shot?.Face?.Sprite;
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

    /// <summary>Hides a level when its last animation is over. A second call has no effect.</summary>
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

    /// <summary>Returns the group's view to its pool when all animations are over, or this view if no group is given.</summary>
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

    /// <summary>Hides the part of the piece above a height in the world, while it appears from under the tray's edge.</summary>
    public void CutOffOutside(Rect? window)
    {
        foreach (var visual in GroupedVisuals)
            visual.Window = window;
        ProgressMeterCanvas?.Window = window;
    }

    /// <summary>The last level gets this order, and the levels before it get lower ones.</summary>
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
            // Hidden levels must also be ready to play.
            if (!animator.Object.Active)
                animator.TryDoAwake(triggerHostAwake: true);
            if (PageAnimator is not null)
                animator.Transform.SetParent(PageAnimator.Transform, keepWorldPlace: false);
        }
    }

    /// <summary>Also called when the view returns to its pool. The next piece must find no traces of this one.</summary>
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
        PageAnimator?.Reset();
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

    /// <summary>A piece can take more hits than its view has levels. Then the last level represents the additional hits.</summary>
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

    /// <summary>Spawned effects of a level return to their pools before it is hidden.</summary>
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
