/*
 * Passes each call on to the ZoGameScreenConfig behind the GUID, which is loaded on first use and
 * then taken from the cache. ValueNotNull asserts that the reference is set and that its file
 * could be loaded.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Zorlane.Engine.Config;

/// <summary>Refers to a screen and can be used in its place.</summary>
public sealed class ZoGameScreenAsset(ZoValidityChecks checks = ZoValidityChecks.Default)
    : ZoClientConfigFileAsset<ZoGameScreenConfig>(checks), IZoGameScreen
{
    public int SceneCount => ValueNotNull.SceneCount;
    public bool SetFirstSceneAsActive => ValueNotNull.SetFirstSceneAsActive;

    public ZoScene GetScene(int index) => ValueNotNull.GetScene(index);
    public T FindSceneViewInScreen<T>() where T : ZoSceneView => ValueNotNull.FindSceneViewInScreen<T>();
    public List<ZoScene> ToList(List<ZoScene>? store) => ValueNotNull.ToList(store);
}
