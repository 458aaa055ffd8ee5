namespace Zorlane.Engine.Core;

/// <summary>The game's main class. The application configuration names it, and the application creates it at the start.</summary>
public interface IZoMain
{
    ZoState CreateFirstState();
    ZoPlayer CreatePlayerWithId(string playerId, bool authenticated);
}
