using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>The scenes that together make one screen.</summary>
public interface IZoGameScreen
{
    int SceneCount { get; }
    ZoScene GetScene(int index);

    /// <summary>Whether new objects belong to the first scene.</summary>
    bool SetFirstSceneAsActive { get; }

    T FindSceneViewInScreen<T>() where T : ZoSceneView;

    /// <summary>Adds the scenes to a list, or to a new one.</summary>
    List<ZoScene> ToList(List<ZoScene>? store);
}
