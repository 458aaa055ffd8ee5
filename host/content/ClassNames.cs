using System.Reflection;

namespace Zorlane.Host;

/// <summary>Finds classes by the names in content: those of the host and of all assemblies that refer to it.</summary>
internal static class ClassNames
{
    private static readonly Lock _lock = new();
    private static readonly HashSet<Assembly> _known = [];
    private static readonly Dictionary<string, List<Type>> _classes = [];

    /// <summary>Returns the class with this name that can be assigned to <paramref name="among"/>, or null.</summary>
    public static Type? Find(string name, Type among)
    {
        lock (_lock)
        {
            if (Search(name, among) is { } found)
                return found;
            // Assemblies are loaded when they are first needed, so new ones may have come since the last search.
            return Learn() ? Search(name, among) : null;
        }
    }

    public static List<string> GetNames(Type among) => GetClasses(among).ConvertAll(static type => type.Name);

    /// <summary>Returns the classes that content may name and that can be assigned to <paramref name="among"/>.</summary>
    public static List<Type> GetClasses(Type among)
    {
        lock (_lock)
        {
            Learn();
            var found = new List<Type>();
            foreach (var types in _classes.Values)
                found.AddRange(types.FindAll(type => Fits(type, among)));
            return found;
        }
    }

    private static Type? Search(string name, Type among) =>
        _classes.TryGetValue(name, out var types) ? types.Find(type => Fits(type, among)) : null;

    private static bool Fits(Type type, Type among) => !type.IsAbstract && type.IsAssignableTo(among);

    private static bool Learn()
    {
        bool anyNew = false;
        var host = typeof(ClassNames).Assembly;
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            if (assembly.IsDynamic || !_known.Add(assembly))
                continue;
            if (assembly != host && !Array.Exists(assembly.GetReferencedAssemblies(), name => name.Name == host.GetName().Name))
                continue;
            anyNew = true;
            foreach (var type in assembly.GetTypes())
            {
                if (type.Name.StartsWith('<') || type.IsGenericTypeDefinition)
                    continue;
                if (!_classes.TryGetValue(type.Name, out var types))
                    _classes[type.Name] = types = [];
                types.Add(type);
            }
        }
        return anyNew;
    }
}
