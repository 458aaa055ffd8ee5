using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>Creates file objects by class, and values by the kind of a JSON node.</summary>
public static class ZoConfigUtils
{
    /// <summary>
    /// Creates a file object for a path without loading it. Every class except the singletons needs a constructor (file name,
    /// folder).
    /// </summary>
    public static ZoConfigFile? CreateInstanceFromType(Type type, ZoHostFilePath path)
    {
        ZoAssert.IsNotNull(type);
        return (typeof(IZoSingletonClientConfigFile).IsAssignableFrom(type)
            ? ZoValue.CreateInstanceFromType(type)
            : Activator.CreateInstance(type, path.FileName, path.RelativeFolders)) as ZoConfigFile;
    }

    public static ZoConfigFile? CreateInstanceFromType(Type type, string? path)
    {
        ZoAssert.IsNotNull(type);
        if (path is null || typeof(IZoSingletonClientConfigFile).IsAssignableFrom(type))
            return ZoValue.CreateInstanceFromType(type) as ZoConfigFile;

        string? folder = Path.GetDirectoryName(path);
        return Activator.CreateInstance(
            type,
            Path.GetFileNameWithoutExtension(path),
            string.IsNullOrEmpty(folder) ? "" : ZoFileUtils.ConformEditorPathsToRelative(folder)) as ZoConfigFile;
    }

    /// <summary>Creates a value that fits a node, for children whose kind isn't fixed by a schema.</summary>
    public static ZoValue GenericValueFactory(ZoJsonNode? node, string key, ZoValueSource source)
    {
        ZoAssert.IsNotNull(key);
        ZoAssert.IsNotNull(node, "Null node for key={0}", key);
        ZoValue value = node switch
        {
            ZoJsonNumber number => new ZoDouble(number.Value),
            ZoJsonString text => new ZoString(text.Value),
            ZoJsonBool flag => new ZoBool(flag.Value),
            ZoJsonArray => new ZoList(),
            ZoJsonObject => new ZoDictionary(),
            _ => throw new ZoValidationException("A value that no schema knows must not be null: key=" + key),
        };
        value.Decode(node, source);
        value.SetKey(key);
        return value;
    }

    /// <summary>Lets a container decide itself how to merge a node into its content.</summary>
    public static void RunContainerCustomMerge(ZoValue container, ZoJsonNode? node, ZoValueSource source)
    {
        var fresh = ZoValue.CreateInstanceFromType(container.GetType())
            ?? throw new InvalidOperationException("Could not create default instance of type=" + container.GetType().Name);
        fresh.MergeRule = ZoMergeRule.Replace;
        fresh.Decode(node, source);
        container.AsContainer.CustomMerge(fresh);
    }

    /// <summary>Whether a file name from content stays inside its folder.</summary>
    public static bool IsFileName(string? name) =>
        !string.IsNullOrEmpty(name) && name.AsSpan().IndexOfAny("/\\\0") < 0 && !name.Contains("..", StringComparison.Ordinal);

    public static string CheckFileName(string? name) =>
        IsFileName(name) ? name! : throw new ZoValidationException("Not a file name: \"" + name + "\", expected one without folders");
}
