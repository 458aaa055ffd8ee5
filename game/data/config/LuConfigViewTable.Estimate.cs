/*
 * Works out from a level's definition how many instances of each template to keep ready, and how
 * many square views the board needs. GetPrefabs creates an Estimate, whose Make counts mixes,
 * patterns and events into separate tables and then lets Sum merge them. The tables are keyed by
 * guid, and _prefabs leads from a guid back to its template, so a guid has to be registered there
 * whenever it is counted. Sum comes last because it reads all tables.
 */
using Lumbrel.Backend;
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>
/// Estimates how many instances of each template a level can need at once, so that the pools are full before it starts.
/// </summary>
public sealed partial class LuConfigViewTable
{
    /// <summary>
    /// Patterns of up to this many squares are counted as if they were repeated over the whole
    /// board, larger ones as a single copy.
    /// </summary>
    private const int MostSquaresOfRepeatedPattern = 16;
    private const int InstancesPerReelElement = 4;

    public Dictionary<ZoPrefabAsset, int> GetPrefabs(LuProgressSpot spot, out int boardSquaresNeeded)
    {
        var logic = new LuGameLogic();
        logic.LoadLevel(spot);
        return GetPrefabs(logic, out boardSquaresNeeded);
    }

    public Dictionary<ZoPrefabAsset, int> GetPrefabs(LuGameLogic logic, out int boardSquaresNeeded)
    {
        // The counts pile up in the fields of the Estimate, so each call needs a new one.
        var estimate = new Estimate(this, logic);
        return estimate.Make(out boardSquaresNeeded);
    }

    /// <summary>Adds a count. If the template was already counted, the new count is added to the old one.</summary>
    public static void AddPrefabToDictionary(
        ZoPrefabAsset prefab, Dictionary<string, int> cacheCounts, Dictionary<string, ZoPrefabAsset> guidDictionary, int count)
    {
        string guid = prefab.Guid ?? "";
        // The first template seen for a guid is kept. Templates without a guid share one key.
        guidDictionary.TryAdd(guid, prefab);
        cacheCounts[guid] = cacheCounts.GetValueOrDefault(guid) + count;
    }

    private sealed class Estimate(LuConfigViewTable table, LuGameLogic logic)
    {
        private readonly int _squares = logic.Board.Dimensions.X * logic.Board.Dimensions.Y;
        private readonly int _reelWidth = logic.Reels.Dimensions.X;
        private readonly Dictionary<string, ZoPrefabAsset> _prefabs = [];
        private readonly Dictionary<string, int> _board = [];
        private readonly Dictionary<string, int> _reels = [];
        private readonly Dictionary<string, int> _patterns = [];
        private readonly Dictionary<string, int> _conditions = [];
        /// <summary>
        /// Each slide has its own table, because Sum takes the largest count among the slides
        /// instead of adding them up.
        /// </summary>
        private readonly List<Dictionary<string, int>> _slideBoards = [];
        private readonly List<Dictionary<string, int>> _slideReels = [];
        private readonly LuGemPiece _frog = LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.GoldenFrog);
        private readonly LuGemPiece _ice = LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.Ice);
        private readonly LuGemPiece _vines = LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.Vines);
        /// <summary>
        /// Squares covered by pattern gems outside layer 0. They come on top of the views that are
        /// reckoned from the board's size.
        /// </summary>
        private int _squareViews;

        public Dictionary<ZoPrefabAsset, int> Make(out int boardSquaresNeeded)
        {
            CountBoardMixes();
            CountReelMixes();
            for (int i = 0; i < logic.LevelDefinition.GetNamedPatternCount(); i++)
                CountPattern(logic.LevelDefinition.GetPattern(i));
            for (int i = 0; i < logic.LevelDefinition.GetNamedEventCount(); i++)
                CountEvent(logic.LevelDefinition.GetEvent(i));
            // These counts don't depend on the level. They go into the table of the conditions,
            // which Sum adds to the board and reel counts without a limit.
            AddFixed(LuDefinitionTableGems.Prototype.HBurst, 6);
            AddFixed(LuDefinitionTableGems.Prototype.ABurst, 6);
            AddFixed(LuDefinitionTableGems.Prototype.ColorlessSuperwild, 2);

            // This has to follow CountPattern, which fills _squareViews. A 9 by 9 board without
            // gems in other layers needs 0 + 162 + 9 = 171 views.
            boardSquaresNeeded = _squareViews + 2 * _squares + logic.Board.Dimensions.X;
            return Sum();
        }

        private void CountBoardMixes()
        {
            foreach (string name in logic.LevelDefinition.BoardMixes)
            {
                if (logic.LevelDefinition.GetNamedMix(name) is not { } mix)
                    continue;
                for (int i = 0; i < mix.GetElementCount(); i++)
                {
                    // Adding 0.5 before rounding lifts fractions to the next whole number. On 81
                    // squares a weight of 0.25 gives 60.75, then 61.25 and finally 61. The limit
                    // of 162 holds for the template's total over all mixes, not for one element.
                    int expected = (int)MathF.Round(3 * _squares * mix.GetFractionalWeight(i) + 0.5f, MidpointRounding.ToEven);
                    foreach (var piece in mix.GetGemForElement(i).Pieces)
                        Add(_board, piece, mix.GetGemForElement(i), expected, atMost: 2 * _squares);
                }
            }
        }

        private void CountReelMixes()
        {
            foreach (string name in logic.LevelDefinition.ReelMixes)
            {
                if (logic.LevelDefinition.GetNamedMix(name) is not { } mix)
                    continue;
                for (int i = 0; i < mix.GetElementCount(); i++)
                {
                    // On reels 9 wide, three elements with the same template count 4, 8 and then 9
                    // instead of 12.
                    foreach (var piece in mix.GetGemForElement(i).Pieces)
                        Add(_reels, piece, mix.GetGemForElement(i), InstancesPerReelElement, atMost: _reelWidth);
                }
            }
        }

        private void CountPattern(LuPattern pattern)
        {
            // A deleting pattern puts no gems on the board, so it needs no instances.
            if (Deletes(pattern))
                return;
            int area = pattern.Gems.Dimensions.X * pattern.Gems.Dimensions.Y;
            // On 81 squares a 2 by 2 pattern counts 81 / 4 = 20 copies, and a 5 by 4 one counts 1.
            // The lower bound keeps an empty pattern from causing a division by zero.
            int copies = area is > 0 and <= MostSquaresOfRepeatedPattern ? _squares / area : 1;
            foreach (var (z, gem) in GemsOf(pattern))
            {
                int gemArea = gem.GroupSize.X * gem.GroupSize.Y;
                if (z != 0)
                    _squareViews += gemArea;
                foreach (var piece in gem.Pieces)
                    CountPatternPiece(piece, gem, gemArea, copies);
            }
        }

        private void CountPatternPiece(LuGemPiece piece, LuGemGroup gem, int gemArea, int copies)
        {
            // The frog is looked up with the maker's position and size in its group. A maker with
            // a negative counter adds none.
            if (piece.HasTag(LuGemPiece.Tag.FrogMaker) && piece.TimeUntilAction >= 0)
                Add(_patterns, _frog, gem, copies);
            // What a maker spreads can cover the board, so the count is set to the number of
            // squares. Setting it instead of adding keeps several makers from multiplying it.
            if (piece.HasTag(LuGemPiece.Tag.IceMaker))
                _patterns[Note(_ice, gem.PositionInGroup, gem.GroupSize)] = _squares;
            if (piece.HasTag(LuGemPiece.Tag.VineMaker))
                _patterns[Note(_vines, gem.PositionInGroup, gem.GroupSize)] = _squares;

            if (piece.HasTag(LuGemPiece.Tag.Spreader))
                _patterns[Note(piece, gem.PositionInGroup, gem.GroupSize)] = _squares;
            else
                Add(_patterns, piece, gem, copies);
            if (gemArea > 1)
            {
                // The other squares of a large gem are all counted under position (1, 1). A 2 by 2
                // gem in 20 copies adds 20 * 3 = 60 there, besides the 20 counted for its own
                // position.
                string remainder = Note(piece, new ZoPointInt2d(1, 1), gem.GroupSize);
                _patterns[remainder] = _patterns.GetValueOrDefault(remainder) + copies * (gemArea - 1);
            }
        }

        private void CountEvent(LuGameEvent gameEvent)
        {
            for (int i = 0; i < gameEvent.GetNumberOfPayloads(); i++)
            {
                if (gameEvent.GetPayload(i) is not LuEventPayloadHilight hilight)
                    continue;
                _slideBoards.Add(CountSlide(hilight.GetSlide().BoardPattern));
                _slideReels.Add(CountSlide(hilight.GetSlide().ReelPattern));
            }
            for (int i = 0; i < gameEvent.GetNumberOfConditions(); i++)
            {
                if (gameEvent.GetCondition(i).GetGemForCondition() is not { } gem)
                    continue;
                // Gems of conditions are counted once per condition, and Sum adds them to what the
                // board and reels need.
                foreach (var piece in gem.Pieces)
                    Add(_conditions, piece, gem, 1);
            }
        }

        private Dictionary<string, int> CountSlide(LuConfigPattern configPattern)
        {
            var counts = new Dictionary<string, int>();
            var pattern = LuPattern.MakeFromConfig("", configPattern);
            // A deleting slide yields an empty table, which has no effect on the largest count.
            if (Deletes(pattern))
                return counts;
            foreach (var (_, gem) in GemsOf(pattern))
            {
                foreach (var piece in gem.Pieces)
                    Add(counts, piece, gem, 1);
            }
            return counts;
        }

        private void AddFixed(LuDefinitionTableGems.Prototype prototype, int count)
        {
            var piece = LuDefinitionTableGems.Instance.MakeGem(prototype);
            AddPrefabToDictionary(table.GetPrefab(piece, new ZoPointInt2d(0, 0), new ZoPointInt2d(1, 1)), _conditions, _prefabs, count);
        }

        private Dictionary<ZoPrefabAsset, int> Sum()
        {
            var result = new Dictionary<ZoPrefabAsset, int>();
            foreach (string guid in AllGuids())
            {
                int patterns = Math.Min(_squares, _patterns.GetValueOrDefault(guid));
                int board = _board.GetValueOrDefault(guid);
                // Slides matter only if the patterns need at least as many as the mixes. Patterns
                // 30, mixes 20 and a slide with 40 give 40, but with patterns 20 and mixes 30 the
                // result stays 30.
                if (patterns >= board)
                    board = Math.Max(patterns, Largest(_slideBoards, guid));
                int reels = Math.Max(_reels.GetValueOrDefault(guid), Largest(_slideReels, guid));
                // The lookup in _prefabs can't fail, since Note and AddPrefabToDictionary register
                // the guids they count.
                result[_prefabs[guid]] = _conditions.GetValueOrDefault(guid) + board + reels;
            }
            return result;
        }

        private List<string> AllGuids()
        {
            var guids = new List<string>();
            var seen = new HashSet<string>();
            // A guid is listed once, at its first appearance in this order of tables, so templates
            // found only in slides are included.
            foreach (var counts in (List<Dictionary<string, int>>)[_conditions, _patterns, _board, _reels, .. _slideBoards, .. _slideReels])
            {
                foreach (string guid in counts.Keys)
                {
                    if (seen.Add(guid))
                        guids.Add(guid);
                }
            }
            return guids;
        }

        private static int Largest(List<Dictionary<string, int>> slides, string guid)
        {
            int largest = 0;
            foreach (var counts in slides)
                largest = Math.Max(largest, counts.GetValueOrDefault(guid));
            return largest;
        }

        private static bool Deletes(LuPattern pattern) => pattern.ApplyOperation is LuPattern.Operation.Delete or LuPattern.Operation.DeletePieces;

        private static IEnumerable<(int Z, LuGemGroup Gem)> GemsOf(LuPattern pattern)
        {
            for (int x = 0; x < pattern.Gems.Dimensions.X; x++)
            {
                for (int y = 0; y < pattern.Gems.Dimensions.Y; y++)
                {
                    foreach (var entry in pattern.Gems.GetGemsInSquare(x, y))
                        yield return (entry.Z, entry.Gem);
                }
            }
        }

        private void Add(Dictionary<string, int> counts, LuGemPiece piece, LuGemGroup gem, int count, int atMost = int.MaxValue)
        {
            string guid = Note(piece, gem.PositionInGroup, gem.GroupSize);
            // The limit applies to the running total, so repeated calls can't exceed it.
            counts[guid] = Math.Min(atMost, counts.GetValueOrDefault(guid) + count);
        }

        /// <summary>
        /// Registers the template and returns its guid without counting it. Callers that set a
        /// count themselves use this instead of Add.
        /// </summary>
        private string Note(LuGemPiece piece, ZoPointInt2d position, ZoPointInt2d size)
        {
            var prefab = table.GetPrefab(piece, position, size);
            string guid = prefab.Guid ?? "";
            _prefabs.TryAdd(guid, prefab);
            return guid;
        }
    }
}
