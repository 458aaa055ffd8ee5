using System.Globalization;
using System.Linq;
using System.Reflection;
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Core;

/// <summary>
/// Finds classes and methods by name, such as the game's main class and the classes that the configuration refers to. A type's
/// name matches the end of its full name. Results aren't cached, so callers should keep them.
/// </summary>
public static class ZoReflectionUtils
{
    public const BindingFlags DefaultBindings = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>The game's own classes.</summary>
    public static Assembly AssemblyBrevix => GetAssembly("Assembly-Brevix");

    // The editor's modules, which don't exist in a running game.
    public static Assembly EditorAssembly => GetAssembly("Assembly-Brevix-Editor");
    public static Assembly EditorFirstPassAssembly => GetAssembly("Assembly-Brevix-Editor-firstpass");
    public static Assembly HostEditor => GetAssembly("HostEditor");

    /// <summary>Only finds assemblies that the program has already used.</summary>
    public static Assembly? TryGetAssembly(string assemblyName)
    {
        ZoAssert.AssertIsNotNull(assemblyName);
        return Array.Find(
            AppDomain.CurrentDomain.GetAssemblies(),
            assembly => assembly.FullName?.StartsWith(assemblyName + ",", StringComparison.Ordinal) == true);
    }

    public static Assembly GetAssembly(string assemblyName) =>
        TryGetAssembly(assemblyName) ?? TryLoadAssembly(assemblyName) ?? throw new InvalidOperationException("Could not find assembly " + assemblyName);

    public static Type? TryFindType(Assembly assembly, string typeName, string? package = null)
    {
        ZoAssert.AssertIsNotNull(assembly);
        string searchName = GetSearchName(typeName, package);
        return Array.Find(assembly.GetTypes(), type => Matches(type, searchName));
    }

    public static Type FindType(Assembly assembly, string typeName, string? package = null)
    {
        ZoAssert.AssertIsNotNull(assembly);
        ZoAssert.AssertIsNotNull(typeName);
        return TryFindType(assembly, typeName, package)
            ?? throw new InvalidOperationException("Could not find type " + typeName + " in assembly " + assembly.FullName);
    }

    /// <summary>Searches one module, or all of them if no name is given. Returns null after any failure.</summary>
    public static Type? TryFindType(string typeName, string? package, string? assemblyName)
    {
        ZoAssert.AssertIsNotNull(typeName);
        try
        {
            if (!string.IsNullOrEmpty(assemblyName))
                return TryFindType(GetAssembly(assemblyName), typeName, package);
            string searchName = GetSearchName(typeName, package);
            return AllTypes().FirstOrDefault(type => Matches(type, searchName));
        }
        catch (Exception)
        {
            return null;
        }
    }

    public static Type[] FindTypes(string typeName, string? package = null)
    {
        ZoAssert.AssertIsNotNull(typeName);
        string searchName = GetSearchName(typeName, package);
        return [.. AllTypes().Where(type => Matches(type, searchName))];
    }

    /// <summary>Adds the classes that derive from a type or implement it. An open generic type matches all its closed forms.</summary>
    public static List<Type> FindDerivedTypes(Type type, Assembly assembly, List<Type>? store = null)
    {
        store ??= [];
        foreach (var it in assembly.GetTypes())
        {
            if (it != type && (it.IsAssignableTo(type) || IsDerivedFromGenericType(it, type)))
                store.Add(it);
        }
        return store;
    }

    /// <inheritdoc cref="FindDerivedTypes(Type, Assembly, List{Type})"/>
    public static List<Type> FindDerivedTypes(Type type, List<Type>? store = null)
    {
        store ??= [];
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
            FindDerivedTypes(type, assembly, store);
        return store;
    }

    public static bool IsDerivedFromGenericType(Type? type, Type? genericType)
    {
        if (genericType is not { IsGenericType: true })
            return false;
        for (var it = type; it is not null; it = it.BaseType)
        {
            if ((it.IsGenericType ? it.GetGenericTypeDefinition() : it) == genericType)
                return true;
        }
        return false;
    }

    /// <summary>Creates an object with the constructor, public or not, that takes these arguments.</summary>
    public static object CreateInstance(Type type, params object?[]? parameters) =>
        Activator.CreateInstance(type, DefaultBindings, binder: null, parameters ?? [], CultureInfo.CurrentCulture)!;

    public static object? InvokeMethod(Type type, string methodName, BindingFlags flags, object? instance, params object?[]? parameters) =>
        Invoke(type.GetMethod(methodName, flags), type, methodName, flags, instance, parameters);

    /// <summary>Calls the method of that name that has exactly these parameters.</summary>
    public static object? InvokeMethod(Type type, string methodName, BindingFlags flags, object? instance, Type[] paramTypes, object?[]? parameters) =>
        Invoke(type.GetMethod(methodName, flags, paramTypes), type, methodName, flags, instance, parameters);

    public static object? InvokePublicStaticMethod(Type type, string methodName, params object?[]? parameters) =>
        InvokeMethod(type, methodName, BindingFlags.Static | BindingFlags.Public, instance: null, parameters);

    public static object? InvokePublicMethod(Type type, string methodName, object instance, params object?[]? parameters)
    {
        ZoAssert.AssertIsNotNull(instance);
        return InvokeMethod(type, methodName, BindingFlags.Instance | BindingFlags.Public, instance, parameters);
    }

    public static T? GetClassAttribute<T>(Type type, bool inherit) where T : Attribute => GetClassAttributes<T>(type, inherit)?[0];

    /// <summary>Returns null if there are no such attributes.</summary>
    public static T[]? GetClassAttributes<T>(Type type, bool inherit) where T : Attribute => GetAttributes<T>(type, inherit);

    public static T? GetFieldAttribute<T>(string fieldName, Type type, BindingFlags bindingFlags = DefaultBindings) where T : Attribute =>
        GetFieldAttributes<T>(fieldName, type, bindingFlags)?[0];

    /// <summary>Returns null if there is no such field or it has no such attributes.</summary>
    public static T[]? GetFieldAttributes<T>(string fieldName, Type type, BindingFlags bindingFlags = DefaultBindings) where T : Attribute =>
        type.GetField(fieldName, bindingFlags) is { } field ? GetAttributes<T>(field, inherit: true) : null;

    /// <summary>The text that a tool shows beside a field.</summary>
    public static string? GetTooltip(string fieldName, Type type) => Complete(
        GetFieldAttribute<TooltipAttribute>(fieldName, type)?.Text, GetFieldAttribute<InjectDocumentationAttribute>(fieldName, type), type);

    public static string? GetDocumentationOnField(string fieldName, Type type) => Complete(
        GetFieldAttribute<DocumentationAttribute>(fieldName, type)?.Message, GetFieldAttribute<InjectDocumentationAttribute>(fieldName, type), type);

    public static string? GetDocumentationOnClass(Type type, bool inherit) => Complete(
        GetClassAttribute<DocumentationAttribute>(type, inherit)?.Message, GetClassAttribute<InjectDocumentationAttribute>(type, inherit), type);

    /// <summary>The assembly may not be loaded yet, because the program hasn't used any of its types.</summary>
    private static Assembly? TryLoadAssembly(string assemblyName)
    {
        try
        {
            return Assembly.Load(assemblyName);
        }
        catch (FileNotFoundException)
        {
            return null;
        }
    }

    private static string? Complete(string? text, InjectDocumentationAttribute? parts, Type type) =>
        text is null || parts is null ? text : parts.Inject(type, text);

    private static T[]? GetAttributes<T>(MemberInfo member, bool inherit) where T : Attribute =>
        member.GetCustomAttributes(typeof(T), inherit) is T[] { Length: > 0 } attributes ? attributes : null;

    private static object? Invoke(MethodInfo? method, Type type, string methodName, BindingFlags flags, object? instance, object?[]? parameters)
    {
        ZoAssert.AssertIsNotNull(type);
        ZoAssert.AssertIsNotNull(methodName);
        if (method is null)
            throw new MissingMethodException("Could not find method " + methodName + " with binding flags " + flags + " in type " + type);
        return method.Invoke(instance, parameters);
    }

    private static IEnumerable<Type> AllTypes() => AppDomain.CurrentDomain.GetAssemblies().SelectMany(assembly => assembly.GetTypes());

    private static string GetSearchName(string typeName, string? package) =>
        string.IsNullOrEmpty(package) ? typeName : package + "." + typeName;

    private static bool Matches(Type type, string searchName) => type.FullName?.EndsWith(searchName, StringComparison.Ordinal) == true;
}
