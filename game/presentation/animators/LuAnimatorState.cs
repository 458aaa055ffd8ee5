using System.Reflection;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>One state of a class of animators: its name and the fields with its animation and sound.</summary>
internal sealed class LuAnimatorState
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private readonly FieldInfo _animation;
    private readonly FieldInfo? _audio;

    private LuAnimatorState(Type animator, FieldInfo member)
    {
        var given = member.GetCustomAttribute<LuStateAttribute>();
        string field = given?.Animation ?? member.Name;
        Name = given?.Name ?? member.Name;
        Hash = ZoAnimator.StringToHash(Name);
        Caption = given?.Caption ?? member.Name;
        _animation = animator.GetField(field, Own) ?? throw new MissingFieldException(animator.Name, field);
        _audio = animator.GetField(given?.Audio ?? field + "Audio", Own);
    }

    /// <summary>The name under which its animation is registered.</summary>
    public string Name { get; }

    public int Hash { get; }

    public string Caption { get; }

    /// <summary>Reads the states from an enumeration that is nested in its animator and numbered from 0.</summary>
    public static LuAnimatorState[] ReadAll(Type states)
    {
        var members = states.GetFields(BindingFlags.Static | BindingFlags.Public);
        var all = new LuAnimatorState[members.Length];
        foreach (var member in members)
            all[(int)member.GetRawConstantValue()!] = new LuAnimatorState(states.DeclaringType!, member);
        return all;
    }

    public ZoPlayableAnimationData GetAnimation(ZoPlayableAnimator animator) => (ZoPlayableAnimationData)_animation.GetValue(animator)!;

    public ZoAudioClip? GetAudio(ZoPlayableAnimator animator) => _audio?.GetValue(animator) as ZoAudioClip is { } clip && clip.IsAlive() ? clip : null;
}
