using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>The body of a request to the game-state server. Its field names are the members of the JSON.</summary>
public abstract class LuGsRequestData(string key) : ZoClientConfigFile(key, ClientConfigFolderName);
