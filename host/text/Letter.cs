using System.Numerics;

namespace Zorlane.Host;

/// <summary>A character with its position.</summary>
internal struct Letter
{
    public Font Font;

    /// <summary>Replaces the text's own colour.</summary>
    public Color? Color;

    public int Character;
    public int Line;

    /// <summary>The pen's position before and after it, in one endless line.</summary>
    public float Start;
    public float End;

    /// <summary>How far the letter moves sideways from the endless line to its own line.</summary>
    public float Shift;

    public Vector2 Low;
    public Vector2 High;
    public Vector2 UpperLeft;
    public Vector2 LowerRight;

    /// <summary>The distances by which its lower and its upper edge are moved to the right.</summary>
    public Vector2 Slant;
}
