/*
 * Describes a filter as a tree in which a node applies an operator to tags or to further nodes.
 * Validation matches the right operand to the operator, which is either unary or binary.
 * HasJustMadeTag and AsksForJustMade call each other down the tree until they reach a tag, an
 * empty operand or an operator that can't guarantee a new piece.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>One operation of a filter on tags or further nodes. Without a left operand it selects empty squares.</summary>
public sealed class LuConfigFilterNode() : ZoDictionary(ZoValidityChecks.Default)
{
    public readonly ZoStringBackedEnum<LuGemFilter.Operator> Operator = new(LuGemFilter.Operator.Require, ZoEnumType.Sequential);
    public readonly ZoUnion LeftOperand = NewOperand();
    public readonly ZoUnion RightOperand = NewOperand();

    public override string? DoCustomValidation()
    {
        bool isUnary = LuGemFilter.IsUnary(Operator);
        if (isUnary && !RightOperand.IsNull)
            return "Unary operator must have null right operand.";
        if (!isUnary && RightOperand.IsNull)
            return "Binary operator must have non-null right operand.";
        return base.DoCustomValidation();
    }

    /// <summary>Whether only new pieces can pass.</summary>
    public bool HasJustMadeTag() => Operator.Value switch
    {
        LuGemFilter.Operator.Require => AsksForJustMade(LeftOperand),
        LuGemFilter.Operator.And => AsksForJustMade(LeftOperand) || AsksForJustMade(RightOperand),
        _ => false,
    };

    /// <summary>
    /// Empty operands and other tags give false, which ends the recursion. For And one side that
    /// asks is enough, while an operator other than Require and And gives false whatever its
    /// operands hold.
    /// </summary>
    private static bool AsksForJustMade(ZoUnion operand) => operand.UnionValue switch
    {
        ZoStringBackedEnum<Tag> tag => tag == Tag.JustMade,
        LuConfigFilterNode node => node.HasJustMadeTag(),
        _ => false,
    };

    private static ZoUnion NewOperand() =>
        new([typeof(ZoStringBackedEnum<Tag>), typeof(LuConfigFilterNode)], ["Tag", "Filter Node"], ZoValidityChecks.Optional);
}
