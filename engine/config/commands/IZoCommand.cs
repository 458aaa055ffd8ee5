namespace Zorlane.Engine.Config;

/// <summary>Marks commands. Their own content is always data, never a command set to apply to them.</summary>
public interface IZoCommand;
