using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A voice of the sound manager's pool, with the number of sounds it was used for.</summary>
internal sealed class PooledVoice(Voice source)
{
    public readonly Voice Source = source;

    private int _uses;

    /// <summary>Assigns the voice to a new sound. Earlier uses of it count as finished from now on.</summary>
    public VoiceUse Take() => new(this, ++_uses);

    /// <summary>One use of a voice for a sound.</summary>
    public readonly struct VoiceUse(PooledVoice voice, int number)
    {
        public Voice Source => voice.Source;

        public bool IsPlaying => voice._uses == number && voice.Source.IsPlaying;

        public float Position => voice.Source.Position;

        public void Stop()
        {
            if (IsPlaying)
                voice.Source.Stop();
        }
    }
}
