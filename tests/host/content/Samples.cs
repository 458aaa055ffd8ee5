using System.Numerics;

namespace Zorlane.Host.Tests;

// Classes that are filled by the tests' content.

public sealed class SampleSound : Asset
{
    [FromTemplate] private readonly List<SamplePart> _parts = [];
    [FromTemplate] private readonly int _most;

    public List<SamplePart> Parts => _parts;
    public int Most => _most;
}

public sealed class SamplePart
{
    [FromTemplate] public SampleSound? Other { get; set; }
    [FromTemplate] public float Volume { get; set; } = 1;
}

public sealed class SampleText
{
    [FromTemplate(Alone = true)] private readonly string _english = "";
    [FromTemplate] private readonly string? _key;

    public override string ToString() => $"{_english}/{_key}";
}

public enum SampleMode { Plain, InReversedForOut }

public abstract class SampleShape
{
    [FromTemplate] public float Size { get; set; }
}

public sealed class SampleRound : SampleShape;

public interface ISample
{
    string Name { get; }
}

/// <summary>Has one field of each kind.</summary>
public class SampleView : Component, ISample
{
    [FromTemplate] private SampleTitle _title = null!;
    [FromTemplate] private SceneObject? _card;
    [FromTemplate] private ISample? _other;
    [FromTemplate] private SampleText? _caption;
    [FromTemplate] private SampleSound? _sound;

    public SampleTitle Title => _title;
    public SceneObject? Card => _card;
    public ISample? Other => _other;
    public SampleText? Caption => _caption;
    public SampleSound? Sound => _sound;

    [FromTemplate] public SampleMode Mode { get; set; }
    [FromTemplate] public Color Tint { get; set; } = new(1, 1, 1);
    [FromTemplate] public Vector2? Size { get; set; }
    [FromTemplate] public Vector3 Start { get; set; }
    [FromTemplate] public CurveKey Key { get; set; }
    [FromTemplate] public int[] Counts { get; set; } = [];
    [FromTemplate] public List<SampleTitle> Titles { get; set; } = [];
    [FromTemplate] public SampleShape? Shape { get; set; }

    /// <summary>Not available to content.</summary>
    public int Played { get; set; }
}

public sealed class SampleTitle : Component
{
    [FromTemplate] public string Text { get; set; } = "";
}
