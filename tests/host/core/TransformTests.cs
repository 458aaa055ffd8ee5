/*
 * Checks places, angles and scales by setting them on one side of a parent and child pair and
 * reading them on the other. No step is needed in between, since a change to a parent must show in
 * its children at once.
 */
using System.Numerics;

namespace Zorlane.Host.Tests;

public sealed class TransformTests : HostTest
{
    private Transform Make(Transform? parent = null) => _test.Host.Scenes.Create("it", parent).Transform;

    /// <summary>
    /// Turns and scales leave small rounding errors, so places are compared by distance.
    /// </summary>
    private static void AreNear(Vector3 found, Vector3 expected) => Assert.That(Vector3.Distance(found, expected), Is.LessThan(1e-4f), $"{found} is not {expected}");

    [Test]
    public void PlacesCountFromTheParent()
    {
        var top = Make();
        top.Position = new(10, 0, 1);
        top.LocalAngles = new(0, 0, 90);
        top.LocalScale = new(2);
        var child = Make(top);
        child.LocalPosition = new(1, 0, 0);
        // The child's (1, 0, 0) is doubled by the scale, turned by 90 degrees to (0, 2, 0) and
        // moved by (10, 0, 1).
        AreNear(child.Position, new(10, 2, 1));
        AreNear(child.Right, new(0, 1, 0));
        AreNear(child.ToWorld(new(0, 1, 0)), new(8, 2, 1));
        AreNear(child.ToLocal(new(8, 2, 1)), new(0, 1, 0));

        child.Up = new(0, -1, 0);
        // A half turn may be read as 180 or -180, hence Abs. The parent has 90 of these degrees,
        // which leaves 90 for the child.
        Assert.That((MathF.Round(MathF.Abs(child.Angles.Z)), MathF.Round(child.LocalAngles.Z)), Is.EqualTo((180f, 90f)));
        top.Position = Vector3.Zero;
        AreNear(child.Position, new(0, 2, 0));
    }

    [Test]
    public void ANewParentKeepsTheWorldOrTheLocalPlace()
    {
        var top = Make();
        (top.Position, top.LocalAngles, top.LocalScale) = (new(3, 0, 0), new(0, 0, 30), new(2, 4, 1));
        var it = Make();
        (it.Position, it.LocalAngles, it.LocalScale) = (new(1, 1, 0), new(0, 0, 30), new(6, 6, 6));
        it.SetParent(top);
        AreNear(it.Position, new(1, 1, 0));
        // World scale 6 divided by the parent's (2, 4, 1). Both are turned by 30 degrees, so their
        // axes match and the division is exact.
        AreNear(it.LocalScale, new(3, 1.5f, 6));
        AreNear(it.Angles, new(0, 0, 30));
        it.SetParent(null);
        AreNear(it.LocalScale, new(6));
        it.SetParent(top, keepWorldPlace: false);
        // Without keeping the world place, the former world position (1, 1, 0) simply becomes the
        // local one.
        AreNear(it.LocalPosition, new(1, 1, 0));
        // "it" hangs under "top" by now, so this would close a circle.
        Assert.That(() => top.SetParent(it), Throws.InvalidOperationException);
    }

    [Test]
    public void AScaleOfZeroCanBeUndone()
    {
        var top = Make();
        var child = Make(top);
        child.LocalPosition = new(1, 2, 0);
        // A scale of zero can't be divided by, yet the hanging and placing below must leave usable
        // local values, which show once the scale is back.
        top.LocalScale = Vector3.Zero;
        AreNear(child.Position, Vector3.Zero);
        var other = Make();
        other.SetParent(top);
        var inChild = Make(child);
        inChild.Position = child.Position;
        top.LocalScale = Vector3.One;
        AreNear(child.Position, new(1, 2, 0));
        AreNear(inChild.Position, new(1, 2, 0));
        AreNear(other.LocalScale, Vector3.One);
    }

    [Test]
    public void SiblingsHaveAnOrder()
    {
        var top = Make();
        var (a, b, c) = (Make(top), Make(top), Make(top));
        c.Place = 0;
        // A place beyond the end means the last one, here 2.
        b.Place = 9;
        Assert.That(top.Children, Is.EqualTo(new[] { c, a, b }));
        top.Place = 0;
        Assert.That((b.Place, top.Place, b.Root), Is.EqualTo((2, 0, top)));
    }

    /// <summary>
    /// Adding a Rectangle swaps out the object's transform: parent, children and local position
    /// pass to the new one, and references to the old one are dead.
    /// </summary>
    [Test]
    public void ARectangleTakesThePlaceOfAPlainTransform()
    {
        var top = Make();
        var it = Make(top);
        var child = Make(it);
        it.LocalPosition = new(1, 2, 0);
        var rectangle = it.Object.Add<Rectangle>();
        Assert.That((it.Object.Transform, child.Parent, top.Children[0], it.IsAlive()), Is.EqualTo((rectangle, rectangle, rectangle, false)));
        AreNear(rectangle.LocalPosition, new(1, 2, 0));
    }
}
