using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A gem maker orders a gem from its current mix and skips mixes that are switched off.</summary>
public sealed class LuSpaceBelowBehaviorMaker : ILuSpaceBelowBehavior
{
    public LuMoveResults? OnSpaceBelow(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard targetBoard, LuGameLogic logic,
        ZoPointInt3d sourcePosition, ZoPointInt3d targetPosition, float[,]? initialSpeeds, out float finalSpeed)
    {
        finalSpeed = 0f;
        var mixNames = controllingPiece.GemMixNames;
        if (!mixNames.Exists(name => IsActive(name, logic)))
            return null;

        if (controllingPiece.GemMixDelays.Count > 0)
        {
            while (!IsActive(mixNames[controllingPiece.GemMixIndex], logic))
                Advance(controllingPiece);

            mixNames = [mixNames[controllingPiece.GemMixIndex]];

            // A mix with a negative delay gives a single gem.
            if (controllingPiece.GemMixDelays[controllingPiece.GemMixIndex] < 0)
                Advance(controllingPiece);
        }
        targetBoard.OrderGem(targetPosition, sourcePosition, mixNames);
        return null;
    }

    private static bool IsActive(string mixName, LuGameLogic logic) => logic.LevelDefinition.GetNamedMix(mixName) is { Active: true };

    private static void Advance(LuGemPiece maker)
    {
        maker.GemMixIndex = (maker.GemMixIndex + 1) % maker.GemMixNames.Count;

        // One more than the delay, since the end of this turn subtracts one.
        int delay = maker.GemMixDelays[maker.GemMixIndex];
        if (delay > 0)
            maker.TimeUntilAction = delay + 1;
    }
}
