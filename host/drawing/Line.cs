using System.Numerics;

namespace Zorlane.Host;

public sealed class Line : Drawable
{
    public Vector3 Start { get; set; } = default!;
    public Vector3 End { get; set; } = default!;
    [FromTemplate] public float StartWidth { get; set; } = default!;
    [FromTemplate] public float EndWidth { get; set; } = default!;
}
