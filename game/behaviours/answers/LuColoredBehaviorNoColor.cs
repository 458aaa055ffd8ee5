using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>The group is no coloured gem, whatever lies in it.</summary>
public sealed class LuColoredBehaviorNoColor : ILuColoredBehavior
{
    public bool OnIsColoredGem(LuGemGroup ownerGroup) => false;
}
