using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Host.Headless;

namespace Lumbrel.Tests.Presentation;

/// <summary>Makes views of a board and of the reels below it, one square for each unit.</summary>
internal static class BoardScreen
{
    private const int Columns = 7;

    public static LuBoardView MakeBoard(HeadlessHost test) => test.Read(WriteBoard()).Get<LuBoardView>()!;

    public static LuReelView MakeReels(HeadlessHost test) => test.Read(WriteReels()).Get<LuReelView>()!;

    /// <summary>
    /// What is wrong with a view; nothing when it shows the board as the rules have it and no piece is in flight. Levels of
    /// damage that were used up go after two seconds.
    /// </summary>
    public static string FindDifferences(LuBoardView view, LuBoard board)
    {
        var text = new StringBuilder();
        foreach (var child in view.Transform.Children[0].Children.First(static child => child.Object.Name == "Fakes").Children)
            text.Append(CultureInfo.InvariantCulture, $"in flight: {child.Object.Name}\n");
        for (int x = 0; x < view.Dimensions.X; x++)
        {
            for (int y = 0; y < view.Dimensions.Y; y++)
            {
                string shown = string.Join(", ", view.GetGemsInSquare(x, y).Select(static entry => DescribeView(entry.Z, entry.Gem, entry.View)));
                string expected = string.Join(", ", board.GetGemsInSquare(x, y).Select(static entry => Describe(entry.Z, entry.Gem.Pieces, GetLevel)));
                if (expected != shown)
                    text.Append(CultureInfo.InvariantCulture, $"({x}, {y}) shows [{shown}], expected [{expected}]\n");
            }
        }
        return text.ToString();

        static string DescribeView(int z, LuGemGroup gem, LuGemGroupView view) => view.GetNumberOfPieces() == gem.GetPieceCount()
            ? Describe(z, gem.Pieces, piece => view.GetViewForPiece(piece) is { } pieceView ? GetShownLevel(pieceView) : -1)
            : $"{z}: {view.GetNumberOfPieces()} pieces";

        static string Describe(int z, IEnumerable<LuGemPiece> pieces, Func<LuGemPiece, int> getLevel) =>
            $"{z}: {string.Join(" + ", pieces.Select(piece => piece.DebugIdentifier + getLevel(piece)))}";

        // The plain piece has three.
        static int GetLevel(LuGemPiece piece) => Math.Min(piece.ExtraHits, 2);

        static int GetShownLevel(LuGemPieceView view) =>
            Enumerable.Range(0, view.GetNumberOfAnimators()).LastOrDefault(hit => view.GetAnimator(hit).Object.Active);
    }

    public static string WriteBoard() => Write("LuBoardView", rows: 8, middle: 0, "Square", "");

    public static string WriteReels() => Write("LuReelView", rows: 1, middle: -4.75f, "ReelSquare", """ , "PlacementGuide": "./Guide" """);

    private static string Write(string view, int rows, float middle, string square, string more)
    {
        string squares = string.Join(", ", new[] { "Top", "Middle", "Bottom" }.SelectMany(row => new[] { "Even", "Odd" }, (row, parity) =>
            $"\"_boardSquare{row}Prefab{parity}\": \"Test/{square}.prefab\""));
        return $$"""
            {
              "name": "{{view}}", "ZoSlider": {},
              "{{view}}": {
                "_centering": "./Centering", "_gemViewParent": "./Centering/Gems", "_fakeGemViewParent": "./Centering/Fakes",
                "_backgroundParent": "./Centering/Squares", "_gemGroupPrefab": "Test/Group.prefab", "MasterSlider": ".", {{squares}},
                "_boardAligners": [ {{Each(x => $$"""{ "_aligner": [{{Rows(y => $"\"./Centering/Place{x}{y}\"")}}] }""")}} ],
                "_cellButtons": [ {{Each(x => $$"""{ "_button": [{{Rows(y => $"\"./Centering/Place{x}{y}\"")}}] }""")}} ],
                "_offBoardAligners": [ {{Each(x => $"\"./Centering/Above{x}\"")}} ],
                "_boardSquareHighlights": [ { "_tag": "Green", "_prefab": "Test/Mark.prefab" } ],
                "_redXPrefab": "Test/Mark.prefab", "_columnHighlightPrefab": "Test/Mark.prefab",
                "_upRocketPrefab": "Test/Rocket.prefab", "_downRocketPrefab": "Test/Rocket.prefab",
                "_leftRocketPrefab": "Test/Rocket.prefab", "_rightRocketPrefab": "Test/Rocket.prefab"{{more}}
              },
              "children": [
                { "name": "Centering", "children": [
                  { "name": "Squares" }, { "name": "Gems" }, { "name": "Fakes" },
                  {{Each(x => Rows(y => $$"""{ "name": "Place{{x}}{{y}}", "at": {{Place(x, y)}}, "PickArea": { "Size": [1, 1] }, "Zo2DColliderButton": {}, "LuBoardButtonTraits": { "X": {{x}}, "Y": {{y}}, "WhichBoard": "{{(rows > 1 ? "Board" : "Slots")}}" } }"""))}},
                  {{Each(x => $$"""{ "name": "Above{{x}}", "at": {{Place(x, -1)}} }""")}}
                ] },
                { "name": "Guide", "LuGemPlacementGuide": { "_animator": ".", "_renderer": "." }, "Animator": {}, "Picture": {} }
              ]
            }
            """;

        static string Each(Func<int, string> column) => string.Join(", ", Enumerable.Range(0, Columns).Select(column));

        string Rows(Func<int, string> square) => string.Join(", ", Enumerable.Range(0, rows).Select(square));

        string Place(int x, int y) => string.Create(CultureInfo.InvariantCulture, $"[{x - (Columns - 1) / 2}, {middle + (rows - 1) / 2f - y}]");
    }
}
