namespace Zorlane.Engine.Config;

/// <summary>Removes a list's first element, if there is one.</summary>
public sealed class ZoRemoveFirstCommand : ZoCommand;
