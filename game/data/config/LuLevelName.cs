using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A level's name as plain text.</summary>
public sealed class LuLevelName() : ZoString(ZoValidityChecks.Default);
