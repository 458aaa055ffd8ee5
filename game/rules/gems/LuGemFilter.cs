using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// An expression over the tags of a piece, such as <c>Blue Or Green</c>, with an optional size for big objects. An empty square
/// is tested as null: it has no tags, so <c>Not</c> matches it. Immutable.
/// </summary>
public sealed class LuGemFilter
{
    private readonly Operator _operator;
    private readonly Operand _left;
    private readonly Operand _right;
    private readonly ZoPointInt2d _sizeFilter;
    private readonly LuGemGroup? _sampleGem;

    /// <summary>Each operand is a tag, a filter or nothing. Nothing on the left means the test for an empty square.</summary>
    public LuGemFilter(Operand left, Operator op, Operand right = default, LuGemGroup? sampleGem = null, int sizeX = 0, int sizeY = 0)
    {
        ZoAssert.AssertIsTrue(IsUnary(op) || !right.IsNothing, "A binary filter needs a right operand");
        _operator = op;
        _left = left;
        _right = right;
        _sampleGem = sampleGem;
        _sizeFilter = new ZoPointInt2d(sizeX, sizeY);
    }

    public enum Operator { And, Or, Not, Require }

    public static LuGemFilter RequireTag(LuGemPiece.Tag tag) => new(tag, Operator.Require);

    public static LuGemFilter NotTag(LuGemPiece.Tag tag) => new(tag, Operator.Not);

    public static bool IsUnary(Operator op) => op is Operator.Not or Operator.Require;

    public static LuGemFilter MakeFromConfig(LuConfigFilter configFilter)
    {
        var sample = LuGemGroup.MakeFromConfig(configFilter.OptionalGoalDisplayGem);
        var size = configFilter.Size.MakeRuntimeObject();
        if (sample is not null && size.X != 0 && size.Y != 0)
        {
            sample.GroupSize = size;
            foreach (var piece in sample.Pieces)
                piece.GroupSize = size;
        }
        return MakeFromConfig(configFilter.RootNode, sample, size.X, size.Y);
    }

    public static LuGemFilter MakeFromConfig(LuConfigFilterNode configNode, LuGemGroup? displayGroup, int sizeX, int sizeY)
    {
        Operator op = configNode.Operator;
        return new LuGemFilter(Read(configNode.LeftOperand), op, IsUnary(op) ? default : Read(configNode.RightOperand), displayGroup, sizeX, sizeY);

        static Operand Read(ZoUnion operand) => operand.UnionValue switch
        {
            ZoStringBackedEnum<LuGemPiece.Tag> tag => tag.Value,
            LuConfigFilterNode node => MakeFromConfig(node, null, 0, 0),
            _ => default,
        };
    }

    /// <summary>Whether the filter matches a piece; null means an empty square.</summary>
    public bool Matches(LuGemPiece? piece)
    {
        if (_sizeFilter.X != 0 && _sizeFilter.Y != 0 && piece?.GroupSize != _sizeFilter)
            return false;
        return _operator switch
        {
            Operator.And => _left.Test(piece) && _right.Test(piece),
            Operator.Or => _left.Test(piece) || _right.Test(piece),
            Operator.Not => !_left.Test(piece),
            _ => _left.Test(piece),
        };
    }

    /// <summary>Whether the filter matches any piece of a group. So <c>Not Stone</c> matches a gem that lies on a stone.</summary>
    public bool Matches(LuGemGroup? gem)
    {
        if (gem is null || gem.Pieces.Count == 0)
            return Matches((LuGemPiece?)null);
        foreach (var piece in gem.Pieces)
        {
            if (Matches(piece))
                return true;
        }
        return false;
    }

    /// <summary>A gem that represents the filter where a goal is shown.</summary>
    public LuGemGroup? GetSampleGem() => _sampleGem;

    /// <summary>One side of a filter.</summary>
    public readonly struct Operand
    {
        private readonly LuGemFilter? _filter;
        private readonly LuGemPiece.Tag? _tag;

        private Operand(LuGemFilter? filter, LuGemPiece.Tag? tag)
        {
            _filter = filter;
            _tag = tag;
        }

        public bool IsNothing => _filter is null && _tag is null;

        public static implicit operator Operand(LuGemPiece.Tag tag) => new(null, tag);

        public static implicit operator Operand(LuGemFilter? filter) => new(filter, null);

        internal bool Test(LuGemPiece? piece)
        {
            if (_filter is not null)
                return _filter.Matches(piece);
            return _tag is { } tag ? piece is not null && piece.HasTag(tag) : piece is null;
        }
    }
}
