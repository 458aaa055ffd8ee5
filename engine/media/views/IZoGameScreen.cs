using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>The scenes that make one screen together.</summary>
public interface IZoGameScreen
{
    int SceneCount { get; }
    ZoScene GetScene(int index);

    /// <summary>Whether new objects belong to the first scene.</summary>
    bool SetFirstSceneAsActive { get; }

    T FindSceneViewInScreen<T>() where T : ZoSceneView;

    /// <summary>Appends the scenes to a list, or to a new one.</summary>
    List<ZoScene> ToList(List<ZoScene>? store);
}
