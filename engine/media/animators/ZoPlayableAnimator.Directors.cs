using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Creates directors in addition to a playable animator, for tools.</summary>
public partial class ZoPlayableAnimator
{
    /// <summary>Whether a timeline can be played without its director, which is never the case.</summary>
    public static bool CanConvertTimeline(Timeline? timeline) => false;

    public static bool ConvertPlayableDirector(Director director, string name, out ZoPlayableAnimation result)
    {
        result = default;
        return CanConvertTimeline(director.Timeline);
    }

    /// <summary>Converts a timeline's activation clip to a behaviour that plays alone.</summary>
    public static ZoActivationTrackBehaviour ConvertActivationTrackClip(TimelineClip clip, ZoActivationTrack track, HostObject? binding) => new()
    {
        IsStandalone = true,
        GenericBinding = binding,
        PostPlaybackState = track.PostPlaybackState,
        StandaloneClipData = new ZoTimelineClipData(clip),
    };

    public static HostObject? GetTrackBinding(Track track, Director director) => director.GetBound(track);

    public static void DisablePlayableDirector(Director director)
    {
        director.Enabled = false;
        director.Object.Get<Animator>()?.Enabled = false;
    }

    /// <summary>Used by a tool that draws graphs, which doesn't exist here.</summary>
    public void UpdateVisualizerClient() { }
}
