/*
 * Supplies the names of the engine's build switches as string constants. Each value comes from
 * nameof of the constant itself, so the string equals the identifier: LOG_QA holds "LOG_QA".
 * Renaming a constant therefore also renames the switch that tools see, and whatever sets or tests
 * the old name has to change with it.
 */
namespace Zorlane.Engine.Core;

/// <summary>The engine's build switches, listed for build tools. They aren't read at run time.</summary>
public sealed class ZoEngineDefineSymbols : IZoDefineSymbols
{
    public const string ASSERTS_ENABLED = nameof(ASSERTS_ENABLED);
    public const string ENABLE_CHEATS = nameof(ENABLE_CHEATS);
    public const string LOG_ALL = nameof(LOG_ALL);
    public const string LOG_VERBOSE = nameof(LOG_VERBOSE);
    public const string LOG_DEV = nameof(LOG_DEV);
    public const string LOG_QA = nameof(LOG_QA);
    public const string LOG_PROD = nameof(LOG_PROD);
    public const string LOG_ASSET_BUNDLES = nameof(LOG_ASSET_BUNDLES);
    public const string CRASH_REPORTER = nameof(CRASH_REPORTER);
    public const string LOG_POOL_LEAKS = nameof(LOG_POOL_LEAKS);
    public const string DISABLE_POOLING = nameof(DISABLE_POOLING);
    public const string CRASH_ON_ERRORS = nameof(CRASH_ON_ERRORS);
    public const string DISABLE_LOG_STACKTRACE_IN_EDITOR = nameof(DISABLE_LOG_STACKTRACE_IN_EDITOR);
    public const string ENABLE_LOG_STACKTRACE_ON_DEVICE = nameof(ENABLE_LOG_STACKTRACE_ON_DEVICE);
}
