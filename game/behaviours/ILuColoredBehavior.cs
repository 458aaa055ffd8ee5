using Lumbrel.Rules;

namespace Lumbrel.Behaviours;

/// <summary>Whether the piece counts as a gem of its colour.</summary>
public interface ILuColoredBehavior
{
    bool OnIsColoredGem(LuGemGroup ownerGroup);
}
