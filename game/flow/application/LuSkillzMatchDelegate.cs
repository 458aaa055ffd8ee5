using System.Globalization;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>
/// Receives the tournament service's calls when a match begins or its screens close, and stores the match's information.
/// </summary>
public sealed class LuSkillzMatchDelegate : ZoSingletonEngineBehaviour<LuSkillzMatchDelegate>, ITournamentGuest
{
    public static event Action? SkillzWillExit;

    /// <summary>The current match, or null outside a match.</summary>
    public TournamentMatch? MatchInfo { get; private set; }

    public void OnMatchWillBegin(TournamentMatch matchInfo) => MatchInfo = matchInfo;

    public void OnSkillzWillExit() => SkillzWillExit?.Invoke();

    public void ClearMatchInfo() => MatchInfo = null;

    /// <summary>A number that the match may override. A text that isn't a whole number counts as 0.</summary>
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
