using System.Numerics;

namespace Zorlane.Host;

/// <summary>Something that clips can write: where it is found on an object, how it is read and written, and how it builds on the rest pose.</summary>
internal abstract class AnimatedMember
{
    public static readonly AnimatedMember At = new PlaceMember();
    public static readonly AnimatedMember Angle = new AngleMember();
    public static readonly AnimatedMember Scale = new ScaleMember();
    public static readonly AnimatedMember Alpha = new AlphaMember();
    public static readonly AnimatedMember Active = new ActiveMember();

    /// <summary>What holds the member on this object, and the member as that one has it; null when the object has nothing of the kind.</summary>
    public abstract (HostObject Holder, AnimatedMember Member)? Bind(SceneObject on);

    public abstract ClipValue Read(HostObject holder);

    public abstract void Write(HostObject holder, ClipValue value);

    /// <summary>Its values move the rest pose; somebody who puts the thing elsewhere gives it a new one.</summary>
    public virtual bool IsPlace => false;

    /// <summary>Whether a value that was read is the one that was written.</summary>
    public virtual bool AreSame(ClipValue read, ClipValue written) =>
        Equals(read.Thing, written.Thing) && Vector4.DistanceSquared(read.Numbers, written.Numbers) < 1e-6f;

    /// <summary>A clip's value on top of the rest pose, or of what another track of the same clip has made of it.</summary>
    public virtual ClipValue Combine(ClipValue below, ClipValue value) => value;

    private sealed class PlaceMember : AnimatedMember
    {
        public override bool IsPlace => true;

        public override (HostObject, AnimatedMember)? Bind(SceneObject on) => (on.Transform, this);

        public override ClipValue Read(HostObject holder) => ((Transform)holder).At;

        public override void Write(HostObject holder, ClipValue value) => ((Transform)holder).At = value.Numbers.AsVector3();

        public override ClipValue Combine(ClipValue below, ClipValue value) => new(below.Numbers + value.Numbers);
    }

    private sealed class AngleMember : AnimatedMember
    {
        // The same turn may be read as other angles than it was written with.
        public override bool AreSame(ClipValue read, ClipValue written)
        {
            var (a, b) = (read.Numbers, written.Numbers);
            bool isFlat = a.X == 0f && a.Y == 0f && b.X == 0f && b.Y == 0f;
            return !isFlat || MathF.Abs(MathF.IEEERemainder(a.Z - b.Z, 360f)) < 0.01f;
        }

        public override bool IsPlace => true;

        public override (HostObject, AnimatedMember)? Bind(SceneObject on) => (on.Transform, this);

        public override ClipValue Read(HostObject holder) => ((Transform)holder).LocalAngles;

        public override void Write(HostObject holder, ClipValue value) => ((Transform)holder).LocalAngles = value.Numbers.AsVector3();

        public override ClipValue Combine(ClipValue below, ClipValue value) => new(below.Numbers + value.Numbers);
    }

    private sealed class ScaleMember : AnimatedMember
    {
        public override (HostObject, AnimatedMember)? Bind(SceneObject on) => (on.Transform, this);

        public override ClipValue Read(HostObject holder) => ((Transform)holder).LocalScale;

        public override void Write(HostObject holder, ClipValue value) => ((Transform)holder).LocalScale = value.Numbers.AsVector3();

        public override ClipValue Combine(ClipValue below, ClipValue value) => new(below.Numbers * value.Numbers);
    }

    /// <summary>The transparency of whatever has one: the first component with a member Alpha.</summary>
    private sealed class AlphaMember : AnimatedMember
    {
        public override (HostObject, AnimatedMember)? Bind(SceneObject on)
        {
            for (int i = 0; i < on.Components.Count; i++)
            {
                var component = on.Components[i];
                if (ComponentMember.Of(component.GetType(), "Alpha") is { } member)
                    return (component, member);
            }
            return null;
        }

        public override ClipValue Read(HostObject holder) => throw new InvalidOperationException("Only what it is bound to can be read.");

        public override void Write(HostObject holder, ClipValue value) => throw new InvalidOperationException("Only what it is bound to can be written.");
    }

    private sealed class ActiveMember : AnimatedMember
    {
        public override (HostObject, AnimatedMember)? Bind(SceneObject on) => (on, this);

        public override ClipValue Read(HostObject holder) => ((SceneObject)holder).Active ? 1f : 0f;

        public override void Write(HostObject holder, ClipValue value) => ((SceneObject)holder).Active = value.Numbers.X >= 0.5f;
    }
}
