/*
 * Resolves a configured guid to an asset path and asks ZoSceneManager for the scene there, so the
 * scene manager keeps the loaded object. Path validation accepts only a .host file whose folder
 * type is ScenePath.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>Refers to a scene. The scene manager stores the scene's object, so the asset database doesn't.</summary>
public class ZoSceneAsset : ZoClientAsset<ZoScene>
{
    public ZoSceneAsset(string? defaultGuid, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultGuid, checks)
    {
    }

    public ZoSceneAsset(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoSceneAsset(string? defaultGuid, ZoValidator? validator) : base(defaultGuid, validator)
    {
    }

    public ZoSceneAsset(ZoValidator? validator) : base(validator)
    {
    }

    public override bool IsCachedInAssetDatabase => false;

    public T FindSceneView<T>() where T : ZoSceneView => ValueNotNull.FindSceneView<T>();

    public override string? DoCustomPathValidation()
    {
        // Comes before any use of AssetPath, because a null reference has no extension or folder
        // to judge and passes this check.
        if (IsNullReference())
            return null;
        if (AssetPath.FileExtension != ".host")
            return "File must be a host scene";
        return AssetPath.FolderType == ZoHostFolderTypes.ScenePath
            ? null
            : "Scene file must be in an Asset folder (ie, not StreamingAssets, Resources, etc.)";
    }

    protected override ZoScene? LoadAssetInternal(out string? error)
    {
        var path = ZoAssetDatabase.GuidToAssetPath(Guid, allowNone: false, out error);
        // The error covers only the path lookup: if that fails, the scene manager isn't asked, and
        // otherwise its result is returned with a null error.
        return error is null ? ZoSceneManager.Get(path.GetPath()) : null;
    }
}
