namespace Zorlane.Host;

/// <summary>The services outside the game that it uses. Those that aren't given are replaced by ones that do nothing.</summary>
public sealed record OutsideServices
{
    public ITournament Tournament { get; init; } = new SilentTournament();
    public IAnalytics Analytics { get; init; } = new SilentAnalytics();
    public ISocial Social { get; init; } = new SilentSocial();
    public IPlatform Platform { get; init; } = new SilentPlatform();
}
