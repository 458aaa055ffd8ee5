using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The material of a piece, which determines how it reacts to a hit and which particles fly when it breaks.</summary>
public sealed partial class LuGemPieceView
{
    /// <summary>One of the board's materials. Null for no particles.</summary>
    [FromTemplate] public SceneObject? Material;

    [FromTemplate] public Color MaterialColor = Color.White;

    /// <summary>The number of columns and rows that the picture covers, from the piece's own square to the right and down.</summary>
    [FromTemplate] public Vector2 Squares = Vector2.One;

    /// <summary>The group's speed after a hit, in squares per second. The horizontal direction is random.</summary>
    [FromTemplate] public Vector2 Jolt;

    /// <summary>Emits the material's particles for a moment, such as "Hit" or "End", from each square that the piece covers.</summary>
    public void Throw(string moment)
    {
        if (Object.GetAbove<LuGemGroupView>() is not { } group)
            return;
        if (moment == "Hit" && Jolt != Vector2.Zero)
            group.ApplyForce(Host.Random.Next(2) == 0 ? Jolt : Jolt with { X = -Jolt.X }, LuGemGroupView.ForceCategory.Direct);
        if (Material is null || Object.GetAbove<LuBoardView>() is not { } board)
            return;

        // The group stays on its square even while a push moves its pieces.
        var corner = group.Transform.Position;
        for (int x = 0; x < Squares.X; x++)
        {
            for (int y = 0; y < Squares.Y; y++)
                board.Throw(Material, moment, corner + new Vector3(x, -y, 0f), MaterialColor);
        }
    }
}
