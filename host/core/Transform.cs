using System.Numerics;

namespace Zorlane.Host;

/// <summary>An object's place, and its children. Angles are degrees counter-clockwise, y grows upwards.</summary>
public class Transform : Component
{
    private List<Transform> _children = [];
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;

    // While a transform's matrix is up to date, so are those of all its parents.
    private Matrix4x4 _world;
    private bool _isFresh;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => _children;

    public Transform Root
    {
        get
        {
            var root = this;
            while (root.Parent is { } parent)
                root = parent;
            return root;
        }
    }

    /// <summary>The index among the siblings.</summary>
    public int Place
    {
        get => Parent is { } parent ? parent._children.IndexOf(this) : Object.Scene?.RootList.IndexOf(Object) ?? 0;
        set
        {
            if (IsDestroyed)
                return;
            if (Parent is { } parent)
                Move(parent._children, this, value);
            else if (Object.Scene is { } scene)
                Move(scene.RootList, Object, value);
        }
    }

    public Vector3 Position
    {
        get => World.Translation;
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get => Parent is null ? _localRotation : Parent.Rotation * _localRotation;
        set => LocalRotation = Parent is null ? value : Quaternion.Conjugate(Parent.Rotation) * value;
    }

    /// <summary>World angles in degrees about x, y and z. The getter returns values between -180 and 180.</summary>
    public Vector3 Angles
    {
        get => ToAngles(Rotation);
        set => Rotation = FromAngles(value);
    }

    public virtual Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            if (_localPosition == value)
                return;
            _localPosition = value;
            Invalidate();
        }
    }

    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            value = Quaternion.Normalize(value);
            if (_localRotation == value || float.IsNaN(value.W))
                return;
            _localRotation = value;
            Invalidate();
        }
    }

    public Vector3 LocalAngles
    {
        get => ToAngles(_localRotation);
        set => LocalRotation = FromAngles(value);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            if (_localScale == value)
                return;
            _localScale = value;
            Invalidate();
        }
    }

    /// <summary>The x axis in world space. The setter turns the object about z.</summary>
    public Vector3 Right
    {
        get => Vector3.Transform(Vector3.UnitX, Rotation);
        set => TurnTo(MathF.Atan2(value.Y, value.X));
    }

    /// <summary>The y axis in world space. The setter turns the object about z.</summary>
    public Vector3 Up
    {
        get => Vector3.Transform(Vector3.UnitY, Rotation);
        set => TurnTo(MathF.Atan2(-value.X, value.Y));
    }

    /// <summary>The matrix from local to world space.</summary>
    internal ref readonly Matrix4x4 World
    {
        get
        {
            if (_isFresh)
                return ref _world;
            _world = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
            _world.Translation = LocalPosition;
            if (Parent is not null)
                _world *= Parent.World;
            _isFresh = true;
            return ref _world;
        }
    }

    internal List<Transform> ChildList => _children;

    /// <summary>The place that templates write as "at".</summary>
    internal virtual Vector3 At
    {
        get => LocalPosition;
        set => LocalPosition = value;
    }

    /// <summary>
    /// Sets another parent, or makes the object a root of its scene if null. All hooks that follow have been called when this
    /// returns.
    /// </summary>
    public void SetParent(Transform? parent, bool keepWorldPlace = true)
    {
        if (IsDestroyed || parent == Parent)
            return;
        if (parent is { IsDestroyed: true })
            throw new InvalidOperationException($"{Object.Path} can't hang under {parent.Object.Path}, which is destroyed.");
        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"{Object.Path} can't hang under {parent!.Object.Path}, which is below it.");
        }

        var position = Position;
        var rotation = Rotation;
        var scale = keepWorldPlace ? MeasureScale(World, rotation) : default;
        var scene = parent is null ? Object.Scene : parent.Object.Scene;
        bool sceneChanged = scene != Object.Scene;
        Detach();
        Hang(parent, scene);
        if (keepWorldPlace)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent is null ? scale : Divide(scale, MeasureScale(Matrix4x4.CreateFromQuaternion(_localRotation) * parent.World, rotation), _localScale);
        }
        Object.Settle(sceneChanged);
    }

    public Vector3 ToWorld(Vector3 localPoint) => Vector3.Transform(localPoint, World);

    /// <summary>Returns 0 along an axis that this transform or one of its parents scales to 0.</summary>
    public Vector3 ToLocal(Vector3 worldPoint) => Unscale(worldPoint - Position);

    // Not by inverting the world matrix: with a scale of 0 it has no inverse.
    private Vector3 Unscale(Vector3 distance) =>
        Divide(Vector3.Transform(Parent?.Unscale(distance) ?? distance, Quaternion.Conjugate(_localRotation)), _localScale, Vector3.Zero);

    /// <summary>Marks the world matrix of this transform and all its children as out of date.</summary>
    internal virtual void Invalidate()
    {
        if (!_isFresh)
            return;
        _isFresh = false;
        foreach (var child in _children)
            child.Invalidate();
    }

    /// <summary>
    /// Removes the transform from its parent's children or its scene's roots. Parent stays set, so that the world position can
    /// still be read.
    /// </summary>
    internal void Detach()
    {
        if (Parent is { } parent)
            parent._children.Remove(this);
        else
            Object.Scene?.Remove(Object);
    }

    internal void Hang(Transform? parent, Scene? scene)
    {
        Parent = parent;
        if (parent is null)
            scene?.Add(Object);
        else
            parent._children.Add(this);
        Object.SetScene(scene);
        Invalidate();
    }

    /// <summary>
    /// Adds this transform to a tree that belongs to no scene yet. ActiveInTree is updated, so that children of an inactive
    /// object can't wake later.
    /// </summary>
    internal void HangNew(Transform parent)
    {
        Hang(parent, scene: null);
        Object.Settle();
    }

    /// <summary>Takes over the parent, children and place of the transform that this one replaces.</summary>
    internal void TakeOver(Transform old)
    {
        Parent = old.Parent;
        if (Parent is not null)
            Parent._children[Parent._children.IndexOf(old)] = this;
        _children = old._children;
        old._children = [];
        foreach (var child in _children)
            child.Parent = this;
        _localRotation = old._localRotation;
        _localScale = old._localScale;
        At = old.At;
        foreach (var child in _children)
            child.Invalidate();
    }

    private static void Move<T>(List<T> siblings, T it, int place)
    {
        siblings.Remove(it);
        siblings.Insert(Math.Clamp(place, 0, siblings.Count), it);
    }

    private static Vector3 MeasureScale(Matrix4x4 world, Quaternion rotation)
    {
        var unturned = world * Matrix4x4.CreateFromQuaternion(Quaternion.Conjugate(rotation));
        return new(unturned.M11, unturned.M22, unturned.M33);
    }

    private static Vector3 Divide(Vector3 a, Vector3 b, Vector3 otherwise) => new(
        b.X == 0 ? otherwise.X : a.X / b.X,
        b.Y == 0 ? otherwise.Y : a.Y / b.Y,
        b.Z == 0 ? otherwise.Z : a.Z / b.Z);

    private void TurnTo(float radians) => Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, radians);

    private static Quaternion FromAngles(Vector3 degrees) => Quaternion.CreateFromYawPitchRoll(
        float.DegreesToRadians(degrees.Y), float.DegreesToRadians(degrees.X), float.DegreesToRadians(degrees.Z));

    private static Vector3 ToAngles(Quaternion q)
    {
        float sine = 2 * (q.W * q.X - q.Y * q.Z);
        // Close to 90 degrees, y and z rotate about the same axis, so the whole rotation counts as y.
        if (MathF.Abs(sine) > 0.999999f)
            return new(MathF.CopySign(90, sine), float.RadiansToDegrees(2 * MathF.Atan2(q.Y, q.W)), 0);
        return new(
            float.RadiansToDegrees(MathF.Asin(sine)),
            float.RadiansToDegrees(MathF.Atan2(2 * (q.W * q.Y + q.X * q.Z), 1 - 2 * (q.X * q.X + q.Y * q.Y))),
            float.RadiansToDegrees(MathF.Atan2(2 * (q.W * q.Z + q.X * q.Y), 1 - 2 * (q.X * q.X + q.Z * q.Z))));
    }
}
