using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>Sets how frames are timed: by the display or by a timer, and at what rate.</summary>
public sealed class ZoRefreshRate : ZoClientConfigFile
{
    public readonly ZoStringBackedEnum<Fps> MaxFps = new(ZoEnumType.NonSequential);
    public readonly ZoReadOnlyBool Vsync = new(true);

    /// <summary>Also advances the game time by exactly one frame's duration, however long the frame took.</summary>
    public readonly ZoReadOnlyBool Strict = new(false);

    /// <summary>In practice unlimited. The host has no special value for it.</summary>
    private const int UnlimitedRate = 1000;
    private const int PlatformRate = -1;

    public ZoRefreshRate() : this("RefreshRate", ClientConfigFolderName)
    {
    }

    public ZoRefreshRate(string fileName, string folder) : base(fileName, ZoValidityChecks.Optional, folder)
    {
    }

    public enum Fps
    {
        PlatformDefault = -1,
        Unlimited = 0,
        Fifteen = 15,
        Twenty = 20,
        Thirty = 30,
        Sixty = 60,
    }

    public bool IsDisabled() => MaxFps.IsNullOrUndefined;

    public void Apply()
    {
        if (!IsDisabled())
            SetMaxFps(MaxFps, Vsync, Strict);
    }

    public static void SetMaxFps(Fps fps, bool vsync, bool strict) => GameHost.Current.Screen.Pacing = ToPacing(fps, vsync, strict);

    public static void SetMaxFps(int fps, bool strict) => GameHost.Current.Screen.Pacing = new Pacing(0, fps, strict ? fps : 0);

    internal static Pacing ToPacing(Fps fps, bool vsync, bool strict)
    {
        int rate = (int)fps;
        int captureRate = strict ? rate : 0;
        return fps switch
        {
            Fps.PlatformDefault => new Pacing(0, PlatformRate, 0),
            Fps.Unlimited => new Pacing(0, UnlimitedRate, 0),
            Fps.Fifteen or Fps.Twenty or Fps.Thirty or Fps.Sixty => vsync
                ? new Pacing((int)Fps.Sixty / rate, 0, captureRate)
                : new Pacing(0, rate, captureRate),
            _ => throw new ArgumentOutOfRangeException(nameof(fps), fps, null),
        };
    }

    public override string GetSummaryString()
    {
        if (IsDisabled())
            return "Disabled";
        string rate = MaxFps.Value switch
        {
            Fps.PlatformDefault or Fps.Unlimited => MaxFps.ValueAsString,
            Fps.Fifteen or Fps.Twenty or Fps.Thirty or Fps.Sixty => MaxFps.ValueAsInt.ToString(CultureInfo.InvariantCulture),
            _ => "Error",
        };
        return rate + " FPS" + (Vsync ? " (Vsync)" : "") + (Strict ? " (Strict)" : "");
    }
}
