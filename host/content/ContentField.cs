using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Zorlane.Host;

/// <summary>A field or property that content may fill.</summary>
internal sealed class ContentField
{
    private readonly MemberInfo _member;
    private readonly PropertyInfo? _property;
    private readonly FieldInfo? _field;
    private bool? _mayBeEmpty;

    public ContentField(MemberInfo member, bool isAlone)
    {
        _member = member;
        IsAlone = isAlone;
        if (member is PropertyInfo property)
        {
            Type = property.PropertyType;
            // Read the backing field directly, since a getter may do more than return the value. Write it too, unless the setter
            // does more.
            _field = property.DeclaringType!.GetField($"<{property.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
            if (_field is null || property.SetMethod?.IsDefined(typeof(CompilerGeneratedAttribute)) == false)
                _property = property;
        }
        else
        {
            _field = (FieldInfo)member;
            Type = _field.FieldType;
        }
        IsPlain = CheckPlain(Type);
    }

    public string Name => _member.Name;
    public Type Type { get; }
    public bool IsAlone { get; }

    /// <summary>True if the value can't refer to an object, so that copying a tree needn't look into it.</summary>
    public bool IsPlain { get; }

    /// <summary>True for nullable types and for value types, which are never empty.</summary>
    public bool MayBeEmpty => _mayBeEmpty ??= FindMayBeEmpty();

    public object? Get(object owner) => _field is not null ? _field.GetValue(owner) : _property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        if (_property is not null)
            _property.SetValue(owner, value, BindingFlags.DoNotWrapExceptions, binder: null, index: null, culture: null);
        else
            _field!.SetValue(owner, value);
    }

    private static bool CheckPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Color)
        || type == typeof(Vector2) || type == typeof(Vector3) || type == typeof(Vector4)
        || (Nullable.GetUnderlyingType(type) is { } inner && CheckPlain(inner));

    private bool FindMayBeEmpty()
    {
        if (Type.IsValueType)
            return true;
        var context = new NullabilityInfoContext();
        var found = _member is PropertyInfo property ? context.Create(property) : context.Create((FieldInfo)_member);
        return found.WriteState != NullabilityState.NotNull;
    }
}
