using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Keeps its object through every change of scenes.</summary>
public sealed class DontDestroyOnLoadComponent : Component
{
    protected override void OnStart() => Object.KeepAcrossScenes();
}
