using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A payload as written in a level file.</summary>
[AutoFoldout]
public abstract class LuConfigEventPayload : ZoDictionary
{
    public abstract LuEventPayload MakeRuntimeObject();
}
