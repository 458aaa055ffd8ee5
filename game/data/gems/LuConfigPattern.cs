using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A drawing of gems that a level lays over its board or reels. Each character but the blank stands for what its symbol defines.</summary>
[AutoFoldout]
public sealed partial class LuConfigPattern() : ZoDictionary(ZoValidityChecks.Default)
{
    public readonly ZoStringBackedEnum<LuPattern.Operation> ApplyOperation = new(LuPattern.Operation.Overwrite, ZoEnumType.Sequential);

    /// <summary>What each character puts into its square, a layer an entry.</summary>
    public readonly ZoEditableDictionary<ZoList<LuConfigSquareWithZ>> SymbolDefinitions = new(ZoValidityChecks.NotEmpty);

    /// <summary>The drawing, from the top row down.</summary>
    public readonly ZoList<LuMonospaceString> PatternData = new(ZoValidityChecks.NotEmpty);

    /// <summary>The squares that the pattern may touch.</summary>
    public readonly ZoUnion<LuConfigFilter> Filter = new([typeof(LuConfigFilter)], ["Filter"], ZoValidityChecks.Optional);

    /// <summary>Gives a character its meaning in code: one piece on one layer. Files may define more.</summary>
    public void AddSymbol(string symbol, int layer, LuDefinitionTableGems.Prototype prototype)
    {
        var square = new LuConfigSquareWithZ();
        square.Z.SetDefault(layer, applyNow: true);
        square.GemGroup.Pieces[0].Prototype.SetDefault(prototype, applyNow: true);
        var squares = new ZoList<LuConfigSquareWithZ>();
        squares.AddChild(square, ZoValueSource.CodeDefault);
        SymbolDefinitions.Add(symbol, squares, ZoValueSource.CodeDefault, definesParent: true);
    }

    /// <summary>Whether the pattern touches only pieces that are new.</summary>
    public bool HasJustMadeFilter() => Filter.Value is { IsNullOrUndefined: false } filter && filter.RootNode.HasJustMadeTag();
}
