/*
 * Gives clips access to fields and properties of components by name. Of looks a member up once per
 * class and name; Make searches the class and its bases and picks a Typed for the member's type.
 * Typed converts between that type and ClipValue and reaches the member through accessors emitted
 * at run time. When a Pose binds a clip to an object, Bind finds the component there and the
 * member that fits its actual class.
 */
using System.Numerics;
using System.Reflection;
using System.Reflection.Emit;

namespace Zorlane.Host;

/// <summary>A field or property of a component class that clips can animate. Created once per member that any clip names.</summary>
internal abstract class ComponentMember(Type owner, string name) : AnimatedMember
{
    /// <summary>
    /// DeclaredOnly because Make climbs the base classes itself; a lookup on a derived class
    /// wouldn't return the private members of its bases.
    /// </summary>
    private const BindingFlags Everything = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Holds failed lookups as null too, so that they aren't repeated. Having one instance per
    /// class and name lets Pose find the same slot again when another clip animates the same
    /// member.
    /// </summary>
    private static readonly Dictionary<(Type, string), ComponentMember?> _known = [];

    private readonly bool _isAlpha = name == "Alpha";

    /// <summary>A number, bool, colour, vector or class.</summary>
    public abstract Type ValueType { get; }

    /// <summary>Returns the member with this name, or null if the class has none that a clip can animate.</summary>
    public static ComponentMember? Of(Type owner, string name)
    {
        // The lock also covers Make, so two threads can't create two instances for one member.
        lock (_known)
        {
            if (!_known.TryGetValue((owner, name), out var member))
                _known[(owner, name)] = member = Make(owner, name);
            return member;
        }
    }

    public override (HostObject, AnimatedMember)? Bind(SceneObject on)
    {
        for (int i = 0; i < on.Components.Count; i++)
        {
            var component = on.Components[i];
            // The first fitting component wins, and it may be of a derived class. Looking the name
            // up again on its actual class gives clips that name the base and clips that name the
            // derived class the same instance, and so one slot. If that lookup finds nothing
            // usable, the member of the named class serves.
            if (owner.IsInstanceOfType(component))
                return (component, Of(component.GetType(), name) ?? this);
        }
        return null;
    }

    /// <summary>
    /// Alpha multiplies: a rest value of 0.8 under a clip's 0.5 gives 0.4. For other members the
    /// clip's value replaces what is below.
    /// </summary>
    public override ClipValue Combine(ClipValue below, ClipValue value) => _isAlpha ? new(below.Numbers * value.Numbers) : value;

    private static ComponentMember? Make(Type owner, string name)
    {
        // The declaration nearest to the owner wins. A property that lacks a getter or setter, or
        // a readonly field, is passed over and the search goes on.
        for (var type = owner; type is not null && type != typeof(HostObject); type = type.BaseType)
        {
            if (type.GetProperty(name, Everything) is { CanRead: true, CanWrite: true } property)
                return Make(owner, name, property.PropertyType, property);
            if (type.GetField(name, Everything) is { IsInitOnly: false } field)
                return Make(owner, name, field.FieldType, field);
        }
        return null;
    }

    private static ComponentMember? Make(Type owner, string name, Type value, MemberInfo member)
    {
        if (value == typeof(float))
            return new Typed<float>(owner, name, member, number => number, value => value.Numbers.X);
        // Blending gives fractions, so the value is rounded to the nearest whole number, a half to
        // the even one: 2.5 becomes 2.
        if (value == typeof(int))
            return new Typed<int>(owner, name, member, number => number, value => (int)MathF.Round(value.Numbers.X));
        if (value == typeof(bool))
            return new Typed<bool>(owner, name, member, isOn => isOn ? 1f : 0f, value => value.Numbers.X >= 0.5f);
        if (value == typeof(Color))
            return new Typed<Color>(owner, name, member, color => new(new Vector4(color.R, color.G, color.B, color.A)),
                value => new Color(value.Numbers.X, value.Numbers.Y, value.Numbers.Z, value.Numbers.W));
        if (value == typeof(Vector2))
            return new Typed<Vector2>(owner, name, member, point => new Vector3(point, 0f), value => new(value.Numbers.X, value.Numbers.Y));
        if (value == typeof(Vector3))
            return new Typed<Vector3>(owner, name, member, point => point, value => value.Numbers.AsVector3());
        // Other value types, such as double or an enum, can't be animated. Classes travel as Thing
        // through a Typed of object, which is told the real class separately.
        return value.IsValueType ? null : new Typed<object?>(owner, name, member, thing => new(default, thing), value => value.Thing, value);
    }

    private sealed class Typed<T>(Type owner, string name, MemberInfo member, Func<T, ClipValue> pack, Func<ClipValue, T> unpack, Type? reference = null)
        : ComponentMember(owner, name)
    {
        private readonly Func<HostObject, T> _get = MakeGetter<T>(member);
        private readonly Action<HostObject, T> _set = MakeSetter<T>(member);

        /// <summary>
        /// For a class T is only object; ClipReader needs the real one to decide between loading an
        /// asset and taking the text.
        /// </summary>
        public override Type ValueType => reference ?? typeof(T);

        public override ClipValue Read(HostObject holder) => pack(_get(holder));

        public override void Write(HostObject holder, ClipValue value) => _set(holder, unpack(value));
    }

    // Reflection's own accessors would box each number that is written.
    private static Func<HostObject, T> MakeGetter<T>(MemberInfo member)
    {
        // With the declaring class as owner and skipVisibility, the emitted code may reach private
        // members.
        var method = new DynamicMethod($"get {member.Name}", typeof(T), [typeof(HostObject)], member.DeclaringType!, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, member.DeclaringType!);
        if (member is FieldInfo field)
            code.Emit(OpCodes.Ldfld, field);
        else
            code.Emit(OpCodes.Callvirt, ((PropertyInfo)member).GetMethod!);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Func<HostObject, T>>();
    }

    private static Action<HostObject, T> MakeSetter<T>(MemberInfo member)
    {
        var method = new DynamicMethod($"set {member.Name}", typeof(void), [typeof(HostObject), typeof(T)], member.DeclaringType!, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, member.DeclaringType!);
        code.Emit(OpCodes.Ldarg_1);
        var type = (member as FieldInfo)?.FieldType ?? ((PropertyInfo)member).PropertyType;
        // For a class the argument arrives as object and must be cast to the member's type before
        // it is stored; null passes the cast. A value type already is T.
        if (!type.IsValueType)
            code.Emit(OpCodes.Castclass, type);
        if (member is FieldInfo field)
            code.Emit(OpCodes.Stfld, field);
        else
            code.Emit(OpCodes.Callvirt, ((PropertyInfo)member).SetMethod!);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Action<HostObject, T>>();
    }
}
