using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Gives a piece's template the look that the piece's tags ask for.</summary>
public sealed class LuGemSkinSelector : ZoEngineBehaviour
{
    [FromTemplate] public List<LuGemSkinEntry> Skins = [];

    /// <summary>The first look that fits the piece is taken; without one everything stays as it is.</summary>
    public void SetSkin(LuGemPiece templatePiece)
    {
        foreach (var skin in Skins)
        {
            if (!skin.Matches(templatePiece))
                continue;
            foreach (var effect in skin.Effects)
                effect.Apply();
            return;
        }
    }

    protected override void DoAwake()
    {
        foreach (var skin in Skins)
        {
            foreach (var effect in skin.Effects)
                effect.Validate(this);
        }
    }
}
