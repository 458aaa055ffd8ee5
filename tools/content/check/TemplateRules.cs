using System.Linq;
using System.Reflection;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Check;

/// <summary>
/// Checks rules that the host doesn't know: the pools need a unique tag for each template, and an animation that the game waits
/// for must end.
/// </summary>
internal sealed class TemplateRules
{
    private static readonly Dictionary<Type, FieldInfo[]> _animations = [];
    private readonly Dictionary<string, string> _pools = new(StringComparer.Ordinal);
    private readonly HashSet<(Type, string, Clip)> _told = [];

    public List<ContentFault> Faults { get; } = [];

    /// <param name="path">The file that contains it, such as "Assets/Pieces/GemRed.prefab".</param>
    public void LookAt(string path, SceneObject root)
    {
        if (root.Get<ZoPoolablePrefab>() is { PoolTag.Length: > 0 } pooled && !_pools.TryAdd(pooled.PoolTag, path) && _pools[pooled.PoolTag] != path)
            Faults.Add(new ContentFault(path, 1, "ZoPoolablePrefab._tag", $"\"{pooled.PoolTag}\" is the tag of {_pools[pooled.PoolTag]}, too; the pool would mix them up"));

        foreach (var animator in root.GetAll<ZoPlayableAnimator>(below: true, withInactive: true))
            foreach (var field in AnimationsOf(animator.GetType()))
                if (((ZoPlayableAnimationData)field.GetValue(animator)!).Animation is Clip { Loops: true } clip && _told.Add((animator.GetType(), field.Name, clip)))
                    Faults.Add(new ContentFault(path, 1, $"{animator.Object.Name} {animator.GetType().Name}.{field.Name}", $"the clip \"{clip.Name}\" loops, but the game waits for its end; use one that doesn't loop"));
    }

    private static FieldInfo[] AnimationsOf(Type animator)
    {
        if (_animations.TryGetValue(animator, out var known))
            return known;
        var fields = new List<FieldInfo>();
        for (var type = animator; type is not null; type = type.BaseType)
            fields.AddRange(type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(field => field.FieldType == typeof(ZoPlayableAnimationData) && field.GetCustomAttribute<MayLoopAttribute>() is null));
        return _animations[animator] = [.. fields];
    }
}
