using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>The base of the states that play one step of a move. Meanwhile the squares and reels can't be pressed.</summary>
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

    /// <summary>Lets the playback show what the rules did; the results are its own from now on.</summary>
    protected LuMatchController StartPlayback(LuMoveResults results, LuMoveResults? burstResults) =>
        new(results, burstResults, _backgroundView, _puzzleBoardView, _puzzleHudView, _controller, rollupDialog: null);

    /// <summary>Shows what the rules did, and goes on as soon as the playback has room for more.</summary>
    protected IEnumerator<ZoYieldInstruction?> PlayBack(LuMoveResults results, LuMoveResults? burstResults)
    {
        var playback = StartPlayback(results, burstResults);
        while (!playback.IsReadyToAdvance())
            yield return ZoYield.Continue;
        yield return GoOn();
    }

    /// <summary>Plays the sound for a match of so many pieces; the last one serves for more.</summary>
    protected void PlayMatchAudio(int destroyedPieces)
    {
        var clips = _puzzleBoardView.MatchAudio;
        if (clips.Count > 0)
            clips[Math.Min(destroyedPieces, clips.Count - 1)].Play();
    }

    /// <summary>Lets a reel's gem fly to a square. Wherever that lies, it takes the time that the middle row takes at this speed.</summary>
    protected ZoSlider FlyToSquare(LuGemGroupView gem, ZoPointInt2d square, float speed)
    {
        var start = gem.CachedTransform.Position;
        var destination = _puzzleBoardView.GetAlignerForPoint(square);
        float toMiddleRow = Vector3.Distance(start, _puzzleBoardView.GetAlignerForPoint(new ZoPointInt3d(square.X, MiddleRow, 0)));
        var slider = gem.Animator.MasterSlider;

        // The last fall may have left it with another ease.
        slider.EaseIn = slider.EaseOut = slider.Quadratic = false;
        slider.SlideSpeed = Vector3.Distance(start, destination) / toMiddleRow * speed;
        slider.SlideTo(destination.X, destination.Y);
        return slider;
    }
}
