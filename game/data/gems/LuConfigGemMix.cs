using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A weighted choice of gems for the reels, the board, makers or spawners.</summary>
[AutoFoldout]
public sealed class LuConfigGemMix : ZoDictionary
{
    /// <summary>Whether the mix is active. Level events can change this.</summary>
    public readonly ZoReadOnlyBool Active = new(true, ZoValidityChecks.NotEmpty);

    /// <summary>Whether the first gems of the board are drawn in a shuffled order.</summary>
    public readonly ZoReadOnlyBool CanShuffle = new(true, ZoValidityChecks.NotEmpty);

    public readonly ZoList<LuConfigGemMixElement> MixElements = new(ZoValidityChecks.NotEmpty);

    public LuConfigGemMix() : base(ZoValidityChecks.Default) => AddDefaultElement(ZoValueSource.CodeDefault);

    public override void SetToDefault(ZoValueSource source)
    {
        base.SetToDefault(source);
        AddDefaultElement(source);
    }

    public override string? DoCustomValidation()
    {
        float total = 0f;
        foreach (var element in MixElements)
            total += element.Weight;
        return total == 0f ? "At least one piece in the mix must have positive weight." : base.DoCustomValidation();
    }

    private void AddDefaultElement(ZoValueSource source) => MixElements.AddChild(new LuConfigGemMixElement(), source);
}
