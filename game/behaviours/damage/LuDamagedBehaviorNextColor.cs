using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A vault that runs through its colours in order, the last one for the last hit.</summary>
public sealed class LuDamagedBehaviorNextColor : ColorChange
{
    protected override Tag? ChooseColor(LuGemPiece vault, ref ZoRandomGenerator randomSource)
    {
        var colors = vault.PossibleColors;

        // A vault with more hits than colours stays at its first one until the others fit.
        return colors.Count == 0 ? null : colors[Math.Max(0, colors.Count - vault.ExtraHits)];
    }
}
