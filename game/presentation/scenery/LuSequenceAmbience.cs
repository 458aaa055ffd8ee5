using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Plays ambient sounds in short sequences, endlessly: a few clips one after another, then a pause.</summary>
public sealed class LuSequenceAmbience : Component
{
    // The first clip of the list is only for authors and never chosen.
    [FromTemplate] public List<Sound> oneShotSounds = [];

    /// <summary>0 or more. Larger values make the rhythm less regular.</summary>
    [FromTemplate] public float timeDistribution;

    /// <summary>Whether the clips fade out, so that the next one may start earlier.</summary>
    [FromTemplate] public bool soundRecordedWithReverb;

    private Voice _audioSource = null!;

    protected override void OnStart()
    {
        _audioSource = Object.Get<Voice>() ?? AddVoice();
        Run(BeginAmbienceSequence());
    }

    private Voice AddVoice()
    {
        var voice = Object.Add<Voice>();
        voice.Group = ZoSoundManager.Instance.SfxMixerGroup;
        return voice;
    }

    private IEnumerator<Wait> BeginAmbienceSequence()
    {
        while (oneShotSounds.Count > 0)
        {
            int length = (int)(Host.Random.NextSingle(2f, 6f) * (2f * timeDistribution + 1f));
            for (int i = 0; i < length; i++)
            {
                _audioSource.Sound = oneShotSounds.Count > 1 ? oneShotSounds[Host.Random.Next(1, oneShotSounds.Count)] : oneShotSounds[0];
                _audioSource.Play();
                float share = soundRecordedWithReverb ? Host.Random.NextSingle(0.55f, 0.65f) : 1f + Host.Random.NextSingle(0f, 0.2f);
                yield return Wait.Seconds(share * _audioSource.Sound.Length + MathF.Sqrt(timeDistribution));
            }
            yield return Wait.Seconds(Host.Random.NextSingle(2f, 4f) * (timeDistribution + 1f));
        }
    }
}
