/*
 * Puts randomly damaged copies of the main configuration and of a level into the persistent folder
 * and loads the game's data over them. Results without copies are taken first and serve as the
 * measure. Each round damages one text, writes it to one of the places where a copy could lie,
 * loads, compares and deletes it again. Load drops the cached assets beforehand, since otherwise a
 * round would see the data of the one before.
 */
using System.Text.RegularExpressions;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Lumbrel.Tests.Data;

/// <summary>
/// Reads damaged copies of configuration, as a disk, a server or a curious player might leave them in the game's folders.
/// </summary>
public sealed class DamagedConfigurationTests
{
    /// <summary>
    /// Mixes broken syntax, numbers too large for their types, half a surrogate pair and very deep
    /// nesting with well-formed command sets. The latter get past the parser and try to clear data,
    /// create a file or set a merge rule.
    /// </summary>
    private static readonly string[] _insertions =
    [
        "null", "{", "}", "[", "]", ",", "\"", "-1e999", "99999999999999999999", "\0", "\\ud800", "{\"_classId\":\"CommandSet\",\"Commands\":[{\"_type\":\"RemoveAll\"}]}",
        "{\"_classId\":\"CommandSet\",\"Commands\":[{\"_type\":\"CreateConfigFile\",\"_value\":{\"Guid\":\"../outside\",\"Content\":{}}}]}",
        "{\"_classId\":\"CommandSet\",\"Commands\":[{\"_type\":\"SetMergeRule\",\"_value\":{\"Rule\":\"Custom\"}}]}", new string('[', 5000),
    ];

    [TearDown]
    public void RemoveCopies()
    {
        // A failed assertion skips the deletion at the end of its round, so leftovers are removed
        // here, and the cache is emptied for the tests that follow.
        foreach (string folder in Directory.GetDirectories(GameHost.Current.Files.Persistent))
            Directory.Delete(folder, recursive: true);
        ZoAssetDatabase.UnloadAllAssets();
    }

    [Test]
    public void NeverHurtTheGame()
    {
        string persistent = GameHost.Current.Files.Persistent;
        string mainText = GameHost.Current.Files.ReadText("Config/LumbrelConfig.zoconfig");
        string levelText = GameHost.Current.Files.ReadText("Config/Puzzles/Plain.zoconfig");
        string mainWithoutCopies = Load(LoadMain);
        string levelWithoutCopies = Load(LoadLevel);
        // The fixed seed repeats the same damage in each run, so the round named in a failure can
        // be played again.
        var random = new Random(20260101);

        for (int round = 0; round < LongRun.Rounds(150); round++)
        {
            bool isMain = random.Next(2) == 0;
            string copy = isMain
                ? random.Next(2) == 0 ? "Config/LumbrelConfig" : "ConfigTest/LumbrelConfig"
                : random.Next(2) == 0 ? "Config/Plain" : "Config/PuzzlesTest/Plain";
            string text = Damage(isMain ? mainText : levelText, random);
            string file = Path.Combine(persistent, copy + ".zoconfig");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            File.WriteAllText(file, text);

            string loaded = Load(isMain ? LoadMain : LoadLevel);

            // Damage can leave a valid object with other values, which may rightly change the
            // result. Only a text that is no JSON object must leave it as it was without copies.
            bool isJson = ZoValue.DecodeJson(text, "", out _) is ZoJsonObject;
            if (!isJson)
                Assert.That(loaded, Is.EqualTo(isMain ? mainWithoutCopies : levelWithoutCopies), $"round {round}: a copy that doesn't parse changes nothing");
            Assert.That(() => ZoJsonNode.Parse(loaded), Throws.Nothing, $"round {round}: what was read can be written and read again");
            // One of the insertions asks for a file of this name, and its command must not have
            // created one here.
            Assert.That(Directory.EnumerateFiles(persistent, "*outside*", SearchOption.AllDirectories), Is.Empty);
            File.Delete(file);
        }
    }

    private static string Load(Func<ZoClientConfigFile> load)
    {
        ZoAssetDatabase.UnloadAllAssets();
        var file = load();
        file.Validate(ZoValidationMode.Silent, force: true);
        // The message is thrown away, as the call is made just to see that building it doesn't
        // throw.
        _ = file.GetValidationMessage();
        // Keys of texts contain random parts.
        return Regex.Replace(file.ToJsonString(1), "tf-[0-9a-f]{16}", "tf-");
    }

    private static ZoClientConfigFile LoadMain() => ZoAssetDatabase.GetConfigFileForKey<LuGameConfig>("LumbrelConfig");

    private static ZoClientConfigFile LoadLevel()
    {
        var level = new LuConfigLevel("Plain", "Config/Puzzles");
        level.LoadCombined(ZoValidationMode.Silent, verbose: false);
        return level;
    }

    private static string Damage(string text, Random random)
    {
        // One to three damages are laid over each other. A cut at position 0 leaves nothing, and
        // the loop must then end because there is no position left to draw.
        for (int times = random.Next(1, 4); times > 0 && text.Length > 0; times--)
        {
            int from = random.Next(text.Length);
            int length = Math.Min(random.Next(1, 40), text.Length - from);
            text = random.Next(6) switch
            {
                0 => text[..from],
                1 => text.Remove(from, length),
                2 => text.Insert(random.Next(text.Length), text.Substring(from, length)),
                3 => text.Insert(from, _insertions[random.Next(_insertions.Length)]),
                4 => ReplaceAValue(text, from, _insertions[random.Next(_insertions.Length)]),
                _ => text[..from] + (char)random.Next(1, 256) + text[(from + 1)..],
            };
        }
        return text;
    }

    /// <summary>Keeps the JSON valid, so that the damage gets past the reader.</summary>
    private static string ReplaceAValue(string text, int from, string value)
    {
        // The value is taken to run from the next colon to the first comma or closing brace. With
        // null and from = 0, {"A": 1, "B": 2} becomes {"A":null, "B": 2}. Without such a pair the
        // text stays as it is.
        int colon = text.IndexOf(':', from);
        int end = colon < 0 ? -1 : text.IndexOfAny([',', '}'], colon);
        return end < 0 ? text : text[..(colon + 1)] + value + text[end..];
    }
}
