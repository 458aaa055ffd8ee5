using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Keeps a tapping hand in the window. If the right edge would cut it off, the hand taps the other half of its target from the left.
/// The object stands in the middle of the target.
/// </summary>
public sealed class LuHandSide : Component
{
    /// <summary>The space that the hand needs beside the tapped point, with the way of its taps.</summary>
    private const float HandsWidth = 0.92f;

    /// <summary>The tapped point, a child.</summary>
    [FromTemplate] private Transform _tip = null!;

    protected override void OnLateUpdate()
    {
        if (Transform.Root is not Rectangle canvas)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        canvas.GetCorners(corners);
        float middle = Transform.Position.X;
        float reach = MathF.Abs(Transform.ToWorld((_tip.LocalPosition.X + HandsWidth) * Vector3.UnitX).X - middle);
        Transform.LocalScale = new Vector3(middle + reach > corners[2].X ? -1f : 1f, 1f, 1f);
    }
}
