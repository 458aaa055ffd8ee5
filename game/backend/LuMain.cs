using Zorlane.Engine.Core;
using Lumbrel.Flow;

namespace Lumbrel.Backend;

/// <summary>The game's main class: starts the back end and says with which state the game begins.</summary>
public sealed class LuMain : IZoMain
{
    public LuMain() => LuBackEnd.Start();

    public ZoState CreateFirstState() => new LuStateAppMain();

    public ZoPlayer CreatePlayerWithId(string playerId, bool authenticated) => new(playerId, authenticated, typeof(LuPlayerData));
}
