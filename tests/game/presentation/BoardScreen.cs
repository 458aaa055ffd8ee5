/*
 * Builds the views that the tests need from scene text, without the game's own screens. WriteBoard
 * and WriteReels pass their sizes, prefabs and extra properties to Write, which generates the
 * parents, one child per square and the references between them. MakeBoard and MakeReels have the
 * host read that text and return the view component. The prefabs and sounds named in it must exist
 * under Test when the text is read.
 */
using System.Globalization;
using System.Linq;
using Lumbrel.Presentation;
using Zorlane.Host.Headless;

namespace Lumbrel.Tests.Presentation;

/// <summary>Creates views of a board and of the reels below it, with one unit per square.</summary>
internal static class BoardScreen
{
    private const int Columns = 7;

    public static LuBoardView MakeBoard(HeadlessHost test) => test.Read(WriteBoard()).Get<LuBoardView>()!;

    public static LuReelView MakeReels(HeadlessHost test) => test.Read(WriteReels()).Get<LuReelView>()!;

    public static string WriteBoard() => Write("LuBoardView", rows: 8, middle: 0, "Square", "");

    /// <summary>
    /// The board's squares end at -4, as its last row lies at -3.5. With the middle at -4.75 the
    /// reels begin at -4.25, a quarter of a unit lower. The extra text starts with a comma because
    /// it follows the last property of the view.
    /// </summary>
    public static string WriteReels() => Write("LuReelView", rows: 1, middle: -4.75f, "ReelSquare", """
        , "PlacementGuide": "./Guide",
        "_slotHighlightAudio": "Test/Click.settings", "_noReelGemAudio": "Test/Click.settings", "_reelTapAudio": "Test/Click.settings", "_autoSpinAudio": "Test/Click.settings"
        """);

    private static string Write(string view, int rows, float middle, string square, string more)
    {
        // Three rows times two parities give six properties, from _boardSquareTopPrefabEven to
        // _boardSquareBottomPrefabOdd, and they share one prefab.
        string squares = string.Join(", ", new[] { "Top", "Middle", "Bottom" }.SelectMany(row => new[] { "Even", "Odd" }, (row, parity) =>
            $"\"_boardSquare{row}Prefab{parity}\": \"Test/{square}.prefab\""));
        // Aligners and buttons point to the same child, Place followed by column and row. The
        // names stay distinct while both numbers have one digit. More than one row makes the
        // buttons belong to the board, a single row to the slots. Marks exist for Colorless, Green
        // and Red only, and a test counts on blue having none.
        return $$"""
            {
              "name": "{{view}}", "ZoSlider": {},
              "{{view}}": {
                "_centering": "./Centering", "_gemViewParent": "./Centering/Gems", "_fakeGemViewParent": "./Centering/Fakes",
                "_backgroundParent": "./Centering/Squares", "_gemGroupPrefab": "Test/Group.prefab", "MasterSlider": ".", {{squares}},
                "_boardAligners": [ {{Each(x => $$"""{ "_aligner": [{{Rows(y => $"\"./Centering/Place{x}{y}\"")}}] }""")}} ],
                "_cellButtons": [ {{Each(x => $$"""{ "_button": [{{Rows(y => $"\"./Centering/Place{x}{y}\"")}}] }""")}} ],
                "_offBoardAligners": [ {{Each(x => $"\"./Centering/Above{x}\"")}} ],
                "_boardSquareHighlights": [ {{string.Join(", ", "Colorless Green Red".Split(' ').Select(tag => $$"""{ "_tag": "{{tag}}", "_prefab": "Test/Mark.prefab" }"""))}} ], "_cantHammerAudio": "Test/Click.settings",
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

        // Goes through the columns outside and, with Rows, through the rows inside, so the lists
        // run down one column after another.
        static string Each(Func<int, string> column) => string.Join(", ", Enumerable.Range(0, Columns).Select(column));

        string Rows(Func<int, string> square) => string.Join(", ", Enumerable.Range(0, rows).Select(square));

        // Column 0 lies at -3 and row 0 of the board at 3.5, and y falls by one per row; row -1
        // gives the places above the board. The invariant culture keeps a decimal comma from
        // splitting a number in two.
        string Place(int x, int y) => string.Create(CultureInfo.InvariantCulture, $"[{x - (Columns - 1) / 2}, {middle + (rows - 1) / 2f - y}]");
    }
}
