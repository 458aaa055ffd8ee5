namespace Zorlane.Engine.Config;

/// <summary>
/// The base of every configuration value. Configuration files, the player's profile and all records inside them are trees of
/// values. JSON is decoded into them, one layer after another, and encoding writes them back.
/// </summary>
public abstract partial class ZoValue
{
    /// <summary>The text for an undefined value in logs.</summary>
    public const string UndefinedString = "undefined";

    public const ZoValueSource EncodeRuntimeState = ZoValueSource.CodeDefault | ZoValueSource.AppBundle | ZoValueSource.Downloaded
        | ZoValueSource.LocalTest | ZoValueSource.UnsavedChanges | ZoValueSource.RequiresUpload;

    private bool _needsValidation = true;

    protected ZoValue(ZoValidityChecks checks = ZoValidityChecks.Default) => Validator = ZoValidator.GetCachedValidator(checks);

    protected ZoValue(ZoValidator? validator) => Validator = validator ?? ZoValidator.GetCachedValidator(ZoValidityChecks.Default);

    /// <summary>The container of the value. It sets this itself when the value is added.</summary>
    public IZoValueContainer? Container { get; internal set; }

    /// <summary>The value's key within its container, or a file's name.</summary>
    public string Key { get; private set; } = "";

    public ZoMergeRule MergeRule { get; set; }
    public virtual ZoMergeRule DefaultMergeRule => ZoMergeRule.Replace;

    public ZoValidator Validator { get; }
    public ZoValidityChecks Checks => Validator.Checks;

    public bool IsUndefined => (Source & ZoValueSource.Undefined) != 0;
    public bool DoesExist => !IsUndefined;
    public abstract bool IsNull { get; }
    public abstract bool IsNullOrUndefined { get; }
    public abstract bool IsEmpty { get; }
    public virtual bool IsReadonly => false;
    public abstract ZoValueNativeType NativeType { get; }

    public virtual double AsDouble => throw new ZoValueConversionException(this, typeof(double));
    public virtual bool AsBool => throw new ZoValueConversionException(this, typeof(bool));
    public virtual string? AsString => throw new ZoValueConversionException(this, typeof(string));
    public virtual IZoValueContainer AsContainer => throw new ZoValueConversionException(this, typeof(IZoValueContainer));
    public virtual IZoDictionary AsDictionary => throw new ZoValueConversionException(this, typeof(IZoDictionary));
    public virtual IZoList AsList => throw new ZoValueConversionException(this, typeof(IZoList));
    public virtual IZoUnion AsUnion => throw new ZoValueConversionException(this, typeof(IZoUnion));
    public int AsInt => (int)AsDouble;
    public float AsFloat => (float)AsDouble;

    /// <summary>The path of the value, from the file's name down: "LevelA.Rows.[2].Speed".</summary>
    public string KeyPath => JoinPath(ParentKeyPath, KeyForPath);

    public string ParentKeyPath
    {
        get
        {
            string path = "";
            for (var container = Container; container is not null; container = container.Container)
                path = JoinPath(((ZoValue)container).KeyForPath, path);
            return path;
        }
    }

    private string KeyForPath
    {
        get
        {
            if (this is IZoKeyedItem item)
                return item.GetItemKey() ?? "";
            return Key.Length > 0 && Container is IZoList ? "[" + Key + "]" : Key;
        }
    }

    private static string JoinPath(string parent, string child) =>
        parent.Length == 0 ? child : child.Length == 0 ? parent : parent + "." + child;

    public void SetKey(string key) => Key = key ?? "";

    /// <summary>The accepted values and their names, for tools. Only kinds with a closed set fill the lists.</summary>
    public virtual void GetValidationSet(ZoJsonList list, ZoJsonList keys)
    {
    }

    /// <summary>An additional rule of a record or kind. Returns the reason why the value is invalid, or null.</summary>
    public virtual string? DoCustomValidation() => null;

    public bool NeedsValidation() => _needsValidation;
    public void SetIsValidated() => _needsValidation = false;

    /// <summary>Marks the value and all its containers as changed since the last validation.</summary>
    public void SetNeedsValidation()
    {
        _needsValidation = true;
        Container?.SetNeedsValidation();
    }

    /// <summary>Whether the value counts as valid without a check, because nothing is required inside an undefined container.</summary>
    public bool SkipValidation()
    {
        for (var container = Container; container is not null; container = container.Container)
        {
            if (container.IsUndefined)
                return true;
        }
        return false;
    }

    /// <summary>
    /// Validates the value and everything in it, but only if <paramref name="force"/> is true. Loading a file doesn't force it,
    /// so there this call has no effect.
    /// </summary>
    public void Validate(ZoValidationMode mode, bool force = false)
    {
        if (force)
            ValidateInner(mode);
    }

    /// <summary>Corrects an invalid value.</summary>
    public void ConformValue(ZoValueSource source)
    {
        if (!IsValid())
            ConformValueInternal(source);
    }

    public abstract bool IsValid();
    public abstract bool IsValidSelf();
    public abstract string GetValidationMessage(bool includeChildren = true);
    public abstract void UpdateValidStatus(bool includeChildren);
    public abstract void ValidateInner(ZoValidationMode mode);
    public abstract void SetToDefault(ZoValueSource source);
    public abstract void SetAsUndefined(ZoValueSource source = ZoValueSource.Undefined);
    public abstract string ToLogString(ZoValueSource source, bool ignoreUndefined = false);
    protected abstract void ConformValueInternal(ZoValueSource source);
}
