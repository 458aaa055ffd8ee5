using System.Linq;
using System.Reflection;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>
/// The name of a method to call. Any method that the file names is called, so never use this in a schema that downloaded files
/// can fill.
/// </summary>
public class ZoMethod : ZoDictionary
{
    public readonly ZoReadOnlyString Method = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString Class = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyString Package = new(ZoValidityChecks.Optional);
    public readonly ZoReadOnlyString Assembly = new(ZoValidityChecks.Optional);

    private static readonly Type[] _emptyParams = [];
    private static readonly Type _void = typeof(void);

    private readonly BindingFlags _bindingFlags;
    private readonly Type? _returnType;
    private readonly Type[] _paramTypes = _emptyParams;

    public ZoMethod(BindingFlags bindingFlags, Type? returnType, Type[]? paramTypes, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
        _bindingFlags = bindingFlags;
        _returnType = returnType ?? _void;
        _paramTypes = paramTypes ?? _emptyParams;
    }

    public ZoMethod()
    {
    }

    public Type ResolveClass()
    {
        var types = Assembly.IsUndefined
            ? ZoReflectionUtils.FindTypes(Class.Value ?? "", Package.Value)
            : ZoReflectionUtils.TryFindType(Class.Value ?? "", Package.Value, Assembly.Value) is { } found ? [found] : [];
        return types.Length switch
        {
            0 => throw new InvalidOperationException("Invalid Type: Class could not be found."),
            1 => types[0],
            _ => throw new InvalidOperationException("Ambiguous Type: Multiple versions of the Class were found."),
        };
    }

    public bool HasMethod(Type classType, BindingFlags bindingFlags, Type? returnType, Type[] parameterTypes) =>
        classType.GetMethods(bindingFlags).Count(method =>
            method.Name == Method.Value
            && method.ReturnType == returnType
            && method.GetParameters().Select(parameter => parameter.ParameterType).SequenceEqual(parameterTypes)) == 1;

    public object? Invoke(params object?[] parameters) =>
        ZoReflectionUtils.InvokeMethod(ResolveClass(), Method.ValueNotNull, _bindingFlags, instance: null, parameters.Length == 0 ? null : parameters);

    public override string? DoCustomValidation()
    {
        if (Package is { DoesExist: true, Value: { } package } && package.EndsWith('.'))
            return "The Package must not end with a dot.";
        try
        {
            return HasMethod(ResolveClass(), _bindingFlags, _returnType, _paramTypes) ? null : "Could not resolve method";
        }
        catch (InvalidOperationException e)
        {
            return e.Message;
        }
    }

    public string GetSignatureString(bool shortNames) =>
        (_returnType is null || _returnType == _void ? "void" : NameOf(_returnType, shortNames))
        + " " + GetModifiersString() + " " + Method + "(" + GetParametersString(shortNames) + ")";

    public string GetModifiersString()
    {
        var modifiers = new List<string>();
        bool isPublic = _bindingFlags.HasFlag(BindingFlags.Public);
        if (isPublic != _bindingFlags.HasFlag(BindingFlags.NonPublic))
            modifiers.Add(isPublic ? "public" : "non-public");
        if (_bindingFlags.HasFlag(BindingFlags.Static))
            modifiers.Add("static");
        return string.Join(' ', modifiers);
    }

    public string GetParametersString(bool shortNames) => string.Join(", ", _paramTypes.Select(type => NameOf(type, shortNames)));

    public override string GetSummaryString() => Class + ": " + (Method.IsUndefined ? "" : GetSignatureString(shortNames: true));

    private static string NameOf(Type type, bool shortNames) => shortNames ? type.Name : type.FullName ?? type.Name;
}
