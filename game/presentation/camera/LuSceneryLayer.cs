using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Scales its object, a square of size 1, so that it covers its parent rectangle in a window of any shape.</summary>
public sealed class LuSceneryLayer : ZoEngineBehaviour
{
    /// <summary>Its side as a fraction of the longer side of the covered area.</summary>
    [FromTemplate] private float _share = 1f;

    protected override void DoValidate() => ZoAssert.AssertPositive(_share, context: this);

    protected override void DoAwake() => ZoAssert.AssertIsTrue(Transform.Parent is Rectangle, "A layer of scenery hangs in a rectangle.", context: this);

    protected override void OnLateUpdate()
    {
        if (Transform.Parent is not Rectangle window)
            return;
        Span<Vector3> corners = stackalloc Vector3[4];
        window.GetCorners(corners);
        var extent = corners[2] - corners[0];
        float side = MathF.Max(extent.X, extent.Y) * _share;
        Transform.LocalScale = new Vector3(side, side, 1f);
    }
}
