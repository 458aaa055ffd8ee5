/*
 * Holds the values of a level file, each created with its default or with the check that it can do
 * alone. LuLevelDefinition.MakeFromConfig turns the mixes, events and patterns into the objects
 * used in play. FindLevelOf goes the other way, from a nested record up to its level.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A level as written in its file: gem mixes, board patterns and scripted events by name, and the number of spins.</summary>
[InspectorButton("Simulate", nameof(SimulateLevel))]
public sealed partial class LuConfigLevel : ZoClientConfigFile
{
    public const string NoLevelMessage = "Can't find a level that this is part of.";

    public readonly ZoDisplayString LevelName = new(ZoValidityChecks.Default);
    /// <summary>
    /// 5 is the default, and the validator gets 2 and 15 as its limits.
    /// </summary>
    public readonly ZoReadonlyInt InitialSpins = new(5, new ZoValidator(2, 15));
    public readonly ZoEditableDictionary<LuConfigGemMix> GemMixTable = new(ZoValidityChecks.NotEmpty);
    public readonly ZoEditableDictionary<LuConfigPattern> PatternTable = new(ZoValidityChecks.Optional);
    public readonly ZoEditableDictionary<LuConfigEvent> EventTable = new(ZoValidityChecks.NotEmpty);
    /// <summary>
    /// The custom validation requires each name given here to be a key of GemMixTable.
    /// </summary>
    public readonly ZoList<LuPieceMixName> ReelMixNames = new(ZoValidityChecks.NotEmpty);
    public readonly ZoList<LuPieceMixName> BoardMixNames = new(ZoValidityChecks.NotEmpty);
    public readonly ZoEnum<ConsumableType> BoostOverrideSetting = new(ZoEnumType.Sequential, ZoValidityChecks.Optional);
    public readonly ZoString TuningVersion = new("", ZoValidityChecks.Optional);
    public readonly ZoInt TargetWinRate = new(0, new ZoValidator(0, 100));
    public readonly ZoInt OverrideMoves = new(ZoValidityChecks.Optional);
    /// <summary>
    /// If undefined, MakeFromConfig uses 1.
    /// </summary>
    public readonly ZoFloat MultiplyWilds = new(ZoValidityChecks.Optional);

    public LuConfigLevel() : this("Level", ClientConfigFolderName)
    {
    }

    public LuConfigLevel(string fileName, string folderName) : base(fileName, folderName)
    {
    }

    /// <summary>Finds the level that contains the record, at any depth.</summary>
    public static LuConfigLevel? FindLevelOf(ZoValue record)
    {
        // Starts with the record itself, so a level finds itself. The walk ends with null at the
        // first container that is missing or isn't a ZoValue.
        for (var value = record; value is not null; value = value.Container as ZoValue)
        {
            if (value is LuConfigLevel level)
                return level;
        }
        return null;
    }

    public bool IsHardLevel() => false;

    public static void SimulateLevel(LuConfigLevel levelToSimulate)
    {
    }
}
