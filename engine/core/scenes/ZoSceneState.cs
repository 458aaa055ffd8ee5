namespace Zorlane.Engine.Core;

public enum ZoSceneState
{
    Unloaded, LoadingAssetBundles, AssetBundlesLoaded, LoadingScene, LoadedButNotActivated, Activating, Active, Unloading,
}
