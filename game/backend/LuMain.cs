using Zorlane.Engine.Core;
using Lumbrel.Flow;

namespace Lumbrel.Backend;

/// <summary>The game's main class, which starts the back end and chooses the first state.</summary>
public sealed class LuMain : IZoMain
{
    public LuMain() => LuBackEnd.Start();

    public ZoState CreateFirstState() => new LuStateAppMain();

    public ZoPlayer CreatePlayerWithId(string playerId, bool authenticated) => new(playerId, authenticated, typeof(LuPlayerData));
}
