using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A beam that grows from one object to another and then follows both.</summary>
public sealed class LUSnakeLaser : Component
{
    private const float Step = 0.05f;

    [FromTemplate] public Transform origin = null!;
    [FromTemplate] public Transform destination = null!;

    /// <summary>The larger the value, the slower the beam grows.</summary>
    [FromTemplate] public float lineDrawSpeed = 6f;

    /// <summary>The beam's width.</summary>
    [FromTemplate] public float scale;

    private Line lineRenderer = null!;
    private float counter;
    private float dist;

    protected override void OnStart()
    {
        lineRenderer = Object.Get<Line>() ?? throw new InvalidOperationException($"{Object.Name} has no {nameof(Line)}.");
        lineRenderer.Start = origin.Position - Transform.Position;
        lineRenderer.StartWidth = lineRenderer.EndWidth = scale;
        dist = Vector3.Distance(origin.Position, destination.Position);
    }

    protected override void OnUpdate()
    {
        if (counter >= dist * 100f)
            return;
        counter += Step / lineDrawSpeed;
        var way = destination.Position - origin.Position;
        float length = dist * MathF.Min(counter, 1f);
        lineRenderer.Start = origin.Position - Transform.Position;
        lineRenderer.End = lineRenderer.Start + (way == Vector3.Zero ? way : Vector3.Normalize(way) * length);
    }
}
