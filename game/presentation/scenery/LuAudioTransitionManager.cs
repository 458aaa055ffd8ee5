using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Names a music cue; nothing changes to it yet.</summary>
public sealed class LuAudioTransitionManager : Component
{
    [FromTemplate] public int _whichMusicCue;
}
