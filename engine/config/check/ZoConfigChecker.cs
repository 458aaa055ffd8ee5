/*
 * Walks the configuration files from reference to reference, starting with those that the
 * configuration classes name themselves. Each file is parsed, decoded with its class and
 * validated; then its values are walked side by side with the JSON nodes, which supply the line
 * numbers. References and languages met on the way put more files into the queue. Once it is
 * empty, files that nothing led to can be reported. The current file's path and text are shared
 * state, so files must be checked one after another.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>
/// Checks the shipped configuration and reports every error in it. The game itself ignores errors, so there a typo would only
/// result in a default value.
/// </summary>
public sealed class ZoConfigChecker
{
    private readonly List<ContentFault> _faults = [];
    /// <summary>
    /// Maps a file's path to the class that decodes it, and doubles as the record of files already
    /// found. The first class registered for a path stays.
    /// </summary>
    private readonly Dictionary<string, Type> _classes = new(StringComparer.Ordinal);
    private readonly Queue<string> _waiting = [];

    private string _file = "";
    /// <summary>
    /// Node offsets count from the start of this text, so it must belong to the same file as the
    /// nodes being walked.
    /// </summary>
    private string _text = "";

    /// <summary>Whether all files could be read, so that all references are known.</summary>
    private bool _hasReadAll = true;

    /// <summary>
    /// Asked only about values in which DescribeFault finds nothing, so the two never both report
    /// the same value.
    /// </summary>
    private readonly Func<ZoValue, string?>? _judge;

    private ZoConfigChecker(Func<ZoValue, string?>? judge) => _judge = judge;

    /// <summary>
    /// Checks every configuration file in the running host's package with its own class. This is the class of the same name or
    /// the one under which other files refer to the file.
    /// </summary>
    /// <param name="judge">Returns the error of a value that is valid in itself, for rules that configuration doesn't know.</param>
    public static List<ContentFault> CheckPackage(Func<ZoValue, string?>? judge = null)
    {
        ZoAssetDatabase.UnloadAllAssets();
        var checker = new ZoConfigChecker(judge);
        checker.FindNamedFiles();
        // Check can enqueue further paths. The loop still ends, because AddFile queues a path only
        // once, even if files refer to each other in a circle.
        while (checker._waiting.TryDequeue(out string? path))
            checker.Check(path);
        // An unreadable file may hold the only reference to another one, which would then be
        // reported as forgotten by mistake.
        if (checker._hasReadAll)
            checker.FindForgottenFiles();
        ZoAssetDatabase.UnloadAllAssets();
        return checker._faults;
    }

    /// <summary>Checks a single file of the package, which no other one needs to refer to.</summary>
    public static List<ContentFault> CheckFile(string path, Type type)
    {
        var checker = new ZoConfigChecker(judge: null);
        // Check looks the class up by path, so it must be registered first. References can still
        // fill the queue, but nothing here empties it, so only this one file is checked.
        checker._classes.Add(path, type);
        checker.Check(path);
        return checker._faults;
    }

    private void FindNamedFiles()
    {
        foreach (var type in ZoReflectionUtils.FindDerivedTypes(typeof(ZoClientConfigFile)))
        {
            // Only a class that can be created without arguments can be asked for its paths.
            if (type.IsAbstract || type.ContainsGenericParameters || type.GetConstructor([]) is null)
                continue;
            // This instance only supplies the paths; Check creates another one for the content.
            var file = (ZoClientConfigFile)ZoValue.CreateInstanceFromType(type)!;
            AddFile(file.AppBundlePath, type);
            if (!file.BuildArtifactsPath.IsUnset())
                AddFile(file.BuildArtifactsPath, type);
        }
    }

    private void AddFile(ZoHostFilePath path, Type type)
    {
        // A file that doesn't exist is passed over without a fault. TryAdd comes last, so only
        // existing files enter the map.
        if (ZoFileUtils.FileExists(path) && _classes.TryAdd(path.GetPath(), type))
            _waiting.Enqueue(path.GetPath());
    }

    private void FindForgottenFiles()
    {
        string package = GameHost.Current.Files.Package;
        // Sorting makes the order of the faults independent of the order in which the file system
        // lists files.
        foreach (string file in Directory.EnumerateFiles(package, "*" + ZoJsonFile.FileExtension, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            // The path must have the same form as the keys of _classes, relative to the package,
            // or the lookup would miss known files.
            string path = ZoFileUtils.UnixPath(Path.GetRelativePath(package, file));
            if (!_classes.ContainsKey(path))
                _faults.Add(new ContentFault(path, 1, "", "no other file refers to this one, so the game never reads it"));
        }
    }

    private void Check(string path)
    {
        _file = path;
        _text = GameHost.Current.Files.ReadText(path);
        int replaced = _text.IndexOf('\uFFFD');
        if (replaced >= 0)
        {
            Refuse(_text.AsSpan(0, replaced).Count('\n') + 1, "has characters that aren't stored as UTF-8");
            return;
        }
        ZoJsonNode? node;
        try
        {
            node = ZoJsonNode.Parse(_text);
        }
        catch (ZoJsonException e)
        {
            Refuse(e.Line, e.Message);
            return;
        }

        // For "a/b.json" the folder is "a" and the name "b"; a file at the top level gets an empty
        // folder.
        var place = new ZoHostFilePath(
            ZoHostFolderTypes.StreamingAssets, ZoFileUtils.UnixPath(Path.GetDirectoryName(path) ?? ""), Path.GetFileNameWithoutExtension(path), ZoJsonFile.FileExtension);
        var file = ZoConfigUtils.CreateInstanceFromType(_classes[path], place)!;
        // A null parse result is decoded as an empty object, so the defaults are still checked.
        // Decoding and validation come before the walk, which reads the errors they leave in the
        // values.
        file.Decode(node ?? new ZoJsonObject(), ZoValueSource.AppBundle);
        file.Validate(ZoValidationMode.Silent, force: true);
        Check(file, node, node, "");

        // Text files are found through the list of languages rather than through references, so
        // they are queued here; otherwise they would count as forgotten.
        if (file is ZoLocalizationConfig localization)
        {
            foreach (var language in localization.Languages)
            {
                var texts = ZoDisplayTextConfig.InstanceForLanguageId(language.LanguageId.Value ?? "");
                AddFile(texts.AppBundlePath, typeof(ZoDisplayTextConfig));
                AddFile(texts.BuildArtifactsPath, typeof(ZoDisplayTextConfig));
            }
        }
    }

    private void Refuse(int line, string message)
    {
        _faults.Add(new ContentFault(_file, line, "", message));
        // A refused file is never walked, so the files it refers to stay unknown.
        _hasReadAll = false;
    }

    /// <param name="node">The value's node in the file, or null.</param>
    /// <param name="nearest">The node itself or its nearest parent, for the line number.</param>
    private void Check(ZoValue value, ZoJsonNode? node, ZoJsonNode? nearest, string place)
    {
        if ((DescribeFault(value, node) ?? _judge?.Invoke(value)) is { } fault)
            _faults.Add(new ContentFault(_file, ZoJsonReader.LineAt(_text, nearest?.Offset ?? 0), place, fault));
        if (value is IZoClientAsset reference and IZoClientConfigFilePointer)
            FollowReference(value, reference.AssetType, nearest, place);

        switch (value)
        {
            case IZoUnion union:
                Check(union.ValueTypeId, Member(node, ZoUnion.TypeJsonKey), nearest, place);
                // The content keeps the union's own place, so the names of the wrapping members
                // don't appear in it.
                if (union.UnionValue is { } content)
                    CheckChild(content, Member(node, ZoUnion.ValueJsonKey), node ?? nearest, place);
                break;
            // Without a node the walk goes on, so values that the file leaves out are checked too.
            // A node of another kind, such as an array, ends the descent. Places are joined with
            // dots: key "b" within "a" gives "a.b".
            case IZoDictionary dictionary when node is ZoJsonObject or null:
                CheckMembers(dictionary, node as ZoJsonObject, place);
                foreach (string key in dictionary.Keys)
                    CheckChild(dictionary[key], Member(node, key), node ?? nearest, place.Length == 0 ? key : place + "." + key);
                break;
            case IZoList when node is ZoJsonArray elements:
                int i = 0;
                foreach (var child in value.AsContainer.Children)
                {
                    // Children beyond the file's elements are skipped. The index also advances for
                    // a null child, or later children would be paired with the wrong elements.
                    if (child is not null && i < elements.Count)
                        CheckChild(child, elements[i], node, place + "[" + i.ToString(CultureInfo.InvariantCulture) + "]");
                    i++;
                }
                break;
        }
    }

    private void CheckChild(ZoValue child, ZoJsonNode? node, ZoJsonNode? around, string place) =>
        Check(child, node, node is null or ZoJsonNull ? around : node, place);

    /// <summary>Reports names that the class doesn't have and names that occur twice.</summary>
    private void CheckMembers(IZoDictionary dictionary, ZoJsonObject? members, string place)
    {
        foreach (string name in members?.RepeatedNames ?? [])
            _faults.Add(new ContentFault(_file, LineOf(members![name]!), place, $"\"{name}\" stands there more than once; only the last one counts"));

        // A plain table has no field names and accepts any key, so unknown members exist only in
        // records.
        if (members is null || dictionary is not IZoRecord record || record.FieldNames.Count == 0)
            return;
        foreach (var (name, member) in members)
        {
            if (!record.FieldNames.Contains(name))
                _faults.Add(new ContentFault(_file, LineOf(member), place, $"unknown member \"{name}\", expected one of {string.Join(", ", record.FieldNames)}"));
        }
    }

    private void FollowReference(ZoValue reference, Type type, ZoJsonNode? nearest, string place)
    {
        string? guid = ((IZoKeyedItem)reference).GetItemKey();
        var path = ZoAssetDatabase.GuidToAssetPath(guid, allowNone: true, out string? error);
        // Without a resolved path there is no file to queue or to compare.
        if (error is not null || path.IsUnset())
            return;
        AddFile(path, type);
        // AddFile leaves a known path's class alone, so this compares with the class registered
        // first. A derived class of the expected type is accepted; a file that doesn't exist isn't
        // in the map.
        if (_classes.TryGetValue(path.GetPath(), out var known) && !type.IsAssignableFrom(known))
            _faults.Add(new ContentFault(_file, LineOf(nearest), place, $"{guid} is a {known.Name}, expected a {type.Name}"));
    }

    /// <summary>
    /// The first matching case wins, so a decoding error hides the others. A number such as 2.5
    /// can't equal any AsInt and is reported as not whole. A union that has content passes the last
    /// case, because the walk checks the content separately.
    /// </summary>
    private static string? DescribeFault(ZoValue value, ZoJsonNode? node) => (value, node) switch
    {
        ({ DecodeException: { } error }, _) => error.Message,
        (_, ZoJsonNull) => "null says nothing; leave the member out",
        (IZoEnum member, ZoJsonString name) when EnumMembers.Of(member.UnderlyingEnumType) is var members && members.NumberOf(name.Value) is null =>
            $"unknown {member.UnderlyingEnumType.Name} \"{name.Value}\", expected one of {string.Join(", ", members.Names)}",
        (ZoInt or IZoEnum, ZoJsonNumber number) when number.Value != value.AsInt => $"{number} is not a whole number, expected one like {value.AsInt}",
        (ZoStringSet { IsNullOrUndefined: false } set, _) when !set.IsValueValidInSet() => $"unknown \"{set}\", expected one of {string.Join(", ", set.GetSet())}",
        _ => value.IsValidSelf() || value is IZoUnion { UnionValue: not null } ? null : value.GetValidationMessage(includeChildren: false),
    };

    private static ZoJsonNode? Member(ZoJsonNode? node, string name) => (node as ZoJsonObject)?[name];

    private int LineOf(ZoJsonNode? node) => ZoJsonReader.LineAt(_text, node?.Offset ?? 0);
}
