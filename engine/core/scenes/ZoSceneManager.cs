using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Keeps one <see cref="ZoScene"/> per path and finds views in the active ones.</summary>
public static class ZoSceneManager
{
    private static readonly ZoOnePerHost<List<ZoScene>> One = new(() => []);

    /// <summary>Scenes in the order of their creation.</summary>
    private static List<ZoScene> Cache => One.Instance;

    public static ZoScene Get(string path)
    {
        var scene = Cache.Find(it => it.Path == path);
        if (scene is null)
            Cache.Add(scene = new ZoScene(path));
        return scene;
    }

    /// <summary>Registers scenes that the host has loaded by itself, such as the first one, so that screens can be switched.</summary>
    public static void TakeOverLoadedScenes()
    {
        foreach (var scene in GameHost.Current.Scenes.Loaded)
            Get(scene.Path).TakeOver();
    }

    public static List<ZoScene> GetScenesByState(ZoSceneState state, List<ZoScene>? store = null)
    {
        store ??= [];
        foreach (var scene in Cache)
        {
            if (scene.State == state)
                store.Add(scene);
        }
        return store;
    }

    /// <summary>Finds the view of exactly this class. Throws if no active scene has one.</summary>
    public static T FindSceneView<T>() where T : ZoSceneView => TryFindSceneView<T>()
        ?? throw new InvalidOperationException("Scene view of type " + typeof(T).FullName + " was not found in any active scenes.");

    public static bool HasSceneView<T>() where T : ZoSceneView => TryFindSceneView<T>() is not null;

    private static T? TryFindSceneView<T>() where T : ZoSceneView
    {
        foreach (var scene in Cache)
        {
            if (scene.State == ZoSceneState.Active && scene.FindSceneView<T>(defaultResult: null) is { } view)
                return view;
        }
        return null;
    }
}
