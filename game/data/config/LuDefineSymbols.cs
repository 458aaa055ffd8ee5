/*
 * Keeps the switch names as strings equal to their identifiers. An #if directive can't read a
 * constant, so renaming one here leaves such directives unchanged.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Names of the game's optional build switches.</summary>
public sealed class LuDefineSymbols : IZoDefineSymbols
{
    public const string LU_SKIP_SPLASH_IN_EDITOR = "LU_SKIP_SPLASH_IN_EDITOR";
    public const string LU_LAUNCH_TO_PUZZLE_IN_EDITOR = "LU_LAUNCH_TO_PUZZLE_IN_EDITOR";
    public const string LU_LOG_NO_BAD_SPINS_SYSTEM = "LU_LOG_NO_BAD_SPINS_SYSTEM";
    public const string LU_CHEAT_DISABLE_DUR = "LU_CHEAT_DISABLE_DUR";
}
