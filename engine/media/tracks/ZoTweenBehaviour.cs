using System.Numerics;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Moves a transform along a curve between two values. Afterwards it is exactly at the end, or at the start if played backwards.
/// </summary>
public sealed class ZoTweenBehaviour : ZoPlayableBehaviour
{
    public ZoTweenType Type;
    public bool X = true;
    public bool Y = true;
    public bool Z = true;
    public Curve Curve = new();
    public Vector3 Start;
    public Vector3 End;

    private Transform? _trackBinding;
    private bool _inside;

    public Transform? TrackBinding => _trackBinding ?? GenericBinding as Transform;

    public override void OnEnter(IZoPlayable playable, ZoFrameData info) => _inside = true;

    public override void OnExit(IZoPlayable playable, ZoFrameData info, bool exitedForward)
    {
        _inside = false;
        Tween(playable, exitedForward ? playable.GetDuration() : 0.0);
    }

    public override void DoBehaviourPlay(IZoPlayable playable, ZoFrameData info) => Tween(playable, 0.0);

    public override void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight)
    {
        _trackBinding = playerData as Transform;
        if (_trackBinding.IsAlive() && IsPlaying && _inside)
            Tween(playable, playable.GetTime());
    }

    public void Tween(IZoPlayable playable, double time)
    {
        if (TrackBinding is not { } target || !target.IsAlive())
            return;
        double duration = playable.GetDuration();
        float share = Curve.Evaluate(duration > 0.0 ? (float)(time / duration) : 1f);
        var value = Type switch
        {
            ZoTweenType.Position => target.Position,
            ZoTweenType.Rotation => target.Angles,
            ZoTweenType.Scale => target.LocalScale,
            _ => throw new ArgumentOutOfRangeException(nameof(Type), Type, null),
        };
        if (X)
            value.X = Start.X + share * (End.X - Start.X);
        if (Y)
            value.Y = Start.Y + share * (End.Y - Start.Y);
        if (Z)
            value.Z = Start.Z + share * (End.Z - Start.Z);
        if (Type == ZoTweenType.Position)
            target.Position = value;
        else if (Type == ZoTweenType.Rotation)
            target.Angles = value;
        else
            target.LocalScale = value;
    }
}
