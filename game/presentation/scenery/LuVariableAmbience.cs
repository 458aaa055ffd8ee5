using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Plays ambient sounds one at a time, with pauses of varying length and never the same sound twice in a row.</summary>
public sealed class LuVariableAmbience : Component
{
    private const float LongSpacing = 4f;

    /// <summary>Whether other code starts the sounds.</summary>
    [FromTemplate] public bool controlAudioSourceExternally;

    [FromTemplate] public bool _randomizePosition;
    [FromTemplate] public float posXMod;
    [FromTemplate] public float posZMod;

    // The first clip of the list is only for authors and never chosen.
    [FromTemplate] public Sound?[] _ambiences = [];

    /// <summary>In seconds. The pauses are one to four times as long.</summary>
    [FromTemplate] public float _loopSpacing;

    private Voice? _audioSource;
    private int whichClip, previousClip;
    private int numAmbPlaying;

    public void AmbienceLoop() => Run(cAmbienceLoop(_ambiences));

    public float TimeBetweenLoops(float loopSpacing) => Host.Random.NextSingle(1f, 4f) * loopSpacing;

    protected override void OnStart()
    {
        numAmbPlaying = 0;
        _audioSource = Object.Get<Voice>();
        if (!controlAudioSourceExternally && _audioSource is not null)
            AmbienceLoop();
    }

    private IEnumerator<Wait> cAmbienceLoop(Sound?[] ambiences)
    {
        if (ambiences.Length == 0)
            yield break;
        if (_loopSpacing > LongSpacing)
            yield return Wait.Seconds(Host.Random.Next(1, 4));
        whichClip = previousClip = 0;
        while (true)
        {
            Choose(ambiences.Length);
            if (whichClip < ambiences.Length && ambiences[whichClip] is { } clip)
                _audioSource?.PlayOver(clip);
            previousClip = whichClip;
            yield return Wait.Seconds(TimeBetweenLoops(_loopSpacing));
        }
    }

    /// <summary>With one or two clips there is no choice.</summary>
    private void Choose(int clips)
    {
        if (clips < 3)
        {
            whichClip = clips - 1;
            return;
        }
        while (whichClip == previousClip)
            whichClip = (int)Host.Random.NextSingle(1f, clips);
    }
}
