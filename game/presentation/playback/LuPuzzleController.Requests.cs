/*
 * Takes over the requests that the rules have collected and turns them into views. Talk bubbles
 * and marks are handled within the call, but list animations are copied to _customAnimations and
 * played by a coroutine over several frames. At most one such coroutine runs, and
 * _customAnimationsRunner holds its handle. Requests that arrive meanwhile join the end of its
 * queue.
 */
using System.Collections;
using System.Globalization;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using TrickType = Lumbrel.Data.LuEventPayloadRunAnimation.TrickType;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows the requests of a level's events: talk bubbles, marked squares and special animations. The states pass the lists of the
/// current phase, and these methods empty them.
/// </summary>
public sealed partial class LuPuzzleController
{
    /// <summary>
    /// The request at index 0 is the one being played. It stays in the list until its wait is over.
    /// </summary>
    private readonly List<CustomAnimation> _customAnimations = [];
    private ZoLoopHandle? _customAnimationsRunner;

    /// <summary>Shows the last requested bubble.</summary>
    public void UpdateTalkBubbles(List<LuConfigTalkBubble> talkBubbles, List<string> talkBubbleEventNames)
    {
        if (talkBubbles.Count == 0)
            return;
        var bubble = talkBubbles[^1];
        // There can be fewer names than bubbles, so the name needs its own check.
        string eventName = talkBubbleEventNames.Count > 0 ? talkBubbleEventNames[^1] : "";
        talkBubbles.Clear();
        talkBubbleEventNames.Clear();
        // Padded to two digits: level 7 gives "07", and a missing spot gives "00". The invariant
        // culture keeps the key the same in each language.
        string levelNumber = (Logic.CurrentSpot?.LevelNumber ?? 0).ToString("D2", CultureInfo.InvariantCulture);
        _tutorialBubbleManager.RunTalkBubble(bubble, levelNumber + "_" + eventName);
    }

    /// <summary>Shows and hides the marks that lessons put on squares.</summary>
    public void UpdateHilights(List<LuConfigHilightSlide> dimmerSlides)
    {
        // This changes the rules first; the loop below only brings the views in line. The results
        // are disposed at the end of the method, so nothing may keep them.
        using var results = Logic.ApplyDimmerSlides(dimmerSlides);
        if (results is null)
            return;
        foreach (var result in results.GetFlattenedResultTree())
        {
            // Only direct children of a pattern are marks, and the pattern tells which of the two
            // boards they belong to.
            if (result.Parent is not LuMoveResultsApplyPattern pattern)
                continue;
            var view = pattern.WhichBoard == Logic.Reels ? _puzzleReels : _puzzleBoard;
            if (result is LuMoveResultsGemPieceDestroyed destroyed)
                HideMark(view, destroyed);
            else if (result is LuMoveResultsGemPieceCreated created)
                ShowMark(view, created);
        }
        dimmerSlides.Clear();
    }

    /// <summary>Plays list animations one after another. Each can wait for the end of the previous one.</summary>
    /// <param name="animationTargets">True for the heads-up display, false for the board.</param>
    /// <param name="animationTrickExtras">Additional numbers of tricks to show.</param>
    public void UpdateCustomAnimations(
        List<int> animationNumbers,
        List<bool> animationTargets,
        List<bool> animationWaits,
        List<TrickType> animationTrickTypes,
        List<int> animationTrickExtras)
    {
        // The lists are parallel: index i describes one request in all five. A list shorter than
        // animationNumbers would make this throw.
        for (int i = 0; i < animationNumbers.Count; i++)
            _customAnimations.Add(new(animationNumbers[i], animationTargets[i], animationWaits[i], animationTrickTypes[i], animationTrickExtras[i]));
        // The lists have different element types, and the non-generic IList lets one loop clear
        // them all.
        foreach (var requests in (ReadOnlySpan<IList>)[animationNumbers, animationTargets, animationWaits, animationTrickTypes, animationTrickExtras])
            requests.Clear();
        if (_customAnimations.Count > 0)
        {
            // A running coroutine finds the new requests by itself. A second one would play the
            // same queue at the same time.
            _customAnimationsRunner ??= ZoMasterLoopRunner.Instance
                .StartLoop(RunCustomAnimations, "Run custom animations", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
        }
    }

    private static void HideMark(LuBoardView view, LuMoveResultsGemPieceDestroyed destroyed)
    {
        // Without a view for this group there is nothing to hide. The group is passed along so
        // that another one on the same square isn't taken for the mark.
        if (view.GetViewForGemAt(destroyed.FinalPosition, destroyed.DestroyedGemGroup) is not { } groupView)
            return;
        view.DetachGemAt(destroyed.FinalPosition);
        var pieceView = groupView.GetViewForPieceIndex(0);
        pieceView.StartStateForAllAnimators(LuGemPieceAnimator.AnimationState.Destroyed, 0f).Forget();
        pieceView.DelayedDestroy(groupView, 0f);
    }

    private static void ShowMark(LuBoardView view, LuMoveResultsGemPieceCreated created)
    {
        // A mark that is already visible stays as it is; otherwise it would be added twice and
        // play its entrance again.
        if (view.HasGemAt(created.InitialPosition, created.OwnerGroup))
            return;
        view.AddGem(created.OwnerGroup, created.InitialPosition);
        foreach (var pieceView in view.GetViewForPosition(created.InitialPosition)!.PieceViews)
        {
            pieceView.StartStateForAllAnimators(LuGemPieceAnimator.AnimationState.Presenting, 0f).Forget();
            pieceView.QueueStateForAllAnimators(LuGemPieceAnimator.AnimationState.IdleBoard);
        }
    }

    private IEnumerator<ZoYieldInstruction?> RunCustomAnimations()
    {
        do
        {
            while (_customAnimations.Count > 0)
            {
                var next = _customAnimations[0];
                ShowTrickCount(next.Trick, next.TrickExtra);
                var animator = next.IsOnHud ? _puzzleHudView.ListAnimator : _puzzleBoard.ListAnimator;
                ZoAssert.AssertIsNotNull(animator);
                if (animator?.StartListItem(next.Number, 0f) is { } animation)
                {
                    // The wait belongs to the following request, so it is looked up there. With A,
                    // B and C queued and only B waiting, B starts after A has ended, and C starts
                    // in the same step as B.
                    if (_customAnimations.Count > 1 && _customAnimations[1].WaitsForTheOneBefore)
                        yield return animation;
                    else
                        animation.Forget();
                }
                // Also reached without an animator or animation, so a request that can't be played
                // doesn't block the queue.
                _customAnimations.RemoveAt(0);
            }
            // Yields at least once before the end, so that the caller has stored the handle before
            // it is released below. It also gives requests one more frame to arrive.
            yield return ZoYield.Continue;
        }
        while (_customAnimations.Count > 0);
        // Has to leave the field null, or the next request would start no coroutine.
        ZoLoopHandle.Release(ref _customAnimationsRunner);
    }

    /// <summary>
    /// Changes only the display: with 3 hammers and an extra of 2 it shows 5, and the player's data
    /// keeps 3. Other kinds of tricks show nothing.
    /// </summary>
    private void ShowTrickCount(TrickType trick, int extra)
    {
        if (trick == TrickType.Hammer)
            _puzzleHudView.SetHammerValue(LuPlayerManager.Data.Hammers.Value + extra, Logic.InfiniteHammers);
        else if (trick == TrickType.Shifter)
            _puzzleHudView.SetShifterValue(LuPlayerManager.Data.Shifters.Value + extra, Logic.InfiniteShifters);
    }

    private readonly record struct CustomAnimation(int Number, bool IsOnHud, bool WaitsForTheOneBefore, TrickType Trick, int TrickExtra);
}
