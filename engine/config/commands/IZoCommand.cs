namespace Zorlane.Engine.Config;

/// <summary>Marks commands. Their own content is always data, never a command set to be applied to them.</summary>
public interface IZoCommand;
