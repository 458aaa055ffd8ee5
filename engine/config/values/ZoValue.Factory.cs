/*
 * Creates values whose class is known only at run time. CreateInstanceFromType asks the registry
 * of ZoValueFactory first and falls back to reflection, where GetConstructorForReflection chooses
 * the constructor and _constructors keeps it for later calls. The generic overload casts the
 * result and asserts that it isn't null.
 */
using System.Collections.Concurrent;
using System.Reflection;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

public abstract partial class ZoValue
{
    private static readonly ConcurrentDictionary<Type, ConstructorInfo> _constructors = [];
    private static readonly object[] _activatorParams = [ZoValidityChecks.Default];

    /// <summary>
    /// Creates a value of a class with the registry. Without an entry there it uses the parameterless constructor or the one that
    /// takes only checks.
    /// </summary>
    public static ZoValue? CreateInstanceFromType(Type type)
    {
        if (ZoValueFactory.GetFactory()?.Get(type) is { } made)
            return made;

        // Failed searches aren't stored, so a type without a fitting constructor is searched again
        // on the next call.
        if (!_constructors.TryGetValue(type, out var constructor))
        {
            constructor = GetConstructorForReflection(type) ?? throw new InvalidOperationException(
                "ZoValue type can't be dynamically created because it does not contain a default constructor, or a constructor with a single ZoValidityChecks parameter: " + type.Name);
            _constructors[type] = constructor;
        }
        // DoNotWrapExceptions lets an exception from the constructor reach the caller as it is,
        // not inside a TargetInvocationException.
        return constructor.Invoke(BindingFlags.DoNotWrapExceptions, null, constructor.GetParameters().Length == 0 ? null : _activatorParams, null) as ZoValue;
    }

    public static T CreateInstanceFromType<T>() where T : ZoValue
    {
        var value = CreateInstanceFromType(typeof(T)) as T;
        ZoAssert.IsNotNull(value, "Could not create instance of type={0}", typeof(T));
        return value!;
    }

    public static ConstructorInfo? GetConstructorForReflection(Type type, bool publicOnly = false)
    {
        var visible = BindingFlags.Instance | BindingFlags.Public | (publicOnly ? 0 : BindingFlags.NonPublic);
        // A constructor whose checks parameter is optional still has one parameter for reflection,
        // so the first search misses it and the second finds it.
        return type.GetConstructor(visible, []) ?? type.GetConstructor(visible, [typeof(ZoValidityChecks)]);
    }
}
