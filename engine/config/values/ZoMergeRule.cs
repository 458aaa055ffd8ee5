namespace Zorlane.Engine.Config;

/// <summary>How a later copy of a file combines with the value that earlier copies left.</summary>
public enum ZoMergeRule
{
    /// <summary>Scalars and lists are replaced, dictionaries and ordered sets merged.</summary>
    Default = 0,
    Replace = 1,
    MergeChildren = 2,
    Max = 3,
    Min = 4,
    Custom = 5,
}
