using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Passes a push on from gem to gem.</summary>
public partial class LuBoardView
{
    private const float Reach = LuMatchController.PhysicsMaxGemOffset;

    /// <summary>Each of three neighbours gets a third of the remaining force.</summary>
    private const float PassedOn = LuMatchController.PhysicsCollisionDamping / 3f;

    protected override void OnFixedStep() => PassPushesOn();

    /// <summary>Pushes the groups on one diagonal; the first diagonal is the upper left corner.</summary>
    public void PushDiagonal(int diagonal, Vector2 push)
    {
        for (int x = 0; x <= diagonal; x++)
            Push(x, diagonal - x, push);
    }

    internal void PassPushesOn()
    {
        for (int x = 0; x < _pieces.Count; x++)
        {
            for (int y = 0; y < _pieces[x].Count; y++)
            {
                if (GetViewForPosition(x, y, 0) is { BurstPhysics: { IsAsleep: false } body } view)
                    PassPushOn(view, body, x, y);
            }
        }
    }

    private void PassPushOn(LuGemGroupView view, Body body, int x, int y)
    {
        var place = view.Transform.ToLocal(body.Transform.Position);
        if (MathF.Abs(place.X) <= Reach && MathF.Abs(place.Y) <= Reach)
            return;

        // The gem pushes towards the side of its current offset, whatever its current direction of movement. Rows count
        // downwards.
        var (right, up) = (place.X > 0f ? 1 : -1, place.Y > 0f ? 1 : -1);
        var momentum = body.Velocity * body.Mass;
        var push = new Vector2(right * MathF.Abs(momentum.X), up * MathF.Abs(momentum.Y)) * PassedOn;
        Push(x + right, y, push);
        Push(x, y - up, push);
        Push(x + right, y - up, push);

        view.ApplyForce(-momentum, LuGemGroupView.ForceCategory.GemToGem);
        var held = view.Transform.ToWorld(new Vector3(Math.Clamp(place.X, -Reach, Reach), Math.Clamp(place.Y, -Reach, Reach), place.Z));
        body.Position = new Vector2(held.X, held.Y);
    }

    private void Push(int x, int y, Vector2 push)
    {
        if (x >= 0 && x < Dimensions.X && y >= 0 && y < Dimensions.Y)
            GetViewForPosition(x, y, 0)?.ApplyForce(push, LuGemGroupView.ForceCategory.GemToGem);
    }
}
