using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Presentation;

/// <summary>A line from a superwild to a piece. Its tip flies to the piece and stays there until the line is finished.</summary>
public sealed class LuSuperwildTendrilAnimator : LuStateAnimator<LuSuperwildTendrilAnimator.AnimationState>
{
    [FromTemplate] private Line _tendrilLine = null!;
    [FromTemplate] private Material? _blueMat, _greenMat, _purpleMat, _redMat, _yellowMat, _orangeMat, _basicMat;

    /// <summary>The ends of the line, drawn pointing to the right. Each faces the other.</summary>
    [FromTemplate] public SceneObject TendrilStart = null!, TendrilEnd = null!;

    /// <summary>The speed of the tip in squares per second.</summary>
    [FromTemplate] public float TravelSpeed = 10f;

    [FromTemplate] public ZoPlayableAnimationData Travelling, Attached, Arrived;
    [FromTemplate] public ZoAudioClip? TravellingAudio, AttachedAudio, ArrivedAudio;

    private Vector3 _source;
    private Vector3 _dest;
    private ZoLoopHandle? _animateHandle;

    public enum AnimationState { Travelling, Attached, Arrived }

    /// <summary>Starts the flight from one position in the world to another.</summary>
    public void Animate(Vector3 source, Vector3 dest)
    {
        (_source, _dest) = (source, dest);
        TendrilStart.Transform.Position = source;
        TendrilStart.Transform.Right = dest - source;
        TendrilEnd.Transform.Position = source;
        _tendrilLine.Start = _tendrilLine.End = source - _tendrilLine.Transform.Position;
        EndTravel();
        _animateHandle = StartLoop(Travel, "Animation Coroutine", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Plays the arrival, wherever the tip is. The line then returns to its pool.</summary>
    public void FinishAnimating()
    {
        EndTravel();
        StartLoop(Finish, "Finish animation coroutine", immediateFirstStep: true, ZoLoopPhase.Update);
    }

    /// <summary>Gives the line the superwild's colour.</summary>
    public void SetColor(LuTagSet pieceTags)
    {
        _tendrilLine.Material = _basicMat;
        foreach (var (tag, material) in (ReadOnlySpan<(Tag, Material?)>)[
            (Tag.SuperwildBlue, _blueMat), (Tag.SuperwildGreen, _greenMat), (Tag.SuperwildOrange, _orangeMat),
            (Tag.SuperwildPurple, _purpleMat), (Tag.SuperwildRed, _redMat), (Tag.SuperwildYellow, _yellowMat)])
        {
            if (pieceTags.Contains(tag))
                _tendrilLine.Material = material;
        }
    }

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_tendrilLine, "Empty '_tendrilLine' field in inspector", context: this);
        ZoAssert.AssertIsNotNull(TendrilStart, "Empty 'TendrilStart' field in inspector", context: this);
        ZoAssert.AssertIsNotNull(TendrilEnd, "Empty 'TendrilEnd' field in inspector", context: this);
        ZoAssert.AssertIsTrue(TravelSpeed > 0f, "Non-positive travel speed for tendril animator", context: this);
    }

    /// <summary>Also called when the line returns to its pool.</summary>
    protected override void OnSwitchedOff()
    {
        EndTravel();
        Reset();
    }

    private IEnumerator<ZoYieldInstruction?> Travel()
    {
        float timeNeeded = Vector3.Distance(_source, _dest) / TravelSpeed;
        if (timeNeeded > 0f)
        {
            StartState(AnimationState.Travelling, 0f).Forget();
            var lap = Lap.Start();
            for (float elapsed = 0f; elapsed < timeNeeded;)
            {
                elapsed = lap.Now;
                PutTip(Vector3.Lerp(_source, _dest, MathF.Min(elapsed / timeNeeded, 1f)));
                yield return ZoYield.Continue;
            }
            PutTip(_dest);
        }
        StartState(AnimationState.Attached, 0f).Forget();
        EndTravel();
    }

    private IEnumerator<ZoYieldInstruction?> Finish()
    {
        yield return StartState(AnimationState.Arrived, 0f);
        _tendrilLine.Start = _tendrilLine.End = Vector3.Zero;
        ZoPrefabPoolManager.Release(Object);
    }

    private void EndTravel() => ZoLoopHandle.Release(ref _animateHandle);

    private void PutTip(Vector3 tip)
    {
        TendrilEnd.Transform.Position = tip;
        if (tip != _source)
            TendrilEnd.Transform.Right = _source - tip;
        _tendrilLine.End = tip - _tendrilLine.Transform.Position;
    }
}
