using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>A screen created by code.</summary>
public sealed class ZoGameScreen : IZoGameScreen
{
    private readonly ZoScene[] _scenes;

    public ZoGameScreen(ZoScene[] scenes, bool setFirstAsActiveScene)
    {
        ZoAssert.AssertIsNotNullOrEmpty(scenes);
        _scenes = scenes;
        SetFirstSceneAsActive = setFirstAsActiveScene;
    }

    public ZoGameScreen(ZoScene scene, bool setFirstAsActiveScene) : this(AllThere(scene), setFirstAsActiveScene) { }

    public ZoGameScreen(ZoScene scene1, ZoScene scene2, bool setFirstAsActiveScene) : this(AllThere(scene1, scene2), setFirstAsActiveScene) { }

    public ZoGameScreen(ZoScene scene1, ZoScene scene2, ZoScene scene3, bool setFirstAsActiveScene)
        : this(AllThere(scene1, scene2, scene3), setFirstAsActiveScene) { }

    public int SceneCount => _scenes.Length;
    public bool SetFirstSceneAsActive { get; set; }

    public ZoScene GetScene(int index) => _scenes[index];

    public T FindSceneViewInScreen<T>() where T : ZoSceneView => FindSceneView<T>(this);

    public List<ZoScene> ToList(List<ZoScene>? store) => ToList(this, store);

    /// <summary>The view of exactly this class in the first active scene that has one, for every kind of screen.</summary>
    public static T FindSceneView<T>(IZoGameScreen screen) where T : ZoSceneView
    {
        for (int i = 0; i < screen.SceneCount; i++)
        {
            var scene = screen.GetScene(i);
            if (scene.State == ZoSceneState.Active && scene.FindSceneView<T>(defaultResult: null) is { } view)
                return view;
        }
        throw new InvalidOperationException("Scene view of type " + typeof(T).FullName + " was not found in the screen.");
    }

    public static List<ZoScene> ToList(IZoGameScreen screen, List<ZoScene>? store)
    {
        store ??= new List<ZoScene>(screen.SceneCount);
        for (int i = 0; i < screen.SceneCount; i++)
            store.Add(screen.GetScene(i));
        return store;
    }

    private static ZoScene[] AllThere(params ZoScene[] scenes)
    {
        foreach (var scene in scenes)
            ZoAssert.AssertIsNotNull(scene);
        return scenes;
    }
}
