namespace Zorlane.Host;

/// <summary>The outside services that the game uses. Missing ones do nothing.</summary>
public sealed record OutsideServices
{
    public ITournament Tournament { get; init; } = new SilentTournament();
    public IAnalytics Analytics { get; init; } = new SilentAnalytics();
    public ISocial Social { get; init; } = new SilentSocial();
    public IPlatform Platform { get; init; } = new SilentPlatform();
}
