namespace Zorlane.Engine.Config;

/// <summary>Empties a dictionary, a list or an ordered set.</summary>
public sealed class ZoRemoveAllCommand : ZoCommand;
