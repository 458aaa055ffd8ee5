namespace Zorlane.Host;

public sealed record TournamentMatch(IReadOnlyDictionary<string, string> Parameters, IReadOnlyList<long?> PlayerIds)
{
    /// <summary>Returns a text for the log. A record's own one would only name the classes of the two lists.</summary>
    public override string ToString() => $"parameters {string.Join(" ", Parameters)}, players {string.Join(", ", PlayerIds)}";
}
