/*
 * Changes the window between tall and wide and checks where LuPlaceBeside puts its object. In the
 * JSON, the object itself has the place for the tall window, and the fields of LuPlaceBeside have
 * the one for the wide window.
 */
using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Tests.Presentation;

/// <summary>Cards are above the board in a tall window and beside it in a wide one.</summary>
public sealed class PlaceBesideTests : ViewTest
{
    [Test]
    public void AMoveInBetweenIsKept()
    {
        Test.Resize(540, 960);
        var card = (Rectangle)Test.Read("""
            { "name": "Hud", "Rectangle": {}, "Canvas": {}, "children": [
                { "name": "Card", "at": [1, 5], "Rectangle": { "Size": [3, 1] }, "LuPlaceBeside": { "_at": [-6, 2], "_scale": 0.5, "_size": [4, 2] } } ] }
            """).Transform.Children[0];
        Step();
        Assert.That(Describe(card), Is.EqualTo("1 5, 3 1, 1"));

        Test.Resize(1280, 720);
        Step();
        Assert.That(Describe(card), Is.EqualTo("-6 2, 4 2, 0.5"));

        // The card moves by 0 1 and grows by 1 0 in its wide place. The tall place must take over
        // the same differences, so 1 5 becomes 1 6 and 3 1 becomes 4 1.
        card.LocalPosition += new Vector3(0, 1, 0);
        card.Size += new Vector2(1, 0);
        Test.Resize(540, 960);
        Step();
        Assert.That(Describe(card), Is.EqualTo("1 6, 4 1, 1"));
    }

    [Test]
    public void ACardSwitchedOnLaterStandsRightAtOnce()
    {
        Test.Resize(540, 960);
        var hud = Test.Read("""
            { "name": "Hud", "Rectangle": {}, "Canvas": {}, "children": [ { "name": "Sign", "active": false, "at": [1, 5], "LuPlaceBeside": { "_at": [-6, 2] } } ] }
            """);
        Test.Resize(1280, 720);
        Step();
        var sign = hud.Transform.Children[0];
        // No step follows, so the activation itself has to place the sign, which was inactive
        // during the resize.
        sign.Object.Active = true;
        Assert.That(sign.LocalPosition, Is.EqualTo(new Vector3(-6, 2, 0)));
    }

    private static string Describe(Rectangle it) => FormattableString.Invariant($"{it.Offset.X:0.##} {it.Offset.Y:0.##}, {it.Size.X:0.##} {it.Size.Y:0.##}, {it.LocalScale.X:0.##}");
}
