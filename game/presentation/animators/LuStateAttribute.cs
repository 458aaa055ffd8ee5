namespace Lumbrel.Presentation;

/// <summary>Says what is called otherwise than the state of a <see cref="LuStateAnimator{TState}"/> that it stands on.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class LuStateAttribute : Attribute
{
    /// <summary>What the animation is registered as.</summary>
    public string? Name { get; init; }

    /// <summary>The field with the animation.</summary>
    public string? Animation { get; init; }

    /// <summary>The field with the sound; else that of the animation with "Audio" behind it.</summary>
    public string? Audio { get; init; }

    /// <summary>What people call it.</summary>
    public string? Caption { get; init; }
}
