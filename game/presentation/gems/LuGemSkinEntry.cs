using Lumbrel.Rules;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A look and the pieces that use it.</summary>
public sealed class LuGemSkinEntry
{
    [FromTemplate] public List<LuGemPiece.Tag> RequiredTags = [];
    [FromTemplate] public List<LuGemPiece.Tag> ForbiddenTags = [];
    [FromTemplate] public List<LuGemSkinningEffect> Effects = [];

    /// <summary>The material of such a piece, if it differs from the template's own material or colour.</summary>
    [FromTemplate] public SceneObject? Material;
    [FromTemplate] public Color? MaterialColor;

    public bool Matches(LuGemPiece piece)
    {
        foreach (var tag in RequiredTags)
        {
            if (!piece.HasTag(tag))
                return false;
        }
        foreach (var tag in ForbiddenTags)
        {
            if (piece.HasTag(tag))
                return false;
        }
        return true;
    }
}
