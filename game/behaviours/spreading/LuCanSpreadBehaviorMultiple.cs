/*
 * Joins several spread rules into one, asking them in list order and stopping at the first
 * refusal. An empty list has nothing to refuse, so it allows every spread.
 */
using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Allows spreading only if every rule of a list allows it.</summary>
public sealed class LuCanSpreadBehaviorMultiple(List<ILuCanSpreadBehavior> behaviors) : ILuCanSpreadBehavior
{
    private readonly List<ILuCanSpreadBehavior> _behaviors = behaviors;

    public bool OnCanSpread(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemPiece spreadSource)
    {
        foreach (var behavior in _behaviors)
        {
            if (!behavior.OnCanSpread(ownerGroup, controllingPiece, spreadSource))
                return false;
        }
        return true;
    }
}
