namespace Zorlane.Host;

public interface ITournament
{
    void Launch(ITournamentGuest game);
    void ReportScore(int running);
    void ReportFinalScore(int score);
    int DrawNumber(int min, int max);
    string Music { get; set; }
    float MusicVolume { get; set; }
    float EffectsVolume { get; set; }
}
