namespace Zorlane.Engine.Config;

/// <summary>A union of any alternatives.</summary>
public interface IZoUnion
{
    ZoValue? UnionValue { get; }
    ZoStringSet ValueTypeId { get; }
    Type[] PossibleTypes { get; set; }
}
