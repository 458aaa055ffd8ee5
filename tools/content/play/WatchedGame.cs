using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Content.Play;

/// <summary>One game with a record of each action.</summary>
internal sealed class WatchedGame
{
    /// <summary>
    /// The number of last pieces of a goal. If a goal has no more than these, such as one giant, there is no hunt for the last
    /// ones.
    /// </summary>
    private const int Last = 2;

    private readonly SimulatedGame _game;
    private readonly Dictionary<LuGemGroup, (ZoPointInt2d Square, int Since)> _resting = [];
    private readonly List<(int Score, int SpinsMade)> _actions = [(0, 0)];
    private string _goal = "";

    public WatchedGame(LuConfigLevel level, int seed, SimulatedGame.Chooser choose)
    {
        _game = new SimulatedGame(level, new Random(seed), choose) { CombinesPowerups = false };
        Look();
    }

    public LuGameLogic Logic => _game.Logic;
    public int Actions => _game.Actions;
    public bool IsWon => Logic.IsWon();

    /// <summary>In the order in which they appeared.</summary>
    public List<Quest> Quests { get; } = [];

    /// <summary>The number of shots for which a piece on its way to the bottom stayed in a square, with one entry per stay.</summary>
    public List<(ZoPointInt2d Square, int Shots)> Rests { get; } = [];

    private int Shots => _game.Actions - Logic.SpinsMade;

    /// <summary>Plays this number of actions, or fewer if the game ends.</summary>
    public void Play(int mostActions)
    {
        while (Actions < mostActions && PlayOne())
        {
        }
        foreach (var rest in _resting.Values)
            Rests.Add((rest.Square, Shots - rest.Since));
        _resting.Clear();
    }

    /// <summary>Returns whether the game continues.</summary>
    public bool PlayOne()
    {
        int before = _game.Actions;
        _game.Play(before + 1);
        if (_game.Actions == before)
            return false;
        _actions.Add((Logic.Board.Score, Logic.SpinsMade));
        Look();
        return !IsWon;
    }

    /// <summary>Returns the final score of a player with this speed, including all bonuses at the end of a match.</summary>
    public int GetFinalScore(double secondsAnAction, double secondsOfMatch)
    {
        var scoring = LuGameConfig.Instance.ScoringTable;
        int actions = Math.Min(Actions, (int)(secondsOfMatch / secondsAnAction));
        int score = _actions[actions].Score + (int)(secondsOfMatch - actions * secondsAnAction) * scoring.BonusPerSecond;
        return IsWon && actions == Actions ? score + Logic.SpinsRemaining * scoring.BonusPerUnusedSpin + scoring.VictoryBonus : score;
    }

    private void Look()
    {
        LookAtGoal();
        LookAtFallingTreasures();
    }

    private void LookAtGoal()
    {
        if (Logic.GoalEventName != _goal)
        {
            foreach (var quest in Quests)
                quest.Finish(Shots, Actions);
            _goal = Logic.GoalEventName;
            var goal = Logic.LevelDefinition.GetNamedEvent(_goal);
            for (int i = 0; i < goal?.GetNumberOfConditions(); i++)
                Quests.Add(new Quest(_goal, goal.GetCondition(i)));
        }
        foreach (var quest in Quests)
            quest.Look(Shots, Actions);
    }

    private void LookAtFallingTreasures()
    {
        var present = new HashSet<LuGemGroup>();
        for (int x = 0; x < Logic.Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Logic.Board.Dimensions.Y; y++)
            {
                if (Logic.Board.GetGemAt(x, y, 0) is not { } gem || !gem.Pieces.Exists(static piece => piece.HasTag(Tag.MatchAtBottom)))
                    continue;
                present.Add(gem);
                var square = new ZoPointInt2d(x, y);
                if (_resting.TryGetValue(gem, out var rest) && rest.Square == square)
                    continue;
                if (_resting.ContainsKey(gem))
                    Rests.Add((rest.Square, Shots - rest.Since));
                _resting[gem] = (square, Shots);
            }
        }
        foreach (var (gem, rest) in _resting.Where(entry => !present.Contains(entry.Key)).ToArray())
        {
            Rests.Add((rest.Square, Shots - rest.Since));
            _resting.Remove(gem);
        }
    }

    /// <summary>One condition of a goal, and the time at which it was met.</summary>
    internal sealed class Quest(string goal, LuEventCondition condition)
    {
        public string Goal { get; } = goal;
        public string Piece { get; } = condition.GetGemForCondition()?.GetTopmostPiece()?.DebugIdentifier ?? "";
        public bool IsAboutGems { get; } = condition.GetGemForCondition()?.GetTopmostPiece()?.HasTag(Tag.BasicGem) == true;

        /// <summary>The number of shots for the last pieces so far. Null while there are more pieces left.</summary>
        public int? HuntedFor { get; private set; }

        /// <summary>The number of the action that met it.</summary>
        public int? MetAt { get; private set; }

        private int _huntedSince;

        public void Look(int shots, int actions)
        {
            if (MetAt is not null || condition.GetRequiredProgress() < 0)
                return;
            if (condition.GetProgress() >= condition.GetRequiredProgress())
                Finish(shots, actions);
            else if (HuntedFor is not null)
                HuntedFor = shots - _huntedSince;
            else if (condition.GetRequiredProgress() > Last && condition.GetProgress() >= condition.GetRequiredProgress() - Last)
                (HuntedFor, _huntedSince) = (0, shots);
        }

        public void Finish(int shots, int actions)
        {
            if (MetAt is not null)
                return;
            if (condition.GetRequiredProgress() > Last)
                HuntedFor = HuntedFor is null ? 0 : shots - _huntedSince;
            MetAt = actions;
        }
    }
}
