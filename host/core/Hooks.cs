/*
 * Finds by reflection which hooks a component class overrides, so that Life puts a component only
 * into the lists it needs. Component's constructor calls HookFinder.Find, which searches a class
 * once and then answers from a cache that threads may share.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Zorlane.Host;

/// <summary>The hooks that a component class overrides. Only these are called, so the others cost nothing.</summary>
[Flags]
internal enum Hooks
{
    None = 0,
    Wake = 1 << 0,
    SwitchedOn = 1 << 1,
    SwitchedOff = 1 << 2,
    Start = 1 << 3,
    FixedStep = 1 << 4,
    Update = 1 << 5,
    LateUpdate = 1 << 6,
    Overlay = 1 << 7,
    CameraDrawn = 1 << 8,
    Focus = 1 << 9,
    Pause = 1 << 10,
    Quit = 1 << 11,
    Destroyed = 1 << 12,
    ParticlesGone = 1 << 13,

    /// <summary>Hooks that are called per frame, never before OnStart.</summary>
    EachFrame = FixedStep | Update | LateUpdate | Overlay | CameraDrawn,
}

internal static class HookFinder
{
    private const BindingFlags Members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>
    /// The entry for Component ends the recursion through base types in Find.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Hooks> _found = new() { [typeof(Component)] = Hooks.None };
    private static readonly (Hooks Hook, MethodInfo Method, Type[] Parameters)[] _hooks = ListHooks();

    public static Hooks Find(Type type)
    {
        if (_found.TryGetValue(type, out var found))
            return found;
        found = Find(type.BaseType!);
        // Starts from the base type's flags, so inherited overrides count. Comparing base
        // definitions leaves out a method that merely hides a hook with "new".
        foreach (var (hook, declared, parameters) in _hooks)
        {
            if (type.GetMethod(declared.Name, Members | BindingFlags.DeclaredOnly, parameters)?.GetBaseDefinition() == declared)
                found |= hook;
        }
        _found[type] = found;
        return found;
    }

    private static (Hooks, MethodInfo, Type[])[] ListHooks()
    {
        var hooks = new List<(Hooks, MethodInfo, Type[])>();
        // Doubling visits the single bits from Wake to ParticlesGone. Each name must match a
        // method of Component, as Wake does OnWake; otherwise the lookup gives null and fails.
        for (var hook = Hooks.Wake; hook <= Hooks.ParticlesGone; hook = (Hooks)((int)hook << 1))
        {
            var method = typeof(Component).GetMethod($"On{hook}", Members)!;
            hooks.Add((hook, method, Array.ConvertAll(method.GetParameters(), parameter => parameter.ParameterType)));
        }
        return [.. hooks];
    }
}
