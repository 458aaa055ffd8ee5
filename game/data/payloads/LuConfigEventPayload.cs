using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A payload as a level file writes it.</summary>
[AutoFoldout]
public abstract class LuConfigEventPayload : ZoDictionary
{
    public abstract LuEventPayload MakeRuntimeObject();
}
