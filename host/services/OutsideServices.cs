namespace Zorlane.Host;

public sealed record OutsideServices
{
    public ITournament Tournament { get; init; } = default!;
    public IAnalytics Analytics { get; init; } = default!;
    public ISocial Social { get; init; } = default!;
    public IPlatform Platform { get; init; } = default!;
}
