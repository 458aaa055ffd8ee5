namespace Zorlane.Host;

public interface ITournamentGuest
{
    void MatchBegins(TournamentMatch match);
    void ScreensClose();
}
