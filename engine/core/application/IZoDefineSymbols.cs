namespace Zorlane.Engine.Core;

/// <summary>Marks a class whose constants name build switches.</summary>
public interface IZoDefineSymbols;
