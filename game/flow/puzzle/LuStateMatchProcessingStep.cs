using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>The base of the states that play one step of a move. During that step squares and reels can't be pressed.</summary>
public abstract class LuStateMatchProcessingStep : LuStatePuzzleBase
{
    private const int MiddleRow = 3;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        _puzzleBoardView.DisableButtons();
        _puzzleReelView.DisableButtons();
        return answer;
    }

    /// <summary>Starts the playback of the rules' results, which belong to the playback from now on.</summary>
    protected LuMatchController StartPlayback(LuMoveResults results, LuMoveResults? burstResults) =>
        new(results, burstResults, _backgroundView, _puzzleBoardView, _puzzleHudView, _controller, rollupDialog: null);

    /// <summary>Plays back the rules' results and continues as soon as the playback can accept more.</summary>
    protected IEnumerator<ZoYieldInstruction?> PlayBack(LuMoveResults results, LuMoveResults? burstResults)
    {
        var playback = StartPlayback(results, burstResults);
        while (!playback.IsReadyToAdvance())
            yield return ZoYield.Continue;
        yield return GoOn();
    }

    /// <summary>Plays the sound for a match of this many pieces. The last sound is used for larger matches.</summary>
    protected void PlayMatchAudio(int destroyedPieces)
    {
        var clips = _puzzleBoardView.MatchAudio;
        if (clips.Count > 0)
            clips[Math.Min(destroyedPieces, clips.Count - 1)].Play();
    }

    /// <summary>
    /// Lets a reel's gem fly to a square. The flight always takes as long as a flight to the middle row at this speed.
    /// </summary>
    protected ZoSlider FlyToSquare(LuGemGroupView gem, ZoPointInt2d square, float speed)
    {
        var start = gem.CachedTransform.Position;
        var destination = _puzzleBoardView.GetAlignerForPoint(square);
        float toMiddleRow = Vector3.Distance(start, _puzzleBoardView.GetAlignerForPoint(new ZoPointInt3d(square.X, MiddleRow, 0)));
        var slider = gem.Animator.MasterSlider;

        // The last fall may have left another ease in the slider.
        slider.EaseIn = slider.EaseOut = slider.Quadratic = false;
        slider.SlideSpeed = Vector3.Distance(start, destination) / toMiddleRow * speed;
        slider.SlideTo(destination.X, destination.Y);
        return slider;
    }
}
