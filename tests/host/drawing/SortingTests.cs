/*
 * Turns short descriptions of objects into templates, draws one frame and compares the names of
 * the drawn items from back to front. Make writes the template of one picture, and Draw reads the
 * whole, steps the host and returns the names. Two further tests build their objects directly,
 * because they look at memory, batches and overlaps instead of names.
 */
using System.Linq;
using System.Numerics;

namespace Zorlane.Host.Tests;

/// <summary>Tests the drawing order.</summary>
public sealed class SortingTests : HostTest
{
    /// <summary>
    /// A fragment without braces, to be set among the fields of an object.
    /// </summary>
    private const string Seen = """ "Picture": { "Size": [1, 1] } """;

    /// <summary>
    /// The order of the lines is the drawing order, from back to front; a picture without a layer
    /// belongs to the first line. So "Back" still lies in front of "Usual".
    /// </summary>
    private protected override PackageFolder Fill(PackageFolder package) => package.Add("Layers.txt", "Usual\nBack\nFront\n");

    [TestCase("""[ "a", "b" ]""", "a b", TestName = "Later in the tree lies in front")]
    [TestCase("""[ "a:Front", "b:Back", "c" ]""", "c b a", TestName = "A layer counts before the place; the first one is usual")]
    [TestCase("""[ "a::5", "b::-5", "c" ]""", "b c a", TestName = "An order counts within a layer")]
    [TestCase("""[ "a:Back:2000000000", "b:Front:-2000000000" ]""", "a b", TestName = "No order leaves its layer")]
    public void Neighbours(string objects, string expected)
    {
        // Cuts the list apart by hand: brackets, blanks and quotes are stripped, and each
        // remaining word goes through Make.
        var made = string.Join(",", objects.Trim('[', ']', ' ').Split(',').Select(word => Make(word.Trim().Trim('"'))));
        Assert.That(Draw($$"""{ "name": "top", "children": [ {{made}} ] }"""), Is.EqualTo(expected));
    }

    [Test]
    public void AGroupIsOneThing()
    {
        // Inside the group, "low" is behind "high". Neither leaves the group for things in front of it or behind it.
        string drawn = Draw($$"""
            { "name": "top", "children": [
                {{Make("before::1")}},
                { "name": "group", "Group": { "Order": 2 }, {{Seen}}, "children": [ {{Make("high:Front:900")}}, {{Make("low:Back:-900")}},
                    { "name": "inner", "Group": {}, "children": [ {{Make("deep::50")}} ] } ] },
                {{Make("behind::3")}} ] }
            """);
        // Among the neighbours the order 2 of the group decides, between 1 and 3. Inside, its own
        // picture comes first, then "inner" in the usual layer, then Back and Front. The 50 of
        // "deep" counts only within "inner", so it can't pass "low" with its -900.
        Assert.That(drawn, Is.EqualTo("before group deep low high behind"));
    }

    /// <summary>
    /// "x" names no layer and takes Front from its group, so it is drawn after "y" in Back. In the
    /// usual layer it would come first.
    /// </summary>
    [Test]
    public void AGroupGivesItsLayerToWhatHasNone() =>
        Assert.That(Draw($$"""{ "name": "top", "children": [ { "name": "g", "Group": { "Layer": "Front" }, "children": [ {{Make("x")}} ] }, {{Make("y:Back")}} ] }"""), Is.EqualTo("y x"));

    /// <summary>
    /// Each hidden object has its own reason: inactive, fully transparent, without a size, in a
    /// group with an alpha of 0, or disabled.
    /// </summary>
    [Test]
    public void WhatCannotBeSeenIsNotDrawn()
    {
        string drawn = Draw($$"""
            { "name": "top", "children": [ {{Make("seen")}}, { "name": "off", "active": false, {{Seen}} },
              { "name": "clear", "Picture": { "Size": [1, 1], "Color": "#ffffff00" } }, { "name": "empty", "Picture": {} },
              { "name": "faded", "Group": { "Alpha": 0 }, "children": [ {{Make("below")}} ] }, { "name": "disabled", "Picture": { "Size": [1, 1], "Enabled": false } } ] }
            """);
        Assert.That(drawn, Is.EqualTo("seen"));
    }

    [Test]
    public void AFullBoardNeedsNoMemory()
    {
        var sprite = new Sprite(new Texture(4, 4, new byte[64]), Vector2.One);
        for (int i = 0; i < 300; i++)
        {
            var piece = _test.Host.Scenes.Create($"Piece {i}");
            piece.Transform.Position = new Vector3(i % 7, i / 7 % 8, 0);
            // Gives just eight different orders, 0 to 49 in steps of 7, so many groups tie and the
            // tree has to decide between them.
            piece.Add<Group>().Order = i * 7 % 56;
            var art = _test.Host.Scenes.Create("Art", piece.Transform);
            art.Add<Picture>().Sprite = sprite;
        }
        // Lets buffers grow to their full size before anything is measured.
        _test.Step(10);
        // The pieces share one texture, so the groups must not split them into more than one
        // batch.
        Assert.That((_test.Drawn.Items.Length, _test.Drawn.Batches.Length), Is.EqualTo((300, 1)));

        long before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < 100; i++)
        {
            // Calls the two steps directly, so that the count covers nothing else of a frame.
            _test.Host.Screen.Build();
            _test.Host.Screen.SortTouched();
        }
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    [Test]
    public void GatheringPicturesOfOnePageChangesNothingThatCanBeSeen()
    {
        // The index of a picture is kept in its red byte, so there can be at most 256 of them.
        const int pictures = 200;
        var random = new Random(5);
        Sprite[] sprites = [.. Enumerable.Range(0, 3).Select(static _ => new Sprite(new Texture(4, 4, new byte[64]), Vector2.One))];
        for (int i = 0; i < pictures; i++)
        {
            var picture = _test.Host.Scenes.Create($"{i}").Add<Picture>();
            picture.Transform.Position = new Vector3(random.NextSingle() * 14 - 7, random.NextSingle() * 14 - 7, 0);
            (picture.Sprite, picture.Color) = (sprites[random.Next(sprites.Length)], new Color(i / 255f, 0, 0));
        }
        _test.Step();
        var quads = _test.Drawn.Vertices.ToArray().Chunk(4).ToList();
        Assert.That((quads.Count, _test.Drawn.Batches.ToArray().Sum(static batch => batch.Quads)), Is.EqualTo((pictures, pictures)));
        // With three textures at random, about two in three neighbours differ, which would give
        // some 130 batches if nothing were gathered. Fewer than 40 are allowed.
        Assert.That(_test.Drawn.Batches.Length, Is.LessThan(pictures / 5));

        // The red value of a picture is its position in the tree. Where two overlap, the later one must be drawn later.
        for (int i = 0; i < quads.Count; i++)
        {
            for (int j = i + 1; j < quads.Count; j++)
            {
                var (first, second) = (quads[i], quads[j]);
                // Corner 0 is the lower left and corner 2 the upper right. The comparisons are
                // strict, so quads that merely touch may come in either order.
                bool overlap = first[0].Pixels.X < second[2].Pixels.X && second[0].Pixels.X < first[2].Pixels.X
                    && first[0].Pixels.Y < second[2].Pixels.Y && second[0].Pixels.Y < first[2].Pixels.Y;
                if (overlap)
                    Assert.That(first[0].Color & 255, Is.LessThan(second[0].Color & 255));
            }
        }
    }

    /// <summary>Creates a picture from "name:layer:order".</summary>
    private static string Make(string words)
    {
        var parts = words.Split(':');
        // An empty part counts as missing: "a::5" has an order but no layer, and the field is left
        // out of the template.
        string layer = parts.Length > 1 && parts[1] != "" ? $", \"Layer\": \"{parts[1]}\"" : "", order = parts.Length > 2 ? $", \"Order\": {parts[2]}" : "";
        return $$"""{ "name": "{{parts[0]}}", "Picture": { "Size": [1, 1]{{layer}}{{order}} } }""";
    }

    /// <summary>
    /// A template that can't be read properly would show up as an error rather than as a puzzling
    /// order, so errors are checked before the names.
    /// </summary>
    private string Draw(string template)
    {
        _test.Read(template);
        _test.Step();
        Assert.That(_test.Errors, Is.Empty);
        return string.Join(' ', _test.Drawn.Items.ToArray().Select(item => item.Source.Name));
    }
}
