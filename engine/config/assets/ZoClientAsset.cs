using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>
/// Refers to an asset by its GUID and loads it on first use. Afterwards every reference with that GUID returns the same object.
/// Errors are stored for validation instead of thrown.
/// </summary>
public abstract class ZoClientAsset<T> : ZoReadOnlyString, IZoClientAsset, IZoDragAndDroppable, IZoKeyedItem where T : class
{
    private ZoHostFilePath? _assetPath;
    private string? _pathError;
    private string? _loadError;

    protected ZoClientAsset(string? defaultGuid, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultGuid, checks)
    {
    }

    protected ZoClientAsset(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    protected ZoClientAsset(string? defaultGuid, ZoValidator? validator) : base(defaultGuid, validator)
    {
    }

    protected ZoClientAsset(ZoValidator? validator) : base(validator)
    {
    }

    public string? Guid
    {
        get => base.Value;
        set => ((ZoString)this).Value = value;
    }

    /// <summary>
    /// The path of the asset with this GUID. It is looked up late, so that a schema can be created without a lookup table.
    /// </summary>
    public ZoHostFilePath AssetPath
    {
        get
        {
            if (_assetPath is null)
                SetAssetPathFromGuid(Guid);
            return _assetPath!.Value;
        }
    }

    /// <summary>The asset, or null if it can't be loaded. <see cref="LoadError"/> gives the reason.</summary>
    public new T? Value => ZoAssetDatabase.GetAsset<T>(Guid) ?? TryLoadAsset();

    public new T ValueNotNull
    {
        get
        {
            ZoAssert.IsFalse(IsNullReference(), "Cannot load null asset reference.");
            var asset = Value;
            if (asset is null)
                ZoAssert.AssertFailed("Pointed to file could not be loaded for guid {0}. Error={1}", Guid, GetValidationMessage());
            return asset!;
        }
    }

    public Type AssetType => typeof(T);
    public virtual bool Loaded => ZoAssetDatabase.ContainsGuid(Guid);
    public string? LoadError => _loadError;
    public virtual bool IsCachedInAssetDatabase => true;

    public static implicit operator T(ZoClientAsset<T> reference) => reference.ValueNotNull;

    public string? GetItemKey() => Guid;
    public bool IsNullReference() => string.IsNullOrEmpty(Guid);

    public void RemoveFromCache()
    {
        _loadError = _pathError = null;
        ZoAssetDatabase.RemoveFromCache(Guid, unloadFromHostCache: false);
    }

    public void UnloadAsset() => ZoAssetDatabase.UnloadAsset(Guid);

    public T? TryLoadAsset()
    {
        try
        {
            if (ZoAssetDatabase.GetAsset<T>(Guid) is { } cached)
                return cached;
        }
        catch (InvalidCastException)
        {
            // The cache has an asset of another class under this GUID. The newly loaded one replaces it.
        }

        _loadError = null;
        if (Validator.AllowEmpty && IsNullReference())
            return null;

        T? asset;
        try
        {
            asset = LoadAssetInternal(out _loadError);
        }
        catch (Exception e)
        {
            _loadError = e.Message;
            return null;
        }
        if (asset is not null && IsCachedInAssetDatabase)
            ZoAssetDatabase.AddAsset(Guid!, asset);
        return asset;
    }

    public void SetAssetPathFromGuid(string? guid) =>
        _assetPath = ZoAssetDatabase.GuidToAssetPath(guid, Validator.AllowEmpty, out _pathError);

    /// <summary>Makes the reference refer to another asset and loads that at once.</summary>
    public void SetGuidInternal(string? guid)
    {
        Guid = guid;
        SetAssetPathFromGuid(guid);
        if (_pathError is null)
            TryLoadAsset();
    }

    public override void SetValueInternal(string? value, ZoValueSource source)
    {
        _assetPath = null;
        _loadError = _pathError = null;
        base.SetValueInternal(value, source);
    }

    public override string? DoCustomValidation()
    {
        _ = AssetPath;
        return DoCustomPathValidation() ?? _pathError ?? _loadError ?? base.DoCustomValidation();
    }

    public virtual string? DoCustomPathValidation() =>
        IsNullReference() || AssetPath.FolderType is ZoHostFolderTypes.StreamingAssets or ZoHostFolderTypes.Resources
            ? null
            : "Asset must be inside StreamingAssets or Resources.";

    public void SetFromInspector(object? asset)
    {
    }

    public void ResolveDragAndDrop(object? asset)
    {
    }

    public virtual void SelectInProjectWindow()
    {
    }

    protected abstract T? LoadAssetInternal(out string? error);
}
