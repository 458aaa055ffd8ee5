using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A row of a pattern's drawing, with one character per square.</summary>
[MonospaceFont]
public sealed class LuMonospaceString() : ZoString(ZoValidityChecks.Default);
