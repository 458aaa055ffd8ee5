/*
 * Finds out whether the screen shows what the rules say, and puts each disagreement into a line of
 * text. Find walks over the squares of the view, describes the stack of gems there once from the
 * view and once from the board, and compares the two texts. Faults of a single piece, such as a
 * wrong level of damage or a wrong look, are appended to the view's text only, so they make the
 * texts differ.
 */
using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Presentation;
using Lumbrel.Rules;

namespace Lumbrel.Tests.Presentation;

/// <summary>Compares the screen with the rules.</summary>
internal static class BoardDifferences
{
    /// <summary>
    /// Describes the differences between a view and its board. The text is empty if there are none and no piece is in flight.
    /// Used-up levels of damage disappear after two seconds.
    /// </summary>
    public static string Find(LuBoardView view, LuBoard board)
    {
        var text = new StringBuilder();
        foreach (var child in view.FakeViews)
            text.Append(CultureInfo.InvariantCulture, $"in flight: {child.Object.Name}\n");
        for (int x = 0; x < view.Dimensions.X; x++)
        {
            for (int y = 0; y < view.Dimensions.Y; y++)
            {
                string shown = string.Join(", ", view.GetGemsInSquare(x, y).Select(static entry => $"{entry.Z}: {DescribeView(entry.Gem, entry.View)}"));
                // The board's side gets an empty fault. A piece without a view thus reads "0: X
                // without a view" on one side and "0: X" on the other.
                string expected = string.Join(", ", board.GetGemsInSquare(x, y).Select(static entry => $"{entry.Z}: {Describe(entry.Gem, static _ => "")}"));
                if (expected != shown)
                    text.Append(CultureInfo.InvariantCulture, $"({x}, {y}) shows [{shown}], expected [{expected}]\n");
            }
        }
        return text.ToString();

        // The pieces are compared one by one only if their number is right; otherwise the number
        // alone is enough to make the texts differ.
        static string DescribeView(LuGemGroup gem, LuGemGroupView view) => view.GetNumberOfPieces() == gem.GetPieceCount()
            ? Describe(gem, piece => view.GetViewForPiece(piece) is { } pieceView ? FindWrongLevel(piece, pieceView) + FindWrongLook(piece, pieceView) : " without a view")
            : $"{view.GetNumberOfPieces()} pieces";

        static string Describe(LuGemGroup gem, Func<LuGemPiece, string> getFault) => string.Join(" + ", gem.Pieces.Select(piece => piece.DebugIdentifier + getFault(piece)));

        static string FindWrongLevel(LuGemPiece piece, LuGemPieceView view)
        {
            // The last active animator is the level shown. With none active the result is 0, the
            // same as for the first.
            int shown = Enumerable.Range(0, view.GetNumberOfAnimators()).LastOrDefault(hit => view.GetAnimator(hit).Object.Active);
            // Hits beyond the last animator look like the last one: with 5 extra hits and 3
            // animators, Min(5, 2) expects animator 2.
            return shown == Math.Min(piece.ExtraHits, view.GetNumberOfAnimators() - 1) ? "" : $" with {shown} hits left, not {piece.ExtraHits}";
        }

        static string FindWrongLook(LuGemPiece piece, LuGemPieceView view)
        {
            // Lamps show a vault's colours instead of its look.
            if (piece.HasTag(LuGemPiece.Tag.Vault))
                return "";
            // Each skin contributes its first entry that matches the piece. OfType drops the nulls
            // of skins without a match, and a piece with no entry left passes.
            var looks = view.Skins.Select(skin => skin.Skins.Find(look => look.Matches(piece))).OfType<LuGemSkinEntry>();
            return looks.All(static look => look.Effects.TrueForAll(IsApplied)) ? "" : " with the look of another piece";
        }

        // Compares the target with what the effect would set. A missing target gives null, which
        // is not equal to true or false, so SetActive then counts as not applied.
        static bool IsApplied(LuGemSkinningEffect effect) => effect.Effect switch
        {
            LuGemSkinningEffect.EffectType.SetActive => effect.TargetObject?.Active == effect.Active,
            LuGemSkinningEffect.EffectType.SetSprite => effect.TargetSprite?.Sprite == effect.NewSprite,
            _ => effect.TargetMesh?.Materials[effect.Index] == effect.NewMaterial,
        };
    }
}
