/*
 * Asks the rules what obstacles do after a move and plays the answer phase by phase. DoStart
 * fetches the results and starts WaitForAnimations, which hands each phase to the method for its
 * kind. Those methods start animations and register them: Await adds to _phase, which is waited
 * for before the next phase that doesn't overlap, and RunBeside adds to _rest, which is waited for
 * once at the end. GoOn then leads to dropping pieces or to the check for game over.
 */
using System.Linq;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using static Lumbrel.Presentation.LuGemPieceAnimator;
using Reason = Lumbrel.Rules.LuMoveResultsStateEntry.Reason;

namespace Lumbrel.Flow;

/// <summary>Shows the actions of obstacles between two turns, one kind after another.</summary>
public sealed partial class LuStateRunningPostMoveActions : LuStateMatchProcessingStep
{
    public const string Name = "LuStateRunningPostMoveActions";

    /// <summary>
    /// Set by DoStart and used until WaitForAnimations disposes it, just before the state is left.
    /// </summary>
    private LuMoveResults? _postMoveResults;
    /// <summary>
    /// Comes from the last call to the rules and decides in GoOn which state follows.
    /// </summary>
    private bool _pieceDropAfter;

    /// <summary>The animations that the current phase has to wait for.</summary>
    private ZoYieldInstruction _phase = ZoYield.ContinueImmediately;

    /// <summary>Animations that may continue during the next phases but must finish before the state ends.</summary>
    private ZoYieldInstruction _rest = ZoYield.ContinueImmediately;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        do
        {
            // If there is nothing to show but pieces can drop, a chomper has only counted down, and the other obstacles still
            // have their turn.
            _postMoveResults = Logic.CheckPostMoveActions(out _pieceDropAfter);
        }
        while (_postMoveResults is null && _pieceDropAfter);

        // Has to come after the loop, because the check above may have changed the countdowns that
        // the meters show.
        UpdateCooldownMeters();
        return _postMoveResults is null ? GoOn() : Play(WaitForAnimations, "Wait for animations");
    }

    protected override ZoYieldInstruction GoOn() =>
        ZoStateYield.StartState(_pieceDropAfter ? new LuStateDroppingPieces() : new LuStateCheckingGameOver(), dataForNextState: null);

    /// <summary>Some phases overlap, so that a maker and what it makes move together.</summary>
    private static bool Merges(Reason phase, Reason next) => (phase, next) is
        (Reason.IceMaker or Reason.SpreadIce, Reason.SpreadIce) or (Reason.LavaMaker or Reason.SpreadLava, Reason.SpreadLava)
        or (Reason.HopFrogs, Reason.SpawnFrogs);

    /// <summary>
    /// Spreading, chompers and bursts start in one go, while the frog phases are yielded until
    /// their last hop has started. In both cases the ends of the animations are collected in
    /// _phase.
    /// </summary>
    private IEnumerator<ZoYieldInstruction?> WaitForAnimations()
    {
        var phases = _postMoveResults!.GetResultingActions<LuMoveResultsStateEntry>();
        for (int i = 0; i < phases.Count; i++)
        {
            var phase = phases[i];
            switch (phase.Initiator)
            {
                case Reason.IceMaker or Reason.SpreadIce or Reason.LavaMaker or Reason.SpreadLava or Reason.SpreadVines:
                    Spread(phase);
                    break;
                case Reason.HopFrogs:
                    yield return ZoYield.WaitForLoop(() => HopFrogs(phase), "Hop Frogs", stepImmediately: true);
                    break;
                case Reason.SpawnFrogs:
                    yield return ZoYield.WaitForLoop(() => SpawnFrogs(phase), "Spawn Frogs", stepImmediately: true);
                    break;
                case Reason.RunningChompers:
                    RunChompers(phase);
                    break;
                case Reason.SwappingBursts:
                    SwapBursts(phase);
                    break;
                default:
                    _controller.ShowWithoutAnimation(phase.GetFlattenedResultTree(), $"{Name}, {phase.Initiator}");
                    break;
            }

            // Skipping the wait leaves this phase's animations in _phase, where the next ones are
            // added. For IceMaker, SpreadIce, SpreadVines, the first two are waited for together
            // after the second, and the vines start only then.
            if (i + 1 < phases.Count && Merges(phase.Initiator, phases[i + 1].Initiator))
                continue;
            // The collected animations are taken out before waiting, so that the next phase starts
            // with an empty collection.
            var allShown = _phase;
            _phase = ZoYield.ContinueImmediately;
            yield return allShown;
        }
        yield return _rest;
        // Results outside a phase have no animation of their own. They are applied last, so that
        // they don't disturb views that are still moving, and before the results are disposed.
        foreach (var result in _postMoveResults.GetResultingActions<LuMoveResults>().Where(static result => result is not LuMoveResultsStateEntry))
            _controller.ShowWithoutAnimation(result.GetFlattenedResultTree(), Name);
        _postMoveResults.Dispose();
        yield return GoOn();
    }

    /// <summary>
    /// Only registers the animation and returns at once, which lets methods that aren't coroutines
    /// add to the phase.
    /// </summary>
    private void Await(ZoYieldInstruction animation) => _phase = _phase.Then(animation);

    /// <summary>
    /// The routine starts immediately; only the waiting for its end is put off until the phases are
    /// over.
    /// </summary>
    private void RunBeside(ZoCoroutine routine, string loopTag) =>
        _rest = _rest.Then(ZoYield.WaitForLoop(StartLoop(routine, loopTag, immediateFirstStep: true, ZoLoopPhase.Update)));

    /// <summary>Shows on each maker how long it takes until its next piece.</summary>
    private void UpdateCooldownMeters()
    {
        foreach (var square in Logic.Board.GenerateAllSquares())
        {
            var gem = Logic.Board.GetGemAt(square)!;
            // Only pieces with mix delays have a cooldown to show, and only where the view matches
            // the gem on the board.
            if (gem.GetTopmostPiece() is { GemMixDelays.Count: > 0 } piece && _puzzleBoardView.GetViewForGemAt(square, gem) is { } view)
                UpdateCooldownMeter(view.GetViewForPieceIndex(0), piece);
        }
    }

    /// <summary>
    /// The fill time is changed just for this one update and then restored. With a fill time of
    /// 0.5, a ratio of 0.4 is reached gradually, while a ratio of 1 is shown at once and later
    /// updates use 0.5 again.
    /// </summary>
    private static void UpdateCooldownMeter(LuGemPieceView view, LuGemPiece piece)
    {
        float ratio = LuGemPieceView.GetCooldown(piece);
        float fillTime = view.ProgressMeterFillTime;
        if (ratio >= 1f)
            view.ProgressMeterFillTime = 0f; // full again at once
        view.UpdateCooldownMeter(ratio, delay: 0f);
        view.ProgressMeterFillTime = fillTime;
    }

    /// <summary>
    /// The new skin is set before the animation starts, so the swap plays with the new look. Pieces
    /// without a view are skipped.
    /// </summary>
    private void SwapBursts(LuMoveResultsStateEntry phase)
    {
        foreach (var changed in phase.GetResultingActions<LuMoveResultsGemPieceChanged>())
        {
            if (_puzzleBoardView.GetViewForPosition(changed.Position) is not { } group || group.GetViewForPiece(changed.ChangedGemPiece) is not { } view)
                continue;
            view.SetSkins(changed.ChangedGemPiece);
            Await(view.StartStateForAllAnimators(AnimationState.ActingBetweenTurns, 0f));
            group.GetViewForPieceIndex(0).QueueStateForAllAnimators(AnimationState.IdleBoard);
        }
    }
}
