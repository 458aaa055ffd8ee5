using System.Numerics;
using System.Text.Json.Serialization;

namespace Lumbrel.Content.Sounds;

/// <summary>One event in a sound, played once or several times.</summary>
[JsonPolymorphic(TypeDiscriminatorPropertyName = "do")]
[JsonDerivedType(typeof(Strike), "strike")]
[JsonDerivedType(typeof(Rustle), "rustle")]
[JsonDerivedType(typeof(Tone), "tone")]
internal abstract record Layer
{
    /// <summary>The time after the sound's start in seconds.</summary>
    public double At { get; init; }

    /// <summary>The level relative to the other layers in decibels.</summary>
    public double Level { get; init; }

    /// <summary>
    /// The pitch as a step of the scale (0 is F5), or in hertz for sounds without a clear pitch. Without either, the score's note
    /// is used.
    /// </summary>
    public int? Step { get; init; }
    public double? Hz { get; init; }

    /// <summary>A factor for the pitch; 2 is an octave up.</summary>
    public double Ratio { get; init; } = 1;

    public Repeat Repeat { get; init; } = new();

    /// <summary>The name of its material in the palette, if it has one.</summary>
    internal virtual string? Material => null;

    /// <summary>Plays the layer with all its repeats.</summary>
    /// <param name="note">The score's note in hertz, or 0 in an effect.</param>
    /// <param name="force">The force from 0 to 1.</param>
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

    /// <param name="hz">0 if there is no given pitch.</param>
    protected abstract void PlayOnce(Wave into, int start, double hz, double force, Vector2 gain, Palette palette, Dice dice);
}

/// <summary>Plays a layer several times.</summary>
/// <param name="Every">The seconds between two repeats. Each gap is the previous one times Faster.</param>
/// <param name="Climb">The steps of the scale from one repeat to the next.</param>
/// <param name="Louder">The change in decibels from one repeat to the next.</param>
/// <param name="Scatter">The random variation of time and level, from 0 to 1. The repeats are then also spread between left and right,
/// as far as Wide allows.</param>
internal sealed record Repeat(
    int Times = 1, double Every = 0, double Faster = 1, int Climb = 0, double Louder = 0, double Scatter = 0, double Wide = 0.5);
