namespace Zorlane.Host;

public sealed record TournamentMatch(IReadOnlyDictionary<string, string> Parameters, IReadOnlyList<long?> PlayerIds);
