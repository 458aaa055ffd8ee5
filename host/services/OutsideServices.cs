namespace Zorlane.Host;

/// <summary>The outside services that the game uses. A service that isn't given is replaced by one that does nothing.</summary>
public sealed record OutsideServices
{
    public ITournament Tournament { get; init; } = new SilentTournament();
    public IAnalytics Analytics { get; init; } = new SilentAnalytics();
    public ISocial Social { get; init; } = new SilentSocial();
    public IPlatform Platform { get; init; } = new SilentPlatform();
}
