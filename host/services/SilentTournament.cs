namespace Zorlane.Host;

/// <summary>A tournament that never begins a match. Numbers can be drawn, and settings keep their values.</summary>
internal sealed class SilentTournament : ITournament
{
    private readonly Random _random = new();

    public string Music { get; set; } = "";
    public float MusicVolume { get; set; } = 1;
    public float EffectsVolume { get; set; } = 1;

    public void Launch(ITournamentGuest game)
    {
    }

    public void ReportScore(int running)
    {
    }

    public void ReportFinalScore(int score)
    {
    }

    public int DrawNumber(int min, int max) => _random.Next(min, max);
}
