namespace Zorlane.Engine.Config;

/// <summary>Removes a list's last element, if there is one.</summary>
public sealed class ZoRemoveLastCommand : ZoCommand;
