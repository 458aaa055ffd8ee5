using System.Collections.Concurrent;
using System.Reflection;

namespace Zorlane.Host;

/// <summary>A component's method that clips and timelines call by name. Results are cached, since reflection allocates much.</summary>
internal sealed record NamedCall(MethodInfo Method, bool TakesArgument)
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type Component, string Name, Type? Argument), NamedCall?> _known = [];

    /// <summary>
    /// Searches the component's own class first, then its base classes. Returns null if no method with this name takes the
    /// argument or no argument.
    /// </summary>
    public static NamedCall? Find(Type component, string name, Type? argument) =>
        _known.GetOrAdd((component, name, argument), static wanted => Search(wanted.Component, wanted.Name, wanted.Argument));

    private static NamedCall? Search(Type component, string name, Type? argument)
    {
        for (var type = component; type is not null && type != typeof(Component); type = type.BaseType)
        {
            foreach (var method in type.GetMethods(Members))
            {
                var parameters = method.GetParameters();
                if (method.Name == name && Fits(parameters, argument))
                    return new NamedCall(method, parameters.Length > 0);
            }
        }
        return null;
    }

    private static bool Fits(ParameterInfo[] parameters, Type? argument) => parameters.Length == 0
        || (parameters.Length == 1 && (argument is null ? !parameters[0].ParameterType.IsValueType : parameters[0].ParameterType.IsAssignableFrom(argument)));
}
