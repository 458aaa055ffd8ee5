using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>
/// A drawing of gems that a level applies to its board or reels. Each character except the blank is a symbol with a definition.
/// </summary>
[AutoFoldout]
public sealed partial class LuConfigPattern() : ZoDictionary(ZoValidityChecks.Default)
{
    public readonly ZoStringBackedEnum<LuPattern.Operation> ApplyOperation = new(LuPattern.Operation.Overwrite, ZoEnumType.Sequential);

    /// <summary>The gems for each character, with one entry per layer.</summary>
    public readonly ZoEditableDictionary<ZoList<LuConfigSquareWithZ>> SymbolDefinitions = new(ZoValidityChecks.NotEmpty);

    /// <summary>The drawing, from the top row down.</summary>
    public readonly ZoList<LuMonospaceString> PatternData = new(ZoValidityChecks.NotEmpty);

    /// <summary>Selects the squares that the pattern may change.</summary>
    public readonly ZoUnion<LuConfigFilter> Filter = new([typeof(LuConfigFilter)], ["Filter"], ZoValidityChecks.Optional);

    /// <summary>Defines a symbol in code: one piece on one layer. Files can define more.</summary>
    public void AddSymbol(string symbol, int layer, LuDefinitionTableGems.Prototype prototype)
    {
        var square = new LuConfigSquareWithZ();
        square.Z.SetDefault(layer, applyNow: true);
        square.GemGroup.Pieces[0].Prototype.SetDefault(prototype, applyNow: true);
        var squares = new ZoList<LuConfigSquareWithZ>();
        squares.AddChild(square, ZoValueSource.CodeDefault);
        SymbolDefinitions.Add(symbol, squares, ZoValueSource.CodeDefault, definesParent: true);
    }

    /// <summary>Whether the pattern only changes new pieces.</summary>
    public bool HasJustMadeFilter() => Filter.Value is { IsNullOrUndefined: false } filter && filter.RootNode.HasJustMadeTag();
}
