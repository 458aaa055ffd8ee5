using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>The name of one of the level's gem mixes.</summary>
[KeySet(typeof(LuConfigLevel), nameof(LuConfigLevel.GemMixTable))]
public sealed class LuPieceMixName() : ZoString(ZoValidityChecks.Default);
