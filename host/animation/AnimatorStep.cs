namespace Zorlane.Host;

/// <summary>One state of a state machine. It is entered by name, or when the parameter <see cref="When"/> becomes <see cref="Is"/>.</summary>
public sealed record AnimatorStep
{
    [FromTemplate] public string Name { get; set; } = "";

    /// <summary>The clip that the state shows. Null shows the rest pose.</summary>
    [FromTemplate] public Clip? Clip { get; set; }

    [FromTemplate] public string? When { get; set; }

    [FromTemplate] public bool Is { get; set; }
}
