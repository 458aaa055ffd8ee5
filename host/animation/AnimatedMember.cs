using System.Numerics;

namespace Zorlane.Host;

/// <summary>A value that clips can animate: how it is found on an object, read and written, and how it combines with the rest pose.</summary>
internal abstract class AnimatedMember
{
    public static readonly AnimatedMember At = new PlaceMember();
    public static readonly AnimatedMember Angle = new AngleMember();
    public static readonly AnimatedMember Scale = new ScaleMember();
    public static readonly AnimatedMember Alpha = new AlphaMember();
    public static readonly AnimatedMember Active = new ActiveMember();

    /// <summary>
    /// Returns the object or component that has the member, and the member for its exact class; null if there is none on this
    /// object.
    /// </summary>
    public abstract (HostObject Holder, AnimatedMember Member)? Bind(SceneObject on);

    public abstract ClipValue Read(HostObject holder);

    public abstract void Write(HostObject holder, ClipValue value);

    /// <summary>True for place and angle. If other code moves the object, its new place becomes the rest pose.</summary>
    public virtual bool IsPlace => false;

    /// <summary>Returns true if the value read equals the value written, within rounding errors.</summary>
    public virtual bool AreSame(ClipValue read, ClipValue written) =>
        Equals(read.Thing, written.Thing) && Vector4.DistanceSquared(read.Numbers, written.Numbers) < 1e-6f;

    /// <summary>Combines a clip's value with the rest pose, or with the value of another track of the same clip.</summary>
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
        // The same rotation may be read back as other angles than were written.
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

    /// <summary>The Alpha member of the first component that has one.</summary>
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

        public override ClipValue Read(HostObject holder) => throw new InvalidOperationException("Read the member that Bind returns.");

        public override void Write(HostObject holder, ClipValue value) => throw new InvalidOperationException("Write to the member that Bind returns.");
    }

    private sealed class ActiveMember : AnimatedMember
    {
        public override (HostObject, AnimatedMember)? Bind(SceneObject on) => (on, this);

        public override ClipValue Read(HostObject holder) => ((SceneObject)holder).Active ? 1f : 0f;

        public override void Write(HostObject holder, ClipValue value) => ((SceneObject)holder).Active = value.Numbers.X >= 0.5f;
    }
}
