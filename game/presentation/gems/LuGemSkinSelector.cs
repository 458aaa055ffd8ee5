using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Sets the look of a piece's template according to the piece's tags.</summary>
public sealed class LuGemSkinSelector : ZoEngineBehaviour
{
    [FromTemplate] public List<LuGemSkinEntry> Skins = [];

    private LuGemPieceView? _view;
    private SceneObject? _material;
    private Color _materialColor;

    /// <summary>Uses the first look that fits the piece. Without one, nothing changes.</summary>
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
