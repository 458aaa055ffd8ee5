/*
 * Gives access to children as plain ZoValue objects, so code such as ZoConfigChecker can walk a
 * dictionary without knowing its element type.
 */
namespace Zorlane.Engine.Config;

/// <summary>A dictionary of any element kind.</summary>
public interface IZoDictionary
{
    IEnumerable<string> Keys { get; }
    ZoValue this[string key] { get; set; }
    bool ContainsKey(string key);
    void HideChildInInspector(string childKey);
    bool ShouldHideChildInInspector(string childKey);
    void InsertDefaultValue(string key, ZoValueSource source);
    void Remove(string key);
    bool IgnoreSyncMetadata { get; set; }
}
