/*
 * Looks up dictionary values, either with a fallback or with an exception that names the missing
 * key.
 */
using System.Diagnostics.CodeAnalysis;

namespace Zorlane.Engine.Core;

public static class ZoDictionaryExtensions
{
    /// <summary>
    /// The default also covers a null dictionary. A key stored with a null value returns that null,
    /// not the default.
    /// </summary>
    [return: NotNullIfNotNull(nameof(defaultValue))]
    public static TValue? GetValue<TKey, TValue>(this Dictionary<TKey, TValue>? dictionary, TKey key, TValue? defaultValue) where TKey : notnull =>
        dictionary is not null && dictionary.TryGetValue(key, out var value) ? value! : defaultValue;

    public static TValue GetValue<TKey, TValue>(this Dictionary<TKey, TValue> dictionary, TKey key) where TKey : notnull
    {
        // This only reports. A null dictionary still throws on the next line.
        ZoAssert.AssertIsNotNull(dictionary, "Null dictionary for lookup of key={0}", key);
        return dictionary.TryGetValue(key, out var value) ? value : throw new KeyNotFoundException("Missing value for key=" + key);
    }
}
