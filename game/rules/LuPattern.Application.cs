/*
 * Carries out one application of a pattern on a board, layer by layer. Apply creates an instance
 * before it changes any square, because an overwriting pattern must first record which groups are
 * there, and then calls ApplyLayer for each occupied layer under the pattern. The pattern's
 * operation decides whether groups are destroyed, placed or altered piece by piece. The board
 * changes at once, and every destroyed or created piece is reported to the shared result tree,
 * root, in the order in which it happens.
 */
using System.Linq;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

public sealed partial class LuPattern
{
    /// <summary>Applies the pattern to a board once.</summary>
    private sealed class Application(LuPattern pattern, LuBoard board, LuMoveResults root, LuGameLogic logic)
    {
        /// <summary>
        /// The groups that lay on the board before an overwriting pattern. The pattern may place parts of a big object on squares
        /// where it is blank itself, and must not delete those parts again.
        /// </summary>
        private readonly HashSet<LuGemGroup>? _foundGems = pattern.ApplyOperation == Operation.Overwrite ? FindGems(board) : null;

        /// <summary>
        /// The template is the pattern's group for this layer, or null where the pattern is blank.
        /// A blank changes the board only under Overwrite; the other operations fall through the
        /// switch.
        /// </summary>
        public void ApplyLayer(ZoPointInt3d position, LuGemGroup? template)
        {
            var gem = board.GetGemAt(position);
            // Without a filter the comparison is with null, so every layer passes. An empty layer
            // is put to the filter as null.
            if (pattern.Filter?.Matches(gem) == false)
                return;
            switch (pattern.ApplyOperation)
            {
                case Operation.Overwrite:
                    // If a pattern's object at x = 2 also covers x = 3, the later visit to x = 3
                    // finds a group that is not in the set and spares it.
                    if (gem is not null && (template is not null || _foundGems!.Contains(gem)))
                        DestroyWhole(gem, position);
                    if (template is not null)
                        Place(template, position);
                    break;
                case Operation.Replace when template is not null:
                    if (gem is not null)
                        DestroyWhole(gem, position);
                    Place(template, position);
                    break;
                case Operation.AddPieces when template is not null:
                    foreach (var piece in template.Pieces)
                        AddPiece(piece, position);
                    break;
                case Operation.Delete when template is not null && gem is not null:
                    RemovePieces(gem, position, static _ => true);
                    board.RemoveGemAt(position);
                    break;
                case Operation.DeletePieces when template?.GetPieceCount() > 0 && gem is not null:
                    // Here a missing filter matches nothing, so no piece goes. With a filter, the
                    // group has already had to match as a whole.
                    RemovePieces(gem, position, piece => pattern.Filter?.Matches(piece) == true);
                    if (gem.GetPieceCount() == 0)
                        board.RemoveGemAt(position);
                    break;
            }
        }

        private static HashSet<LuGemGroup> FindGems(LuBoard board)
        {
            var found = new HashSet<LuGemGroup>();
            for (int x = 0; x < board.Dimensions.X; x++)
            {
                for (int y = 0; y < board.Dimensions.Y; y++)
                    found.UnionWith(board.GetGemsInSquare(x, y).Select(static entry => entry.Gem));
            }
            return found;
        }

        private void DestroyWhole(LuGemGroup gem, ZoPointInt3d position)
        {
            board.RemoveGemAt(position);
            foreach (var piece in gem.Pieces)
                ReportDestroyed(piece, gem, position);
        }

        /// <summary>Removes pieces from a group, starting at the bottom.</summary>
        private void RemovePieces(LuGemGroup gem, ZoPointInt3d position, Predicate<LuGemPiece> isRemoved)
        {
            // Counting down keeps the indexes still to come valid after a removal. If three pieces
            // shrink to one in the first step, index 1 is skipped and index 0 is still checked.
            for (int index = gem.GetPieceCount() - 1; index >= 0; index--)
            {
                // A revealed piece may already have left by itself.
                if (index >= gem.GetPieceCount() || !isRemoved(gem.GetPieceAt(index)))
                    continue;
                var piece = gem.GetPieceAt(index);
                ReportDestroyed(piece, gem, position);
                root.AddIfAny(gem.RemovePieceWithResults(piece, position, board, ref logic.RandomState));
            }
        }

        private void Place(LuGemGroup template, ZoPointInt3d position)
        {
            // The board gets a copy, so play does not alter the pattern's own group.
            var gem = new LuGemGroup(template);
            board.InsertGemAt(gem, position);
            for (int index = 0; index < gem.GetPieceCount(); index++)
                ReportCreated(gem.GetPieceAt(index), gem, index, position);
            gem.OnSpawned(null, board, position, root, logic, 0);
        }

        private void AddPiece(LuGemPiece template, ZoPointInt3d position)
        {
            // Looked up anew for each piece, so that on an empty layer the second piece joins the
            // group that the first one inserted.
            var gem = board.GetGemAt(position);
            if (gem is null)
                board.InsertGemAt(gem = new LuGemGroup(), position);
            var piece = new LuGemPiece(template);
            gem.AddPiece(piece);
            // Index 0 is the top of a group; the bottom piece has the last index.
            ReportCreated(piece, gem, 0, position);
            gem.OnSpawned(piece, board, position, root, logic, 0);
        }

        private void ReportDestroyed(LuGemPiece piece, LuGemGroup gem, ZoPointInt3d position) => root.AddResultingAction(
            LuMoveResultsGemPieceDestroyed.GetFromPool(0f, LuMoveResultsGemPieceDestroyed.Reason.ApplyPattern, position, piece, gem, null));

        /// <summary>Reports a new piece. A rocket placed by a pattern may turn from the first move on.</summary>
        private void ReportCreated(LuGemPiece piece, LuGemGroup gem, int index, ZoPointInt3d position)
        {
            if (piece.HasTag(LuGemPiece.Tag.Burst))
                piece.Paused = false;
            root.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(
                0f, LuMoveResultsGemPieceCreated.Reason.ApplyPattern, position, piece, gem, index, null));
        }
    }
}
