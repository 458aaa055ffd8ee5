namespace Zorlane.Engine.Config;

/// <summary>How a later copy of a file is combined with the value from earlier copies.</summary>
public enum ZoMergeRule
{
    /// <summary>Replaces scalars and lists; merges dictionaries and ordered sets.</summary>
    Default = 0,
    Replace = 1,
    MergeChildren = 2,
    Max = 3,
    Min = 4,
    Custom = 5,
}
