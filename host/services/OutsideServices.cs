namespace Zorlane.Host;

/// <summary>What the game asks of the world outside. What isn't given stays silent.</summary>
public sealed record OutsideServices
{
    public ITournament Tournament { get; init; } = new SilentTournament();
    public IAnalytics Analytics { get; init; } = new SilentAnalytics();
    public ISocial Social { get; init; } = new SilentSocial();
    public IPlatform Platform { get; init; } = new SilentPlatform();
}
