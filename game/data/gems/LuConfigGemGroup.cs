/*
 * Holds the pieces of a square together with a size that starts at 1 by 1. The constructor and
 * SetToDefault both add a starting piece through AddDefaultPiece. Validation turns to
 * CheckBigObject when either side is longer than 1, and that method builds runtime pieces because
 * tags are read from those.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>The contents of one square, with the topmost piece first, or a big object that covers several squares.</summary>
public sealed class LuConfigGemGroup : ZoDictionary
{
    public const int maxDisplayLength = 40;

    public readonly ZoList<LuConfigGemPiece> Pieces = new(ZoValidityChecks.NotEmpty);
    public readonly LuConfigPointInt2d GroupSize = new(1, 1, ZoValidityChecks.Optional);

    /// <summary>Optional groups start empty, all others with a wild gem.</summary>
    public LuConfigGemGroup(ZoValidityChecks validityChecks) : base(validityChecks)
    {
        if (validityChecks != ZoValidityChecks.Optional)
            AddDefaultPiece(ZoValueSource.CodeDefault);
    }

    public override void SetToDefault(ZoValueSource source)
    {
        base.SetToDefault(source);
        AddDefaultPiece(source);
    }

    public override string GetSummaryString()
    {
        if (Pieces.Count == 0)
            return "Empty";

        var names = new List<string>();
        foreach (var piece in Pieces)
            names.Add(piece.Prototype.ValueAsString);
        string summary = string.Join("/", names);
        // The three dots count towards the limit: a summary of 45 characters keeps its first 37
        // and ends up with 40.
        return summary.Length <= maxDisplayLength ? summary : summary[..(maxDisplayLength - 3)] + "...";
    }

    public override string? DoCustomValidation()
    {
        if (Pieces.IsNullOrUndefined)
            return "Pieces must be defined.";
        return (GroupSize.X > 1 || GroupSize.Y > 1 ? CheckBigObject() : null) ?? base.DoCustomValidation();
    }

    private string? CheckBigObject()
    {
        bool areAllBig = true;
        foreach (var configPiece in Pieces)
        {
            var piece = LuGemPiece.MakeFromConfig(configPiece);
            // A debris of 2 by 2 has an area of 4, so 3 extra hits pass and 4 fail.
            if (piece.HasTag(Tag.Debris) && piece.ExtraHits >= GroupSize.X * GroupSize.Y)
                return "Debris has more than one hit for each unit of area it has.";
            // One piece without the tag settles the result, but the loop goes on so that a later
            // debris piece can still report its own fault first.
            areAllBig &= piece.HasTag(Tag.BigGem);
        }
        return areAllBig ? null : "All pieces of a gem group with nonzero size must have the big gem tag.";
    }

    private void AddDefaultPiece(ZoValueSource source) => Pieces.AddChild(new LuConfigGemPiece(ZoValidityChecks.Default), source);
}
