using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Marks squares of board and reels with pieces on a separate layer above the play layer.</summary>
public sealed class LuConfigHilightSlide : ZoDictionary
{
    public const int TutorialZ = 30;

    public readonly LuConfigPattern BoardPattern = MakePattern();
    public readonly LuConfigPattern ReelPattern = MakePattern();

    public override string? DoCustomValidation()
    {
        if (!HasDefaultSymbols(BoardPattern))
            return "BoardPattern's symbol definitions should be left in their default configuration.";
        return HasDefaultSymbols(ReelPattern)
            ? base.DoCustomValidation()
            : "ReelPattern's symbol definitions should be left in their default configuration.";
    }

    private static LuConfigPattern MakePattern()
    {
        var pattern = new LuConfigPattern();
        pattern.ApplyOperation.SetDefault(Rules.LuPattern.Operation.Delete, applyNow: true);
        pattern.AddSymbol("H", TutorialZ, LuDefinitionTableGems.Prototype.TutorialHighlighted);
        pattern.AddSymbol("P", TutorialZ, LuDefinitionTableGems.Prototype.TutorialPointout);
        return pattern;
    }

    private static bool HasDefaultSymbols(LuConfigPattern pattern)
        => pattern.SymbolDefinitions.Count == 2
            && IsMarker(pattern, "H", LuDefinitionTableGems.Prototype.TutorialHighlighted)
            && IsMarker(pattern, "P", LuDefinitionTableGems.Prototype.TutorialPointout);

    private static bool IsMarker(LuConfigPattern pattern, string symbol, LuDefinitionTableGems.Prototype prototype)
        => pattern.SymbolDefinitions.GetValue(symbol, null) is { Count: 1 } squares
            && squares[0].Z.Value == TutorialZ
            && squares[0].GemGroup.Pieces.Count == 1
            && squares[0].GemGroup.Pieces[0].Prototype.Value == prototype;
}
