/*
 * Places a gem group on a layer and checks that certain obstacles are on the layer reserved for
 * them. DoCustomValidation first makes sure that the group, its pieces and their prototypes are
 * defined, then passes each prototype to CheckLayer and stops at the first fault.
 */
using Lumbrel.Behaviours;
using Zorlane.Engine.Config;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Data;

/// <summary>Gems on one layer of a square. Some obstacles have their own layer beneath the gems.</summary>
public sealed class LuConfigSquareWithZ() : ZoDictionary(ZoValidityChecks.Default)
{
    /// <summary>
    /// These layers lie below the default of 0. CheckLayer demands the exact value, so changing a
    /// constant makes levels that use the old one fail.
    /// </summary>
    public const int zForFrogMaker = -1;
    public const int zForChomper = -2;
    public const int zForGrass = -4;
    public const int zForTotems = -5;

    public readonly ZoInt Z = new(0);
    public readonly LuConfigGemGroup GemGroup = new(ZoValidityChecks.Default);

    public override string? DoCustomValidation()
    {
        if (GemGroup.IsNullOrUndefined)
            return "GemGroup must be defined.";
        if (GemGroup.Pieces.IsNullOrUndefined)
            return "GemGroup.Pieces must be defined.";

        for (int i = 0; i < GemGroup.Pieces.Count; i++)
        {
            var piece = GemGroup.Pieces.GetDefinedValue(i, null);
            if (piece is null)
                return $"Undefined piece {i} in gem group.";
            if (piece.Prototype.IsNullOrUndefined)
                return $"Undefined prototype in piece {i} in gem group";
            if (CheckLayer(piece.Prototype) is { } fault)
                return fault;
        }
        return base.DoCustomValidation();
    }

    private string? CheckLayer(Prototype prototype)
    {
        (string? names, int layer) = prototype switch
        {
            Prototype.Chomper => ("Chomper", zForChomper),
            Prototype.Grass => ("Grass", zForGrass),
            Prototype.Totem => ("Totems", zForTotems),
            Prototype.FrogMaker => ("Frog makers", zForFrogMaker),
            Prototype.Tile => ("Tiles", LuSpreadFromMatchBehaviorTiles.TileZ),
            _ => (null, 0),
        };
        // A null name marks a prototype that may have any layer, and the 0 beside it is not
        // compared. Grass at 0 fails, because it needs -4.
        return names is null || Z == layer ? null : $"{names} must have a Z value of {layer}";
    }
}
