/*
 * Draws from the vault's possible colours until one comes up that it does not have yet.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A vault that takes one of its other colours at random.</summary>
public sealed class LuDamagedBehaviorRandomColor : ColorChange
{
    protected override Tag? ChooseColor(LuGemPiece vault, ref ZoRandomGenerator randomSource)
    {
        var colors = vault.PossibleColors;
        // This is also true for an empty list. Without this exit the loop below could not find a
        // colour and end.
        if (colors.TrueForAll(vault.HasTag))
            return null;

        while (true)
        {
            var color = colors[randomSource.Range(0, colors.Count)];
            if (!vault.HasTag(color))
                return color;
        }
    }
}
