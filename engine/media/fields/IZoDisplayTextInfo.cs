using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>One text in the list of all texts that the editor's tools keep for translators.</summary>
public interface IZoDisplayTextInfo
{
    /// <summary>Returns null in the game, which doesn't contain those tools.</summary>
    static IZoDisplayTextInfo? Create(params object?[] arguments) =>
        ZoReflectionUtils.TryFindType("ZoDisplayTextInfo", package: null, "Assembly-Brevix-Editor") is { } type
            ? ZoReflectionUtils.CreateInstance(type, arguments) as IZoDisplayTextInfo
            : null;
}
