using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Plays a sound when its object appears.</summary>
public sealed class LuPlayAudioOnInstantiate : Component
{
    [FromTemplate] private ZoAudioClip? _zoClip;

    /// <summary>Whether the music ends first.</summary>
    [FromTemplate] private bool _stopActiveAudio;

    protected override void OnStart()
    {
        if (_zoClip is null)
            return;
        if (_stopActiveAudio)
            ZoSoundManager.Instance.ImmediatelyStopMusic();
        _zoClip.Play();
    }
}
