using Lumbrel.Data;

namespace Lumbrel.Backend;

/// <summary>One level to play: a place in one of the level sequences, or a level passed directly. Immutable.</summary>
public sealed partial class LuProgressSpot
{
    private static readonly LuProgressSpot _noSpot = new(GameMode.NoSpot, 0, LevelSet.Simple, null);

    private readonly int _levelNumber;
    private readonly LuConfigLevel? _configForDirect;

    private LuProgressSpot(GameMode mode, int levelNumber, LevelSet levelSet, LuConfigLevel? configForDirect)
    {
        Mode = mode;
        _levelNumber = levelNumber;
        SelectedLevelSet = levelSet;
        _configForDirect = configForDirect;
    }

    public enum GameMode { NoSpot, MainSequence, TestSequence, DirectFromConfig, ShelfSequence }

    public enum LevelSet { Simple = 1, Moderate, Complex }

    public GameMode Mode { get; }

    public LevelSet SelectedLevelSet { get; }

    /// <summary>The place in the sequence, counted from 1; 0 outside the sequences.</summary>
    public int LevelNumber => Mode is GameMode.NoSpot or GameMode.DirectFromConfig ? 0 : _levelNumber;

    public static LuProgressSpot NoSpot() => _noSpot;

    public static LuProgressSpot SpotFromConfigLevel(LuConfigLevel level) => new(GameMode.DirectFromConfig, 0, LevelSet.Simple, level);
}
