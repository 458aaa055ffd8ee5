namespace Zorlane.Engine.Config;

public abstract partial class ZoValue
{
    private const ZoValueSource StoredSources = ZoValueSource.Undefined | ZoValueSource.CodeDefault | ZoValueSource.AppBundle
        | ZoValueSource.Downloaded | ZoValueSource.LocalTest | ZoValueSource.UnsavedChanges;

    /// <summary>The sources that defined the current value.</summary>
    public ZoValueSource Source { get; private set; } = ZoValueSource.Undefined;

    public bool SyncIsDisabledSelf { get; private set; }

    /// <summary>
    /// Whether changes are uploaded. This needs a root that is synchronised, and no read-only or switched-off value on the path
    /// to it.
    /// </summary>
    public virtual bool SyncEnabled => !IsReadonly && !SyncIsDisabledSelf && SyncEnabledInParent();

    public bool SyncEnabledInParent() => Container?.SyncEnabled ?? false;

    public ZoValue DisableSync()
    {
        SyncIsDisabledSelf = true;
        return this;
    }

    /// <summary>
    /// Whether the value matches a mask. One common flag is enough, and <see cref="ZoValueSource.Any"/> matches everything.
    /// </summary>
    public bool IsFromSource(ZoValueSource mask) =>
        mask == ZoValueSource.Any
        || (mask & Source & StoredSources) != 0
        || (EncodingForUpload(mask) && RequiresUpload((mask & ZoValueSource.ForceUploadAll) == 0))
        || ((mask & ZoValueSource.SyncExplicitlyDisabled) != 0 && SyncIsDisabledSelf);

    public bool MatchesSingleSource(ZoValueSource source, ZoValueSource singleSource) =>
        (source & singleSource) == singleSource && (Source & singleSource) == singleSource;

    public bool RequiresUpload(bool dirtyOnly) =>
        SyncEnabled && (!dirtyOnly || (Source & ZoValueSource.RequiresUpload) != 0 || (Container?.ChildRequiresUpload(this) ?? false));

    public static bool EncodingForUpload(ZoValueSource source) =>
        (source & (ZoValueSource.RequiresUpload | ZoValueSource.ForceUploadAll)) != 0;

    /// <summary>Replaces the set of sources.</summary>
    public virtual void SetSource(ZoValueSource source)
    {
        source = WithUploadMark(source);
        if (source != Source || (Source & ZoValueSource.UnsavedChanges) != 0)
            SetNeedsValidation();
        Source = source;
    }

    /// <summary>Adds sources. The value then no longer counts as undefined or unsaved.</summary>
    public void AddSource(ZoValueSource source)
    {
        var sources = WithUploadMark(source) | (Source & ~(ZoValueSource.Undefined | ZoValueSource.UnsavedChanges));
        if ((source & ZoValueSource.UnsavedChanges) != 0 || sources != Source)
            SetNeedsValidation();
        Source = sources;
    }

    public void MarkAsUnsaved()
    {
        AddSource(ZoValueSource.UnsavedChanges);
        Container?.OnChildSourceChanged(this, ZoValueSource.UnsavedChanges, definesParent: true);
    }

    /// <summary>Called on a file's root after saving; containers pass it on. Undefined values weren't written and stay undefined.</summary>
    public virtual void SetDidPersistData(ZoValueSource source) => Source = source | (Source & ZoValueSource.Undefined);

    private ZoValueSource WithUploadMark(ZoValueSource source) =>
        (source & ZoValueSource.UnsavedChanges) != 0 && SyncEnabled ? source | ZoValueSource.RequiresUpload : source;
}
