using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>What a piece is made of: how it feels when it is hit, and what flies when it breaks.</summary>
public sealed partial class LuGemPieceView
{
    /// <summary>One of the board's materials; null: nothing flies.</summary>
    [FromTemplate] public SceneObject? Material;

    [FromTemplate] public Color MaterialColor = Color.White;

    /// <summary>Columns and rows that the picture covers, from the piece's own square to the right and down.</summary>
    [FromTemplate] public Vector2 Squares = Vector2.One;

    /// <summary>The group's speed after a hit, in squares a second. Sideways it goes to either side.</summary>
    [FromTemplate] public Vector2 Jolt;

    /// <summary>Throws what the material has for a moment, "Hit" or "End", from each square that the piece covers.</summary>
    public void Throw(string moment)
    {
        if (Object.GetAbove<LuGemGroupView>() is not { } group)
            return;
        if (moment == "Hit" && Jolt != Vector2.Zero)
            group.ApplyForce(Host.Random.Next(2) == 0 ? Jolt : Jolt with { X = -Jolt.X }, LuGemGroupView.ForceCategory.Direct);
        if (Material is null || Object.GetAbove<LuBoardView>() is not { } board)
            return;

        // The group stands on its square even while a push swings its pieces.
        var corner = group.Transform.Position;
        for (int x = 0; x < Squares.X; x++)
        {
            for (int y = 0; y < Squares.Y; y++)
                board.Throw(Material, moment, corner + new Vector3(x, -y, 0f), MaterialColor);
        }
    }
}
