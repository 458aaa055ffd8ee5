using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>One entry of a mix: gems and their probability.</summary>
public sealed class LuConfigGemMixElement() : ZoDictionary(ZoValidityChecks.Default)
{
    public readonly ZoReadOnlyFloat Weight = new(1f, new ZoValidator(0, double.MaxValue));
    public readonly LuConfigGemGroup GemGroup = new(ZoValidityChecks.Default);
}
