using Zorlane.Host;

namespace Zorlane.Engine.Media;

public static class ZoAudioClipExtensions
{
    /// <summary>Plays a sound, or does nothing if content doesn't set one.</summary>
    public static void Play(this ZoAudioClip? sound, float delay = 0f)
    {
        if (sound.IsAlive())
            ZoSoundManager.Instance.PlayClip(sound, delay, null);
    }
}
