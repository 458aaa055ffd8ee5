using System.Numerics;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Adds small random changes to a transform's position and size in each frame. The changes accumulate.</summary>
public sealed class ZoJitterBehaviour : ZoPlayableBehaviour
{
    [FromTemplate] public float JitterScale = 5f;
    [FromTemplate] public float JitterX = 5f;
    [FromTemplate] public float JitterY = 5f;

    /// <summary>Restores the object afterwards.</summary>
    [FromTemplate] public bool RevertWhenFinished;

    private Vector2 _startingPos;
    private Vector3 _startingScale;

    public override void OnEnter(IZoPlayable playable, ZoFrameData info)
    {
        if (!RevertWhenFinished || GenericBinding is not Transform target)
            return;
        _startingPos = new Vector2(target.Position.X, target.Position.Y);
        _startingScale = target.LocalScale;
    }

    public override void OnExit(IZoPlayable playable, ZoFrameData info, bool exitedForward)
    {
        if (!RevertWhenFinished || GenericBinding is not Transform target || !target.IsAlive())
            return;
        target.Position = new Vector3(_startingPos, 0f);
        target.LocalScale = _startingScale;
    }

    public override void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight)
    {
        if (!IsPlaying || playerData is not Transform target || !target.IsAlive())
            return;
        var position = target.Position;
        if (!JitterX.IsNear(0f))
            position.X += GetRandomJitter(JitterX) * weight;
        if (!JitterY.IsNear(0f))
            position.Y += GetRandomJitter(JitterY) * weight;
        target.Position = position;
        if (!JitterScale.IsNear(0f))
            target.LocalScale += new Vector3(GetRandomJitter(JitterScale) * weight);
    }

    public float GetRandomJitter(float value) => GameHost.Current.Random.NextSingle(-value, value);
}
