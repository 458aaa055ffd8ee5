namespace Zorlane.Engine.Config;

/// <summary>Called for a value of a container. Returning false ends the iteration.</summary>
public delegate bool ZoValueIteratorDelegate(ZoValue value);

/// <summary>
/// Implemented by dictionaries, lists and unions for the values that they contain. Every container is a <see cref="ZoValue"/>.
/// </summary>
public interface IZoValueContainer
{
    IZoValueContainer? Container { get; }
    string Key { get; }
    int Count { get; }
    bool IsUndefined { get; }
    bool SyncEnabled { get; }

    /// <summary>
    /// Called when a child was added, removed (the child is null then) or changed. Containers record the source and pass the call
    /// on up to the root.
    /// </summary>
    void OnChildSourceChanged(ZoValue? child, ZoValueSource source, bool definesParent);

    void SetNeedsValidation();
    bool HasUndefinedChildren();
    bool ChildRequiresUpload(ZoValue child);

    /// <summary>Visits every value below the container, depth first. Returns whether the iteration reached the end.</summary>
    bool IterateValues(ZoValueIteratorDelegate valueDelegate);

    void CustomMerge(ZoValue newValue);
    string GetSummaryString();

    /// <summary>The direct children as they are, including missing ones.</summary>
    IEnumerable<ZoValue?> Children { get; }
}
