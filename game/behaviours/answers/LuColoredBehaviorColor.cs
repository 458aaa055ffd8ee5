using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The group counts as a gem of its colour: superwilds aim at it and colour counts include it.</summary>
public sealed class LuColoredBehaviorColor : ILuColoredBehavior
{
    public bool OnIsColoredGem(LuGemGroup ownerGroup) => true;
}
