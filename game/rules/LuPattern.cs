using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A small board of gems that is laid over the main board or the reels. Never changes once it is made.</summary>
public sealed partial class LuPattern(ZoPointInt2d dimensions)
{
    public enum Operation
    {
        /// <summary>Every layer becomes what the pattern has there, also where it has nothing.</summary>
        Overwrite,

        /// <summary>Where the pattern has a gem, it takes the place of what is there.</summary>
        Replace,

        /// <summary>The pattern's pieces go on top of what is there.</summary>
        AddPieces,

        /// <summary>Where the pattern has a gem, what is there is destroyed piece by piece.</summary>
        Delete,

        /// <summary>Where the pattern has a gem, the pieces that pass the filter are destroyed.</summary>
        DeletePieces,
    }

    public Operation ApplyOperation { get; set; }

    /// <summary>Limits the layers, and for <see cref="Operation.DeletePieces"/> the pieces, that the pattern touches.</summary>
    public LuGemFilter? Filter { get; set; }

    public LuBoard Gems { get; } = new(dimensions.X, dimensions.Y);

    public string Name { get; set; } = "";

    public static LuPattern MakeFromConfig(string key, LuConfigPattern configPattern) => throw new NotImplementedException();

    /// <summary>Changes the target at once and tells what went and what came.</summary>
    public LuMoveResults Apply(
        LuBoard targetBoard, ZoPointInt2d offset, ZoPointInt2d boardSlide, float animateTime, bool easeIn, bool easeOut, LuGameLogic logic)
        => throw new NotImplementedException();
}
