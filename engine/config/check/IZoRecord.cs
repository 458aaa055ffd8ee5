namespace Zorlane.Engine.Config;

/// <summary>A dictionary whose class declares values as fields.</summary>
internal interface IZoRecord
{
    /// <summary>Empty for a plain table, which accepts any key.</summary>
    IReadOnlyCollection<string> FieldNames { get; }
}
