/*
 * Runs the shipped game headlessly and executes a script of steps, each of which presses, waits or
 * changes the game's state. Steps advance the game through its test driver, which calls PlayFrame
 * for each frame; there the frame is played and, while filming is on, its picture and sound are
 * recorded. Run sets everything up in a fixed order: language and sizes, then the game, then the
 * other options, then the script. Develop finally writes what was collected, even if a step
 * failed.
 */
using System.Globalization;
using System.Linq;
using System.Numerics;
using Lumbrel.Content.Tests;
using Lumbrel.Data;
using Lumbrel.Desktop;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Bench;

/// <summary>Plays a level from a script, with frames of equal length, and records pictures and sound.</summary>
internal sealed class Film : IDisposable
{
    private const string Help = """
        film LEVEL [options] -- STEPS        LEVEL is S01 to C20, T01 to T06, or "menu"

          --to FILE       a strip of all pictures; a name without ".png" is a folder for single pictures (film.png)
          --size WxH      of the window (540x960)
          --seed N        the seed of reels and refills (1)
          --every N       record every n-th frame only (1)
          --rate N        frames per second (60). Steps and numbers count 1/60 s at any rate, so a script shows the same moments.
          --part C,R,W,H  record W by H squares from column C and row R on; 0,0 is the upper left one, and 2.5 or -1 are allowed
          --columns N     of the strip (10)
          --numbers       write the time on each picture, in frames of 1/60 s
          --sound FILE    the mixer's sound of the filmed frames as WAV, and beside it the list of what played (FILE.plays)
          --language xx   of texts and numbers: de, en, … (en)
          --match A=1,B=2 sets parameters of the match: OverrideSpins=1 soon shows the offer of another spin, SpinCost=9000 its price

        Steps, one after the other:
          3,4             press this column and row; "hold:3,4" keeps it pressed until "release", "point:3,4" only points there.
                          Row 8 is the reels.
          20              wait for so many frames of 1/60 s
          next            wait for the player's next turn; "until:STATE" waits for another state, as printed while filming
          spin pause end  press the button with this name; "press:NAME" presses any other button or switch ("press:Next/Card" the one in "Next"), "key:Escape" a key
          best            the best move at hand; "best:12" plays twelve and waits for each, until the match ends;
                          "best:200,60" thinks for 60 frames before each, as a player would
          find:N          plays on until a match of N pieces can be shot, then points there; "find:burst" until there is something to fire
          fire, hold      press where the pointer is; hold it there
          lay:3,4=Ice*1+RedNormal   puts pieces on a square, the topmost first; "*1" takes another hit
          hint:3,4        marks a square as a possible move, without waiting for the game's own hint
          goals:N         completes N goals, with a move after each, for later pages or the end of a level
          level:S02       begins another level, whatever state this one is in; its introduction has 30 frames per second
          score:N         adds N points, to see a long number on all screens
          left:N          leaves at most N to do of each goal, for the end of a match
          match           lets the tournament begin a match; use "menu" and "press:Play" before it
          size:WxH        resizes the window
          away            minimises the window and comes back to it
          action, cut     start filming, stop filming. Without "action" all steps are filmed.
        """;

    /// <summary>The frames per second in which scripts count.</summary>
    private const double ScriptRate = 60;

    /// <summary>
    /// The limit of a single wait. Beyond it Wait throws, which ends the script.
    /// </summary>
    private const double MostSeconds = 30;

    private readonly OffscreenRenderer _renderer;
    private readonly ShippedGame _game;
    private readonly List<FilmPicture> _pictures = [];
    private readonly List<float> _samples = [];
    private readonly List<string> _plays = [];
    private readonly LocalTournament _tournament = new();
    /// <summary>
    /// The state printed last. It is empty at first, so the first filmed frame prints its state.
    /// </summary>
    private string _file = "film.png", _state = "";
    private string? _sound;
    private Vector4? _part;
    /// <summary>
    /// The last two are positions in lists that the host keeps extending: entries before _answered
    /// and _heard have been dealt with. _filmed also counts the frames that --every leaves without
    /// a picture.
    /// </summary>
    private int _every = 1, _rate = (int)ScriptRate, _columns = 10, _seed = 1, _filmed, _answered, _heard;
    private bool _isFilming, _hasNumbers;

    private Film(int width, int height)
    {
        _renderer = new OffscreenRenderer(width, height);
        _game = new ShippedGame(_renderer);
    }

    private double Frame => 1.0 / _rate;

    /// <summary>The filmed time, in 1/60 s.</summary>
    private int Now => (int)Math.Round(_filmed * ScriptRate / _rate);

    public static int Run(ReadOnlySpan<string> words)
    {
        // Words before "--" are the level and the options, those after it the steps. Without the
        // separator only the help is printed, as an error unless there were no words at all.
        int split = words.IndexOf("--");
        if (words.Length == 0 || split < 0)
        {
            Console.WriteLine(Help);
            return words.Length == 0 ? 0 : 1;
        }
        string[] options = words[1..split].ToArray(), steps = words[(split + 1)..].ToArray();
        // The language has to be set before the game is created, but Read needs the finished film.
        // That is why this option and the size are picked out here in advance.
        if (Array.IndexOf(options, "--language") is >= 0 and var place)
            CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new CultureInfo(options[place + 1]);

        // The renderer needs the largest of all sizes in the script.
        var first = (Width: 540, Height: 960);
        if (Array.IndexOf(options, "--size") is >= 0 and var at)
            first = ReadSize(options[at + 1]);
        var sizes = steps.Where(static step => step.StartsWith("size:", StringComparison.Ordinal)).Select(static step => ReadSize(step[5..])).Append(first).ToList();
        // Width and height are maximised separately: sizes of 540x960 and 960x540 need a renderer
        // of 960x960. The window is then set to the first size.
        using var film = new Film(sizes.Max(static size => size.Width), sizes.Max(static size => size.Height));
        film._game.Test.Resize(first.Width, first.Height);
        film.Read(options);
        bool isPlayed = film.TryPlay(words[0], steps);
        // Also runs after a failed step, so that the pictures up to there can show what went
        // wrong.
        film.Develop();
        return isPlayed && !film._game.Errors.Any() ? 0 : 1;
    }

    /// <summary>
    /// The game uses the renderer, so it goes first.
    /// </summary>
    public void Dispose()
    {
        _game.Dispose();
        _renderer.Dispose();
    }

    private static (int Width, int Height) ReadSize(string text)
    {
        var numbers = ReadNumbers(text, 'x');
        return ((int)numbers[0], (int)numbers[1]);
    }

    /// <summary>
    /// Always reads a point as the decimal sign, whatever --language has set. Callers that need
    /// whole numbers cut off the fraction.
    /// </summary>
    private static float[] ReadNumbers(string text, char separator) => [.. text.Split(separator).Select(static number => float.Parse(number, CultureInfo.InvariantCulture))];

    /// <summary>
    /// Takes options in pairs of name and value. "--numbers" has no value and continues past the
    /// second increment at the end of the loop: in "--numbers --seed 3", index 0 is a switch, and
    /// index 1 takes the "3" and skips it.
    /// </summary>
    private void Read(string[] options)
    {
        for (int i = 0; i < options.Length; i++)
        {
            string value = i + 1 < options.Length ? options[i + 1] : "";
            switch (options[i])
            {
                case "--numbers":
                    _hasNumbers = true;
                    continue;
                case "--to":
                    _file = value;
                    break;
                case "--seed":
                    _seed = int.Parse(value, CultureInfo.InvariantCulture);
                    break;
                case "--every":
                    _every = int.Parse(value, CultureInfo.InvariantCulture);
                    break;
                case "--rate":
                    _rate = int.Parse(value, CultureInfo.InvariantCulture);
                    break;
                case "--columns":
                    _columns = int.Parse(value, CultureInfo.InvariantCulture);
                    break;
                case "--sound":
                    _sound = value;
                    break;
                case "--part":
                    var numbers = ReadNumbers(value, ',');
                    _part = new Vector4(numbers[0], numbers[1], numbers[2], numbers[3]);
                    break;
                case "--match":
                    // "A=1,B=2" becomes a dictionary with two entries. The parameters have to be
                    // set before Play begins the level.
                    ShippedGame.SetParameters(value.Split(',').Select(static parameter => parameter.Split('=')).ToDictionary(static pair => pair[0], static pair => pair[1]));
                    break;
                // Run has already applied these two; only their values have to be skipped.
                case "--size" or "--language":
                    break;
                default:
                    throw new ArgumentException($"\"{options[i]}\" is not an option of film.");
            }
            i++;
        }
    }

    /// <summary>A step that fails ends the film. What was recorded until then is kept.</summary>
    private bool TryPlay(string level, string[] steps)
    {
        try
        {
            Play(level, steps);
            return true;
        }
        catch (Exception e) when (e is ArgumentException or TimeoutException)
        {
            Console.WriteLine(e.Message);
            return false;
        }
    }

    private void Play(string level, string[] steps)
    {
        if (level != "menu")
            _game.BeginLevel(level, _seed);
        // Set after the first level has begun, so its introduction isn't filmed. With "menu" no
        // level begins, and filming can start with the first step.
        _game.Test.PlayFrame = PlayFrame;
        // If the script contains "action" anywhere, nothing is recorded before that step.
        _isFilming = !steps.Contains("action");
        foreach (string step in steps)
        {
            // Only the first colon separates the name from its value. A step without one, such as
            // "20" or "3,4", gets an empty value.
            int colon = step.IndexOf(':', StringComparison.Ordinal);
            if (colon < 0)
                Do(step, "");
            else
                Do(step[..colon], step[(colon + 1)..]);
        }
    }

    private void Develop()
    {
        foreach (string error in _game.Errors)
            Console.WriteLine(error);
        // For a folder the list is empty, because PlayFrame has already written each picture by
        // itself.
        if (_pictures.Count > 0 && _file.EndsWith(".png", StringComparison.Ordinal))
            FilmPicture.Join(_pictures, _columns).Write(_file);
        if (_sound is not null)
        {
            WaveFile.Write(_sound, _samples);
            // Each moment takes two samples, one per channel, hence the division by twice the
            // rate. The closing line gives the length of the recording.
            _plays.Add(FormattableString.Invariant($"{_samples.Count / (2.0 * WaveFile.Rate):0.0000} end"));
            File.WriteAllLines(Path.ChangeExtension(_sound, ".plays"), _plays);
        }
        Console.WriteLine($"{_filmed} frames filmed: {Path.GetFullPath(_file)}");
    }

    private void Do(string step, string value)
    {
        // Null while no puzzle is running, for example in the menu. The steps that use the HUD
        // therefore need a level on the screen.
        var hud = ZoGlobals.Instance.Contains<LuPuzzleController>() ? ShippedGame.View<LuPuzzleHudView>() : null;
        switch (step)
        {
            case "action" or "cut":
                _isFilming = step == "action";
                break;
            case "next":
                Wait(() => _game.State == LuStateWaitingForAction.Name, step);
                break;
            case "until":
                Wait(() => _game.State == value, value);
                break;
            case "spin":
                Press(hud!.SpinButton.Object);
                break;
            case "pause":
                Press(hud!.PauseButton.Object);
                break;
            case "end":
                Press(hud!.EndButton.Object);
                break;
            case "press":
                Press(FindButton(value));
                break;
            case "key":
                // A name that isn't a key throws an ArgumentException, which TryPlay prints as the
                // end of the film.
                _game.Test.Tap(Enum.Parse<Key>(value));
                Step(2);
                break;
            case "point" or "hold":
                // Without a square the pointer stays where it is, so a plain "hold" after "find"
                // presses the place just found.
                if (value != "")
                    _game.Test.PointAt(FindSquare(value));
                if (step == "hold")
                    _game.Test.SetPressed(true);
                Step(1);
                break;
            case "release":
                _game.Test.SetPressed(false);
                Step(1);
                break;
            case "away":
                _game.LeaveAndComeBack();
                Step(1);
                break;
            case "size":
                var (width, height) = ReadSize(value);
                _game.Test.Resize(width, height);
                Step(1);
                break;
            case "best":
                var level = ShippedGame.Logic;
                // "best" gives one move, "best:12" twelve, and "best:200,60" up to 200 with 60
                // frames of 1/60 s before each.
                float[] numbers = value == "" ? [1] : ReadNumbers(value, ',');
                for (int moves = (int)numbers[0]; moves > 0 && !level.HasCompletedLevel; moves--)
                {
                    PlayFor(numbers.Length > 1 ? (int)numbers[1] : 0);
                    PressBest();
                    // A plain "best" returns right after the press, so the following steps run
                    // while the move is still being shown. The completed level is part of the
                    // condition because the player may get no further turn after it.
                    if (value != "")
                        Wait(() => _game.State == LuStateWaitingForAction.Name || level.HasCompletedLevel, step);
                }
                break;
            case "find":
                Find(value);
                break;
            case "fire":
                _game.Test.SetPressed(true);
                _game.Test.SetPressed(false);
                Step(2);
                break;
            case "lay":
                Lay(value);
                break;
            case "hint":
                var place = ReadNumbers(value, ',');
                var square = ShippedGame.View<LuBoardView>().GetSquareAnimator((int)place[0], (int)place[1], 0);
                square.SetHintColor(null, useTappingHandInstead: false);
                // The task isn't awaited, so the script goes on at once; the idle state is queued
                // to follow this one.
                square.StartState(LuBoardSquareAnimator.AnimationState.BeingHinted, 0f).Forget();
                square.QueueState(LuBoardSquareAnimator.AnimationState.BeingHintedIdle);
                break;
            case "goals":
                // Stops early when the level is complete, so a number above the goals that are
                // left does no harm. Each goal is followed by 180/60 = 3 s for its consequences.
                for (int goals = int.Parse(value, CultureInfo.InvariantCulture); goals > 0 && !ShippedGame.Logic.HasCompletedLevel; goals--)
                {
                    _game.MeetGoal(Frame);
                    PlayFor(180);
                }
                break;
            case "match":
                _game.BeginMatch();
                Step(1);
                break;
            case "level":
                // Unlike the level at the start, this one begins with PlayFrame already in place,
                // so its introduction is recorded if filming is on.
                _game.BeginLevel(value, _seed);
                break;
            case "score":
                ShippedGame.Logic.Board.AddScore(int.Parse(value, CultureInfo.InvariantCulture), LuBoard.ScoreCategory.PlayGems);
                // The score was added directly to the board, outside a move, so the view has to be
                // told separately.
                hud!.ScoreView.SetScore(ShippedGame.Logic.Board.Score, instantly: true);
                break;
            case "left":
                ShippedGame.LeaveToDo(int.Parse(value, CultureInfo.InvariantCulture));
                break;
            default:
                // The comma is tested first, because "3,4" isn't an integer and would otherwise be
                // rejected as an unknown step.
                if (value == "" && step.Contains(',', StringComparison.Ordinal))
                    Press(FindSquare(step));
                else
                    PlayFor(int.TryParse(step, CultureInfo.InvariantCulture, out int frames) ? frames : throw new ArgumentException($"\"{step}\" is not a step of film."));
                break;
        }
    }

    private void Step(int frames) => _game.Test.Step(frames, Frame);

    private void Press(SceneObject what)
    {
        _game.Test.Tap(what);
        Step(2);
    }

    /// <summary>Plays for so many 1/60 s, rounded up to whole frames.</summary>
    private void PlayFor(int frames) => Step((int)Math.Ceiling(frames * _rate / ScriptRate));

    /// <summary>
    /// Steps the game until the condition holds. The exception names the state in which the game
    /// got stuck, and TryPlay prints it.
    /// </summary>
    private void Wait(Func<bool> condition, string what)
    {
        if (!_game.Test.StepUntil(condition, MostSeconds, Frame))
            throw new TimeoutException($"Waited for \"{what}\", the game is in \"{_game.State}\".");
    }

    /// <summary>
    /// The test driver calls this for each frame in place of the plain host step, so it has to play
    /// the frame itself and pass on the host's answer. The tournament is served even when nothing
    /// is filmed, because the match depends on it.
    /// </summary>
    private bool PlayFrame(double seconds)
    {
        bool goesOn = _game.Test.Host.Step(seconds);
        ShowResult();
        if (!_isFilming)
            return goesOn;
        if (_game.State != _state)
            Console.WriteLine($"{Now,5}  {_state = _game.State}");
        // Comes before the test for --every, since sound with left-out frames would have gaps;
        // only pictures are thinned out.
        if (_sound is not null)
            Record();
        // With --every 3 the frames 0, 3 and 6 get pictures. Single files keep these numbers, so
        // their names have the same gaps.
        if (_filmed % _every == 0)
        {
            var picture = _renderer.Take(_game.Test.Drawn);
            // Cut before the time is written, so that the number lies within the part that is
            // kept.
            if (_part is { } part)
                picture = Cut(picture, part);
            if (_hasNumbers)
                picture.Number(Now);
            if (_file.EndsWith(".png", StringComparison.Ordinal))
                _pictures.Add(picture);
            else
                picture.Write(Path.Combine(_file, $"{_filmed:D4}.png"));
        }
        // Counts each filmed frame, with or without a picture, because Now derives the time from
        // it.
        _filmed++;
        return goesOn;
    }

    /// <summary>Records the last frame's samples, and lists the sounds that have started: second, name, volume and pitch.</summary>
    private void Record()
    {
        var samples = _game.Test.Samples;
        var played = _game.Test.Played;
        // The audio clock's time at the first recorded sample: at 12 s with 3 s recorded,
        // including this frame, it is 9, and a sound that began at 9.5 is listed at 0.5. It has to
        // be computed before the new samples are appended, or they would count twice.
        double start = _game.Test.Host.Audio.Now - (_samples.Count + samples.Length) / (2.0 * WaveFile.Rate);
        _samples.AddRange(samples);

        // The music started before the recording.
        if (_plays.Count == 0)
            _heard = Math.Max(0, played.ToList().FindLastIndex(static sound => IsMusic(sound.Voice)));
        for (; _heard < played.Count; _heard++)
        {
            var (sound, voice, at) = played[_heard];
            // Effects from before the recording are left out, but music that is already playing is
            // heard in it, so it is listed with a negative second.
            if (at < start && !IsMusic(voice))
                continue;
            // The volume setting for music isn't part of the voice's own volume, so it is
            // multiplied in here.
            float volume = voice.Volume * (IsMusic(voice) ? ZoSoundManager.Instance.GetMusicVolume() : 1f);
            _plays.Add(FormattableString.Invariant($"{at - start:0.0000} {sound.Name} {volume:0.000} {voice.Pitch:0.00000}"));
        }
    }

    private static bool IsMusic(Voice voice) => voice.Group == ZoSoundManager.Instance.MusicMixerGroup;

    /// <summary>Shows the tournament's own screen at the end of a match, as in the real game.</summary>
    private void ShowResult()
    {
        const string report = "ReportFinalScore ";
        // Goes through the requests that came since the last frame, each once. "ReportFinalScore
        // 12480" hands 12480 to the local tournament; others are passed over.
        for (; _answered < _game.Test.Asked.Count; _answered++)
        {
            if (_game.Test.Asked[_answered] is var asked && asked.StartsWith(report, StringComparison.Ordinal))
                _tournament.ReportFinalScore(int.Parse(asked.AsSpan(report.Length), CultureInfo.InvariantCulture));
        }
    }

    /// <summary>
    /// Converts squares into pixels by measuring where two neighbouring squares are on the screen
    /// now, so it follows a resized window or a moved board.
    /// </summary>
    private FilmPicture Cut(FilmPicture picture, Vector4 part)
    {
        var screen = _game.Test.Host.Screen;
        var first = screen.Find(FindSquare(0, 0).Transform);
        float square = screen.Find(FindSquare(1, 0).Transform).X - first.X;
        // The measured points are centres, so half a square leads to the edge: with the first
        // centre at 60 and squares of 70, column 0 starts at 25 and column 2.5 at 200. The screen
        // counts upwards but the picture downwards, hence the height minus Y.
        float left = first.X + (part.X - 0.5f) * square, top = picture.Height - first.Y + (part.Y - 0.5f) * square;
        return picture.Cut((int)left, (int)top, (int)(part.Z * square), (int)(part.W * square));
    }

    /// <summary>
    /// Searches all loaded scenes for a button by its name or by "parent/name", which tells buttons
    /// of the same name apart. The squares of the board are buttons, too, but are left out because
    /// steps address them by column and row. If nothing fits, the exception lists what could be
    /// pressed.
    /// </summary>
    private SceneObject FindButton(string name)
    {
        var buttons = _game.Test.Host.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAll<Widget>(below: true))
            .Where(static widget => widget is IZoButton && widget.Object.Get<LuBoardButtonTraits>() is null).ToList();
        return buttons.Find(button => button.Name == name || PathOf(button) == name)?.Object
            ?? throw new ArgumentException($"There is no \"{name}\" to press, only {string.Join(", ", buttons.Select(PathOf).Distinct())}.");

        static string PathOf(Widget button) => $"{button.Transform.Parent?.Name}/{button.Name}";
    }

    private static SceneObject FindSquare(string place)
    {
        var numbers = ReadNumbers(place, ',');
        return FindSquare((int)numbers[0], (int)numbers[1]);
    }

    private static SceneObject FindSquare(int column, int row)
    {
        var board = ShippedGame.View<LuBoardView>();
        // Rows beyond the board mean the reels, which have the single row 0: on a board of 8 rows,
        // "3,8" is the fourth reel.
        var (view, y) = row < board.Dimensions.Y ? (board, row) : (ShippedGame.View<LuReelView>(), 0);
        return view.Buttons.First(button => button.Object.Get<LuBoardButtonTraits>() is { } place && place.X == column && place.Y == y).Object;
    }

    /// <summary>Replaces the pieces on a square.</summary>
    private static void Lay(string what)
    {
        var (board, view) = (ShippedGame.Logic.Board, ShippedGame.View<LuBoardView>());
        string[] words = what.Split('=');
        var numbers = ReadNumbers(words[0], ',');
        var place = new ZoPointInt3d((int)numbers[0], (int)numbers[1], 0);
        var group = new LuGemGroup();
        // The script names the topmost piece first, but the group is built from the bottom. For
        // "Ice*1+RedNormal" the gem is added first and then the ice with one extra hit.
        foreach (string word in words[1].Split('+').Reverse())
        {
            string[] piece = word.Split('*');
            var made = LuDefinitionTableGems.Instance.MakeGem(Enum.Parse<LuDefinitionTableGems.Prototype>(piece[0]));
            made.MaxExtraHits = made.ExtraHits = piece.Length > 1 ? int.Parse(piece[1], CultureInfo.InvariantCulture) : 0;
            group.AddPiece(made);
        }
        board.RemoveGemAt(place);
        board.InsertGemAt(group, place);
        // The board was changed without a move, so matches computed before no longer fit it.
        ShippedGame.Logic.InvalidatePotentialMatchCache();
        // The entry comes from a pool, and the using gives it back once the group has been set up.
        using (var now = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder))
            group.OnSpawned(null, board, place, now, ShippedGame.Logic, 0);

        // A large object also occupies other squares.
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                foreach (var (z, gem) in board.GetGemsInSquare(x, y))
                {
                    // Gems that already have a view are skipped, or they would be shown twice.
                    if (!view.HasGemAt(new ZoPointInt3d(x, y, z), gem))
                        view.AddGem(gem, new ZoPointInt3d(x, y, z));
                }
            }
        }
    }

    /// <summary>Shoots the best move, or spins if there is none. Never buys spins.</summary>
    private void PressBest()
    {
        var moves = ShippedGame.FindMoves();
        if (moves.Count == 0)
        {
            // Goes through the step "spin", which looks up the HUD and its button.
            Do("spin", "");
            return;
        }
        _game.PutExplanationAway();
        // Choose returns an index into the list of moves, not a place.
        var best = moves[GreedyPlayer.Choose(ShippedGame.Logic, moves, canSpin: true)];
        Console.WriteLine($"{Now,5}  presses {best.X},{best.Y}");
        Press(FindSquare(best.X, best.Y));
    }

    /// <summary>
    /// Looks through the moves at hand and, if none fits, plays the best one, waits for the next
    /// turn and looks again. It only points at the place it finds; "fire" or "hold" has to follow
    /// to press it.
    /// </summary>
    private void Find(string what)
    {
        const int mostMoves = 200;
        for (int move = 0; move < mostMoves; move++)
        {
            var logic = ShippedGame.Logic;
            foreach (var place in ShippedGame.FindMoves())
            {
                // "burst" accepts only places that can be tapped; a number skips those and all
                // smaller matches. With "find:5" a match of 4 is passed over, one of 5 or 7 is
                // taken.
                if (what == "burst" ? !logic.IsTappable(place)
                    : logic.IsTappable(place) || logic.GeneratePotentialMatch(place, null, bypassCache: false).Count < int.Parse(what, CultureInfo.InvariantCulture))
                {
                    continue;
                }
                Console.WriteLine($"{Now,5}  found {place.X},{place.Y} after {move} moves");
                _game.Test.PointAt(FindSquare(place.X, place.Y));
                return;
            }
            PressBest();
            Wait(() => _game.State == LuStateWaitingForAction.Name, $"find:{what}");
        }
        throw new TimeoutException($"No \"{what}\" in {mostMoves} moves.");
    }
}
