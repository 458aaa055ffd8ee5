using System.Numerics;

namespace Zorlane.Host;

/// <summary>The part of the world that a camera shows in a window of the given size.</summary>
internal readonly record struct View(Vector2 Centre, float Angle, float HalfHeight, int Width, int Height)
{
    /// <summary>In units of the world.</summary>
    public Vector2 Size => new Vector2((float)Width / Math.Max(Height, 1), 1) * (2 * HalfHeight);

    public Matrix3x2 ToPixels => Matrix3x2.CreateTranslation(-Centre) * Matrix3x2.CreateRotation(-Angle)
        * Matrix3x2.CreateScale(Height / (2 * HalfHeight)) * Matrix3x2.CreateTranslation(Width / 2f, Height / 2f);

    public Vector2 ToWorld(Vector2 pixels) => Matrix3x2.Invert(ToPixels, out var back) ? Vector2.Transform(pixels, back) : Centre;
}
