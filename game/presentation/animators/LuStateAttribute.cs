namespace Lumbrel.Presentation;

/// <summary>Gives names that differ from the state of a <see cref="LuStateAnimator{TState}"/> to which it is attached.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LuStateAttribute : Attribute
{
    /// <summary>The name under which the animation is registered.</summary>
    public string? Name { get; init; }

    /// <summary>The field with the animation.</summary>
    public string? Animation { get; init; }

    /// <summary>The field with the sound. By default, the name of the animation's field followed by "Audio".</summary>
    public string? Audio { get; init; }

    /// <summary>The name shown to people.</summary>
    public string? Caption { get; init; }
}
