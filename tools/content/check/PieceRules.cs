using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Content.Check;

/// <summary>
/// Checks that templates have everything that levels need: a look for every size of a piece and for every hit that it takes.
/// </summary>
internal static class PieceRules
{
    public static string? Judge(ZoValue value)
    {
        if (value is not LuConfigGemPiece config || !config.IsValid())
            return null;

        var size = (config.Container?.Container as LuConfigGemGroup)?.GroupSize.MakeRuntimeObject() ?? new ZoPointInt2d(1, 1);
        var shown = MadeBy(config.Prototype);
        var looks = LuGameConfig.Instance.MasterViewTable;
        var template = looks.GetPrefab(LuDefinitionTableGems.Instance.MakeGem(shown), default, size);
        if (template == looks.FallbackAsset)
            return $"no template shows {shown} at {size.X} by {size.Y}; take another size, or add it to the {nameof(LuGameConfig.MasterViewTable)}";

        int levels = template.Value?.Get<LuGemPieceView>()?.GroupedVisuals.Length ?? 0;
        return config.ExtraHits < levels ? null : $"{shown} would take {config.ExtraHits + 1} hits, but {template.Path.GetPath()} has looks for {levels}; expected ExtraHits of at most {levels - 1}";
    }

    /// <summary>A maker passes its hits on to the pieces that it makes.</summary>
    private static Prototype MadeBy(Prototype prototype) => prototype switch
    {
        Prototype.IceMaker => Prototype.Ice,
        Prototype.LavaMaker => Prototype.Lava,
        Prototype.VineMaker => Prototype.Vines,
        Prototype.FrogMaker => Prototype.GoldenFrog,
        _ => prototype,
    };
}
