/*
 * For each level, simulated games find the pages, which are the stretches of a game that share one
 * goal. A single real game, kept in one fixed level, then serves as the stage: its goal list and
 * board view are given the saved goal and board, and the offscreen renderer writes the picture.
 * Look collects the scenes during the simulation, and since the boards are copies, they can be
 * drawn after the game has moved on.
 */
using System.Globalization;
using System.Linq;
using System.Numerics;
using Lumbrel.Content.Tests;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Lumbrel.Tests;

namespace Lumbrel.Bench;

/// <summary>
/// Draws the boards of the shipped levels: each page at its beginning, and at the moment when most pieces cover each other.
/// Between the pages only the rules are played, which takes no time.
/// </summary>
internal static class BoardPictures
{
    private const string Help = """
        boards FOLDER [WxH] [LEVEL …]        by default all levels at 540x960

          Writes LEVEL-PAGE.png, and LEVEL-PAGE-covered.png where more covers come later on the same page.
          Board and goals belong to the level; score, spins and reels are always the same.
        """;

    /// <summary>A level without a tutorial, in which the boards are shown.</summary>
    private const string Stage = "S20";

    /// <summary>
    /// Games tried for each level, with seeds 1 to 10. The first one that is won ends the search.
    /// </summary>
    private const int MostGames = 10;
    private const int MostActions = 600;

    public static int Run(ReadOnlySpan<string> words)
    {
        if (words.Length == 0)
        {
            Console.WriteLine(Help);
            return 0;
        }
        string folder = words[0];
        var (width, height) = (540, 960);
        // The second word is a size only if an "x" splits it into exactly two parts; otherwise it
        // is already a level.
        if (words.Length > 1 && words[1].Split('x') is [var across, var down])
            (width, height) = (int.Parse(across, CultureInfo.InvariantCulture), int.Parse(down, CultureInfo.InvariantCulture));
        // Drops the size again. Level names therefore must not contain a small "x".
        string[] levels = [.. words[1..].ToArray().Where(static word => !word.Contains('x', StringComparison.Ordinal))];
        if (levels.Length == 0)
            levels = [.. Directory.GetFiles(Path.Combine(ShippedGame.Package, "Config/Puzzles")).Select(static file => Path.GetFileNameWithoutExtension(file)).Order()];

        // The game draws with this renderer, so it is created second and, as the later using,
        // disposed first.
        using var renderer = new OffscreenRenderer(width, height);
        using var game = new ShippedGame(renderer);
        game.Test.Resize(width, height);
        game.BeginLevel(Stage);
        game.Click(ShippedGame.View<LuPuzzleHudView>().SpinButton);
        game.Wait(3f);
        foreach (string level in levels)
        {
            var pages = FindPages(level);
            for (int i = 0; i < pages.Count; i++)
            {
                ShippedGame.View<LuPuzzleHudView>().GoalList.SetGoal(pages[i].Goal);
                Draw(pages[i].First, $"{level}-{i + 1}.png");
                // A page whose covers never increased has the same scene in both places and gets a
                // single picture.
                if (pages[i].Covered != pages[i].First)
                    Draw(pages[i].Covered, $"{level}-{i + 1}-covered.png");
            }
            Console.WriteLine($"{level}: {pages.Count}");
        }
        return game.Errors.Any() ? 1 : 0;

        void Draw(Scene scene, string file)
        {
            var view = ShippedGame.View<LuBoardView>();
            // A scene without a place of its own is centred by its board; otherwise the position
            // that the level had set is passed on.
            view.RenderBoard(scene.Board, view.CalculateCentering(scene.Board, scene.Place is null, scene.Place ?? default, out _));
            game.Step(2);
            renderer.Take(game.Test.Drawn).Write(Path.Combine(folder, file));
        }
    }

    /// <summary>Returns the pages of the game that got furthest.</summary>
    private static List<Page> FindPages(string name)
    {
        var level = PlayedGame.Load(name);
        List<Page> best = [];
        for (int seed = 1; seed <= MostGames; seed++)
        {
            var game = new SimulatedGame(level, new Random(seed), GreedyPlayer.Choose);
            List<Page> pages = [];
            int actions;
            do
            {
                // Looks before each action, so the untouched board is the first page, while the
                // board after the winning action isn't looked at.
                Look(game.Logic, pages);
                actions = game.Actions;
                // The argument is a total: after 4 actions it is 5. If the count then still stands
                // at 4, nothing more could be played and the loop ends.
                game.Play(actions + 1);
            }
            while (!game.Logic.IsWon() && game.Actions > actions && actions < MostActions);
            // Only a longer list replaces the best one, so among equals the lowest seed counts.
            if (pages.Count > best.Count)
                best = pages;
            if (game.Logic.IsWon())
                break;
        }
        return best;
    }

    /// <summary>
    /// Adds a page when the goal's name differs from that of the last page, and otherwise only
    /// replaces the covered scene when the board has more covers than before. With covers of 40, 38
    /// and 45 on one page, the first scene is the one with 40 and the covered one ends as that with
    /// 45.
    /// </summary>
    private static void Look(LuGameLogic logic, List<Page> pages)
    {
        int covers = CountCovers(logic.Board);
        var goal = logic.LevelDefinition.GetNamedEvent(logic.GoalEventName);
        bool isNew = pages.Count == 0 || pages[^1].Goal?.Name != goal?.Name;
        if (!isNew && covers <= pages[^1].Covers)
            return;
        // The board is copied because the game goes on changing it. The early return above spares
        // the copy for boards that nobody will draw.
        var scene = new Scene(logic.Board.MakeCopyForAI([]), logic.OverrideBoardPosition ? logic.OverriddenBoardPosition : null);
        if (isNew)
            pages.Add(new Page(goal?.MakeCopyForAI([]), scene, scene, covers)); // a copy, because the game goes on counting
        else
            pages[^1] = pages[^1] with { Covered = scene, Covers = covers };
    }

    /// <summary>Returns a measure of how many pieces cover each other: three pieces on one square count more than three on different ones.</summary>
    private static int CountCovers(LuBoard board)
    {
        int covers = 0;
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                int pieces = 0;
                foreach (var (_, gem) in board.GetGemsInSquare(x, y))
                    pieces += gem.GetPieceCount();
                // Squared for each square: three pieces on one square add 9, on three squares only
                // 1 each, together 3.
                covers += pieces * pieces;
            }
        }
        return covers;
    }

    /// <summary>
    /// Place is null unless the level overrides the position of its board.
    /// </summary>
    private sealed record Scene(LuBoard Board, Vector3? Place);

    /// <summary>
    /// Covers is the measure of the Covered scene, which at first is the same as First.
    /// </summary>
    private sealed record Page(LuGameEvent? Goal, Scene First, Scene Covered, int Covers);
}
