using Zorlane.Host;

namespace Zorlane.Engine.Media;

public static class ZoAudioClipExtensions
{
    /// <summary>Plays a sound that content may have left out.</summary>
    public static void Play(this ZoAudioClip? sound, float delay = 0f)
    {
        if (sound.IsAlive())
            ZoSoundManager.Instance.PlayClip(sound, delay, null);
    }
}
