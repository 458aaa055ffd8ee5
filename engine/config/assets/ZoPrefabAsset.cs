/*
 * Loads an object template from its asset bundle and makes scene objects from it. Instantiate gets
 * the template through the cached Value, then either asks the shared pool or copies the template
 * itself, depending on whether the template has a ZoPoolablePrefab.
 */
using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Zorlane.Engine.Config;

/// <summary>Refers to an object template.</summary>
public class ZoPrefabAsset : ZoAssetBundleAsset<SceneObject>
{
    public ZoPrefabAsset(string? defaultGuid, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultGuid, checks)
    {
    }

    public ZoPrefabAsset(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoPrefabAsset(string? defaultGuid, ZoValidator? validator) : base(defaultGuid, validator)
    {
    }

    public ZoPrefabAsset(ZoValidator? validator) : base(validator)
    {
    }

    /// <summary>
    /// Creates an object from the template, at its parent's place. Templates that need a pool are taken from it. Without a pool
    /// the result is null.
    /// </summary>
    public SceneObject? Instantiate(Transform? parent)
    {
        // Value has to be read before LoadError, because reading it may start the load that sets
        // the error.
        var template = Value;
        if (LoadError is not null || template is null)
            throw new InvalidOperationException(LoadError ?? "Null prefab asset");

        if (template.Get<ZoPoolablePrefab>() is not null)
        {
            // A pooled object is returned as the pool hands it over. The placement below applies
            // to fresh copies only.
            if (ZoPrefabPoolManager.Shared is { } pools)
                return pools.GetFromPool(template, parent);
            ZoDebug.LogError("No ZoPrefabPoolManager found in ZoGlobals. Skipping spawn of {0}.", template.Name);
            return null;
        }

        var made = GameHost.Current.Scenes.Copy(template, parent);
        // The copy sits at its parent's origin whatever position the template has, but keeps the
        // template's scale and rotation.
        made.Transform.LocalPosition = Vector3.Zero;
        made.Transform.LocalScale = template.Transform.LocalScale;
        made.Transform.LocalRotation = template.Transform.LocalRotation;
        return made;
    }

    /// <summary>
    /// The extension is checked first, so a wrong kind of file is reported as such before any
    /// problem with its bundle.
    /// </summary>
    public override string? DoCustomPathValidation() =>
        !IsNullReference() && AssetPath.FileExtension != ".prefab" ? "Asset is not a prefab." : base.DoCustomPathValidation();
}
