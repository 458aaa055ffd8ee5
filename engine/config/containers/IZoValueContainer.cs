namespace Zorlane.Engine.Config;

/// <summary>Called for a value of a container; false ends the walk.</summary>
public delegate bool ZoValueIteratorDelegate(ZoValue value);

/// <summary>What dictionaries, lists and unions answer to the values that they hold. Every container is a <see cref="ZoValue"/>.</summary>
public interface IZoValueContainer
{
    IZoValueContainer? Container { get; }
    string Key { get; }
    int Count { get; }
    bool IsUndefined { get; }
    bool SyncEnabled { get; }

    /// <summary>A child was added, removed (then it is none) or changed; containers learn the source and pass it on up to the root.</summary>
    void OnChildSourceChanged(ZoValue? child, ZoValueSource source, bool definesParent);

    void SetNeedsValidation();
    bool HasUndefinedChildren();
    bool ChildRequiresUpload(ZoValue child);

    /// <summary>Visits every value below the container, depth first; answers whether the walk reached the end.</summary>
    bool IterateValues(ZoValueIteratorDelegate valueDelegate);

    void CustomMerge(ZoValue newValue);
    string GetSummaryString();

    /// <summary>The direct children as they stand, missing ones included.</summary>
    IEnumerable<ZoValue?> Children { get; }
}
