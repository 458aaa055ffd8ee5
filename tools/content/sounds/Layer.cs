using System.Numerics;
using System.Text.Json.Serialization;

namespace Lumbrel.Content.Sounds;

/// <summary>One thing that happens in a sound, once or several times.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "do")]
[JsonDerivedType(typeof(Strike), "strike")]
[JsonDerivedType(typeof(Rustle), "rustle")]
[JsonDerivedType(typeof(Tone), "tone")]
internal abstract record Layer
{
    /// <summary>Seconds after the sound's start.</summary>
    public double At { get; init; }

    /// <summary>Decibels relative to the other layers.</summary>
    public double Level { get; init; }

    /// <summary>The pitch as a step of the scale (0 is F5), or in hertz for sounds without a clear pitch. Without either, the score's note is played.</summary>
    public int? Step { get; init; }
    public double? Hz { get; init; }

    /// <summary>Factor on the pitch: 2 is an octave up.</summary>
    public double Ratio { get; init; } = 1;

    public Repeat Repeat { get; init; } = new();

    /// <summary>Name of the palette's material; null for tones.</summary>
    internal virtual string? Material => null;

    /// <summary>Adds the layer with all its repeats to a sound.</summary>
    /// <param name="note">The score's note in hertz; 0 in an effect.</param>
    /// <param name="force">From 0 to 1: how hard.</param>
    public void Play(Wave into, Palette palette, double note, double force, Dice dice)
    {
        double at = At, every = Repeat.Every;
        for (int i = 0; i < Repeat.Times; i++)
        {
            double stray = dice.Stray(Repeat.Scatter), place = Repeat.Scatter > 0 ? dice.Stray(Repeat.Wide) : 0;
            double hz = Ratio * (Step is { } step ? Scale.StepToHz(step + i * Repeat.Climb) : Hz ?? note);
            var gain = Wave.Pan(Wave.FromDb(Level + i * Repeat.Louder + 6 * stray), place);
            PlayOnce(into, (int)(Math.Max(0, at + stray * every) * Wave.Rate), hz, force, gain, palette, dice);
            at += every;
            every *= Repeat.Faster;
        }
    }

    /// <param name="hz">0 when neither recipe nor score gives a pitch.</param>
    protected abstract void PlayOnce(Wave into, int start, double hz, double force, Vector2 gain, Palette palette, Dice dice);
}

/// <summary>Plays a layer several times.</summary>
/// <param name="Every">Seconds between two; each gap is Faster times the one before.</param>
/// <param name="Climb">Steps of the scale from one to the next.</param>
/// <param name="Louder">Decibels from one to the next.</param>
/// <param name="Scatter">How much time and level vary, 0 to 1. The strokes are then also spread between the ears, as far as Wide says.</param>
internal sealed record Repeat(
    int Times = 1, double Every = 0, double Faster = 1, int Climb = 0, double Louder = 0, double Scatter = 0, double Wide = 0.5);
