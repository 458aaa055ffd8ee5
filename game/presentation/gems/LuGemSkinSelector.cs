using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Gives a piece's template the look that the piece's tags ask for.</summary>
public sealed class LuGemSkinSelector : ZoEngineBehaviour
{
    [FromTemplate] public List<LuGemSkinEntry> Skins = [];

    private LuGemPieceView? _view;
    private SceneObject? _material;
    private Color _materialColor;

    /// <summary>The first look that fits the piece is taken; without one everything stays as it is.</summary>
    public void SetSkin(LuGemPiece templatePiece)
    {
        foreach (var skin in Skins)
        {
            if (!skin.Matches(templatePiece))
                continue;
            foreach (var effect in skin.Effects)
                effect.Apply();
            if (_view is not null)
                (_view.Material, _view.MaterialColor) = (skin.Material ?? _material, skin.MaterialColor ?? _materialColor);
            return;
        }
    }

    protected override void DoAwake()
    {
        _view = Object.Get<LuGemPieceView>();
        (_material, _materialColor) = (_view?.Material, _view?.MaterialColor ?? default);
        foreach (var skin in Skins)
        {
            foreach (var effect in skin.Effects)
                effect.Validate(this);
        }
    }
}
