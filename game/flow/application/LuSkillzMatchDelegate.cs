using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>Hears from the tournament service that a match begins or that its screens close, and keeps the match's information.</summary>
public sealed class LuSkillzMatchDelegate : ZoSingletonEngineBehaviour<LuSkillzMatchDelegate>, ITournamentGuest
{
    public static event Action? SkillzWillExit;

    /// <summary>The match being played, or none outside a match.</summary>
    public TournamentMatch? MatchInfo { get; private set; }

    public void OnMatchWillBegin(TournamentMatch matchInfo) => MatchInfo = matchInfo;

    public void OnSkillzWillExit() => SkillzWillExit?.Invoke();

    public void ClearMatchInfo() => MatchInfo = null;

    /// <summary>A number that the match may set; what is no whole number there counts as 0.</summary>
    public int GetNumber(string matchParameter, int configured) =>
        MatchInfo?.Parameters.TryGetValue(matchParameter, out string? text) == true
            ? int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out int number) ? number : 0
            : configured;

    void ITournamentGuest.MatchBegins(TournamentMatch match) => OnMatchWillBegin(match);

    void ITournamentGuest.ScreensClose() => OnSkillzWillExit();

    protected override string GetSingletonRuntimeObjectName() => "_SkillzMatchDelegate";

    protected override void DoAwake()
    {
    }
}
