using System.Reflection;

namespace Zorlane.Host;

/// <summary>The classes that content may use.</summary>
public static class ContentClasses
{
    /// <summary>
    /// Looks up the fields and hooks of all components and assets in these assemblies. The game does that itself when it first needs
    /// a class; a program can do it earlier on another thread, while it waits for its window.
    /// </summary>
    public static void Learn(params Assembly[] assemblies)
    {
        foreach (var type in ClassNames.GetClasses(typeof(HostObject)))
        {
            if (Array.IndexOf(assemblies, type.Assembly) < 0)
                continue;
            FieldMap.Of(type);
            if (type.IsAssignableTo(typeof(Component)))
                HookFinder.Find(type);
        }
    }
}
