using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>The body of a call of the game-state server. Its fields' names are the members of the JSON.</summary>
public abstract class LuGsRequestData(string key) : ZoClientConfigFile(key, ClientConfigFolderName);
