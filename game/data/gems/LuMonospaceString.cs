using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A row of a pattern's drawing, one character a square.</summary>
[MonospaceFont]
public sealed class LuMonospaceString() : ZoString(ZoValidityChecks.Default);
