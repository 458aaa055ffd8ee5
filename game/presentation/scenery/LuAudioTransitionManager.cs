using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Contains a music cue that isn't used yet.</summary>
public sealed class LuAudioTransitionManager : Component
{
    [FromTemplate] public int _whichMusicCue;
}
