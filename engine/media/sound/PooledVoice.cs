using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A voice of the sound manager's pool, with how often it was given away.</summary>
internal sealed class PooledVoice(Voice source)
{
    public readonly Voice Source = source;

    private int _uses;

    /// <summary>Gives the voice to a new sound. What others remember of it counts as over from now on.</summary>
    public VoiceUse Take() => new(this, ++_uses);

    /// <summary>One sound that a voice was given to.</summary>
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
