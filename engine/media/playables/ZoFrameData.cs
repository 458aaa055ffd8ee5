/*
 * Builds the read-only frame record that a behaviour's callbacks receive. Values come from the
 * host's FrameInfo or, without a timeline, from fixed defaults. Both routes run through the long
 * constructor, which numbers the record from a static counter; the FrameInfo route then replaces
 * that number with the host's.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Information about the current frame for a behaviour.</summary>
public readonly struct ZoFrameData
{
    private static ulong _frameId;
    private static int _frameIdUpdateFrame;

    public readonly ulong frameId;
    /// <summary>
    /// Stays 0 in a record built without a timeline, where the real step reaches the behaviour as a
    /// separate argument.
    /// </summary>
    public readonly float deltaTime;
    public readonly float weight;
    public readonly float effectiveWeight;
    public readonly float effectiveSpeed;
    public readonly EvaluationType evaluationType;
    public readonly bool seekOccurred;
    public readonly bool timeLooped;
    public readonly bool timeHeld;

    public ZoFrameData(float deltaTime, float weight, float effectiveWeight, float effectiveSpeed, EvaluationType evaluationType, bool seekOccurred, bool timeLooped, bool timeHeld)
    {
        this.deltaTime = deltaTime;
        this.weight = weight;
        this.effectiveWeight = effectiveWeight;
        this.effectiveSpeed = effectiveSpeed;
        this.evaluationType = evaluationType;
        this.seekOccurred = seekOccurred;
        this.timeLooped = timeLooped;
        this.timeHeld = timeHeld;

        // All records of one frame have the same id.
        int frame = GameHost.Current.Clock.Frame;
        // The id counts frames that built a record, not clock frames: from the start, records
        // built in frames 5, 5 and 9 get the ids 1, 1 and 2.
        if (frame != _frameIdUpdateFrame)
        {
            _frameIdUpdateFrame = frame;
            _frameId++;
        }
        frameId = _frameId;
    }

    public ZoFrameData(FrameInfo info)
        : this(info.DeltaTime, info.Weight, info.EffectiveWeight, info.EffectiveSpeed, info.IsPlayback ? EvaluationType.Playback : EvaluationType.Evaluate, info.Seeked, info.Looped, info.Held) =>
        frameId = info.FrameId;

    /// <summary>Creates a record for a behaviour without a timeline.</summary>
    public ZoFrameData(bool isTemporary)
        : this(0f, 1f, 1f, 1f, EvaluationType.Playback, seekOccurred: false, timeLooped: false, timeHeld: false)
    {
    }

    public enum EvaluationType { Evaluate, Playback }
}
