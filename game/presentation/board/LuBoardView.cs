using System.Numerics;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Shows a board: a square behind each position and, in front of it, one group per layer. Columns count from the left, rows from
/// the top, and row −1 is above the board. <see cref="LuReelView"/> shows the reels in the same way.
/// </summary>
public partial class LuBoardView : ZoSceneView
{
    /// <summary>If empty, the shared pool is used.</summary>
    [FromTemplate] private ZoPrefabPoolManager? _poolManager;

    /// <summary>The parent of the whole grid.</summary>
    [FromTemplate] private Transform _centering = null!;

    /// <summary>By column, then by row.</summary>
    [FromTemplate] private ObjectRow[] _boardAligners = null!;

    [FromTemplate] private Transform[] _offBoardAligners = null!;
    [FromTemplate] private ButtonRow[] _cellButtons = null!;
    [FromTemplate] private BoardSquareHighlight[] _boardSquareHighlights = null!;
    [FromTemplate] public SceneObject? GoalScoreFlashPrefab;

    /// <summary>By ascending base score.</summary>
    [FromTemplate] public List<ScoreFlashOption> NormalScoreFlashes = [];

    /// <summary>Used instead after the victory.</summary>
    [FromTemplate] public List<ScoreFlashOption> DoubledScoreFlashes = [];

    [FromTemplate] private SceneObject _redXPrefab = null!;
    [FromTemplate] private SceneObject? _columnHighlightPrefab;
    [FromTemplate] private Transform _gemViewParent = null!, _fakeGemViewParent = null!, _backgroundParent = null!;
    [FromTemplate] private SceneObject _gemGroupPrefab = null!;

    [FromTemplate] private SceneObject _boardSquareTopPrefabEven = null!, _boardSquareMiddlePrefabEven = null!, _boardSquareBottomPrefabEven = null!;
    [FromTemplate] private SceneObject _boardSquareTopPrefabOdd = null!, _boardSquareMiddlePrefabOdd = null!, _boardSquareBottomPrefabOdd = null!;

    /// <summary>By the number of pieces that a match destroys.</summary>
    [FromTemplate] private List<ZoAudioClip?> _matchAudio = [];

    /// <summary>Slides the whole view.</summary>
    [FromTemplate] public ZoSlider MasterSlider = null!;

    [FromTemplate] private SceneObject? _downRocketPrefab, _leftRocketPrefab, _rightRocketPrefab, _upRocketPrefab;
    [FromTemplate] private ZoAudioClip? _cantHammerAudio;
    [FromTemplate] public ZoAudioClip? DefeatAudio, VictoryAudio;

    /// <summary>The animations that a level's events can play on the board.</summary>
    [FromTemplate] public LuListBasedAnimator? ListAnimator;

    /// <summary>Dims the board while the player chooses a superwild's colour.</summary>
    [FromTemplate] public LuInOutAnimator? SelectionDimming;

    [FromTemplate] public ZoAudioClip? CancelSuperwildSelectAudio, SuperwildSelectAudio;

    /// <summary>The number of columns and rows of the last drawn board.</summary>
    public ZoPointInt2d Dimensions { get; set; }

    public List<ZoAudioClip?> MatchAudio => _matchAudio;

    public ZoAudioClip? CantHammerAudio => Expect(_cantHammerAudio);

    public SceneObject GemGroupPrefab => _gemGroupPrefab;

    public SceneObject? DownRocketPrefab => _downRocketPrefab;

    public SceneObject? LeftRocketPrefab => _leftRocketPrefab;

    public SceneObject? RightRocketPrefab => _rightRocketPrefab;

    public SceneObject? UpRocketPrefab => _upRocketPrefab;

    private ZoPrefabPoolManager Pools => _poolManager ??= ZoPrefabPoolManager.Shared ?? throw new InvalidOperationException("There are no pools to take gems from.");

    /// <summary>The first part of its groups' names.</summary>
    protected virtual string ContainerName => "Board";

    public Vector3 GetAlignerForPoint(ZoPointInt3d pos) => GetAligner(pos.X, pos.Y).Position;

    /// <summary>Returns the position of a square in the world.</summary>
    public Vector3 GetAlignerForPoint(ZoPointInt2d pos) => GetAligner(pos.X, pos.Y).Position;

    public LuBoardSquareAnimator GetSquareAnimator(int x, int y, int z) => _backgrounds[x][y];

    public LuBoardSquareAnimator GetSquareAnimator(ZoPointInt3d pos) => _backgrounds[pos.X][pos.Y];

    public void SetButtonActive(int x, int y, bool active) => _cellButtons[x][y].Object.Active = active;

    public void SetButtonActive(ZoPointInt2d pos, bool active) => SetButtonActive(pos.X, pos.Y, active);

    public void SetButtonActive(ZoPointInt3d pos, bool active) => SetButtonActive(pos.X, pos.Y, active);

    public void SetButtonInteractable(ZoPointInt2d pos, bool interactable) => _cellButtons[pos.X][pos.Y].interactable = interactable;

    protected override void DoAwake()
    {
        ZoAssert.AssertIsNotNull(_centering, context: this);
        MakeMaterials();
        for (int x = 0; x < _boardAligners.Length; x++)
        {
            for (int y = 0; y < _boardAligners[x].Length; y++)
                RegisterButton(_cellButtons[x][y]);
        }
    }

    protected T? Expect<T>(T? wanted) where T : class
    {
        ZoAssert.AssertIsNotNull(wanted, context: this);
        return wanted;
    }

    private Transform GetAligner(int x, int y) => y < 0 ? _offBoardAligners[x] : _boardAligners[x][y];

    /// <summary>The middles of a column's squares.</summary>
    public sealed class ObjectRow
    {
        [FromTemplate] private Transform[] _aligner = [];

        public int Length => _aligner.Length;

        public Transform this[int y]
        {
            get => _aligner[y];
            set => _aligner[y] = value;
        }
    }

    /// <summary>The buttons of a column's squares.</summary>
    public sealed class ButtonRow
    {
        [FromTemplate] private Zo2DColliderButton[] _button = [];

        public int Length => _button.Length;

        public Zo2DColliderButton this[int y]
        {
            get => _button[y];
            set => _button[y] = value;
        }
    }

    /// <summary>The look of scores up to a limit.</summary>
    public sealed class ScoreFlashOption
    {
        [FromTemplate] public int BaseScore = 100;
        [FromTemplate] public SceneObject FlashPrefab = null!;
    }

    /// <summary>The mark on a square for a gem of one colour.</summary>
    public sealed class BoardSquareHighlight
    {
        [FromTemplate] private LuGemPiece.Tag _tag = LuGemPiece.Tag.Colorless;
        [FromTemplate] private SceneObject _prefab = null!;

        public LuGemPiece.Tag Tag => _tag;

        public SceneObject Prefab => _prefab;
    }

    /// <summary>The group on one layer of a square.</summary>
    public readonly struct GemViewWithZ
    {
        public readonly int Z;
        public readonly LuGemGroup Gem;
        public readonly LuGemGroupView View;

        public GemViewWithZ(int z, LuGemGroup gem, LuGemGroupView view)
        {
            ZoAssert.AssertIsNotNull(gem);
            ZoAssert.AssertIsNotNull(view);
            (Z, Gem, View) = (z, gem, view);
        }
    }

    /// <summary>A rocket in flight, with its number in the rules.</summary>
    public readonly record struct RocketViewWithID(int ID, LuBoard.BurstDirection.ProjectileType Direction, LuRocketAnimator Animator);
}
