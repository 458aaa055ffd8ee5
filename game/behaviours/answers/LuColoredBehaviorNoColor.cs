using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The group never counts as a coloured gem, whatever pieces it has.</summary>
public sealed class LuColoredBehaviorNoColor : ILuColoredBehavior
{
    public bool OnIsColoredGem(LuGemGroup ownerGroup) => false;
}
