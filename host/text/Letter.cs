using System.Numerics;

namespace Zorlane.Host;

/// <summary>A character and its place in a text.</summary>
internal struct Letter
{
    public Font Font;

    /// <summary>Replaces the text's colour unless null.</summary>
    public Color? Color;

    public int Character;
    public int Line;

    /// <summary>The pen's position before and after the letter, with the whole text in one line.</summary>
    public float Start;
    public float End;

    /// <summary>How far the letter moves sideways when the text is broken into lines.</summary>
    public float Shift;

    public Vector2 Low;
    public Vector2 High;
    public Vector2 UpperLeft;
    public Vector2 LowerRight;

    /// <summary>How far the lower and the upper edge are shifted to the right for italics.</summary>
    public Vector2 Slant;
}
