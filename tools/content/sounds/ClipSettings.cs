using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Lumbrel.Content.Sounds;

/// <summary>How the game plays a sound: fields of its clip asset, without their underscore, that differ from their defaults.</summary>
internal sealed record ClipSettings
{
    public double Volume { get; init; } = 1;

    public int MaxPlays { get; init; } = 1;

    public double SimultaneousPlayTime { get; init; } = 0.1;

    public double StartDelay { get; init; }

    public double TimeUntilNoteReset { get; init; }

    public bool PitchMod { get; init; }

    public bool VolumeMod { get; init; }

    public bool PlayRandomAudioClip { get; init; }

    public bool UsesMelodicNotes { get; init; }

    /// <summary>All other fields of the clip asset. The check of the package finds misspelled ones.</summary>
    [JsonExtensionData]
    public Dictionary<string, JsonElement>? Others { get; init; }

    /// <summary>The clip asset that plays these sounds.</summary>
    public byte[] ToAsset(IEnumerable<string> sounds)
    {
        var subClips = new JsonArray();
        foreach (string sound in sounds)
            subClips.Add(new JsonObject { ["Clip"] = sound, ["Volume"] = Volume });
        var asset = new JsonObject
        {
            ["class"] = "ZoAudioClip",
            ["_subClips"] = subClips,
            ["_maxPlays"] = MaxPlays,
            ["_simultaneousPlayTime"] = SimultaneousPlayTime,
            ["_startDelay"] = StartDelay,
            ["_timeUntilNoteReset"] = TimeUntilNoteReset,
            ["_pitchMod"] = PitchMod,
            ["_volumeMod"] = VolumeMod,
            ["_playRandomAudioClip"] = PlayRandomAudioClip,
            ["_usesMelodicNotes"] = UsesMelodicNotes,
        };
        foreach (var (name, value) in Others ?? [])
            asset["_" + name] = JsonNode.Parse(value.GetRawText());
        return JsonSerializer.SerializeToUtf8Bytes(asset);
    }
}
