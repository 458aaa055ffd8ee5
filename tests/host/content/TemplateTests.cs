using System.Linq;
using System.Numerics;

namespace Zorlane.Host.Tests;

public sealed class TemplateTests : HostTest
{
    private const string Card = """
        // A comment, and commas too many, are fine.
        { "SampleView": { "_title": "./Front/Title", "_card": ".", "_other": "/Card/Front", "_caption": "Close", "_sound": "Sounds/card.settings",
            "Mode": "InReversedForOut", "Tint": "#ff000080", "Size": [6, 5], "Start": [1, 2], "Key": [0.5, 2], "Counts": [3, 1, 2],
            "Titles": ["./Front/Title"], "Shape": { "class": "SampleRound", "Size": 2.5 }, },
          "children": [
            { "name": "Front", "at": [0, 1.5], "angle": 90, "scale": 2, "tag": "Face", "SampleView": { "_title": "./Title", "_caption": { "_english": "Shut", "_key": "error.close" } },
              "children": [ { "name": "Title", "active": false, "SampleTitle": { "Text": "Hello" } } ] } ] }
        """;

    private protected override PackageFolder Fill(PackageFolder package) => package
        .Add("Assets/Cards/Card.prefab", Card)
        .Add("Assets/Sounds/card.settings", """{ "class": "SampleSound", "_parts": [ { "Other": "Sounds/card.settings", "Volume": 0.8 } ], "_most": 3 }""");

    private SceneObject Load(string path) => _test.Host.Assets.Load<SceneObject>($"Assets/{path}") ?? throw new InvalidOperationException(string.Join('\n', _test.Errors));

    [Test]
    public void EveryKindOfValueIsRead()
    {
        var card = Load("Cards/Card.prefab");
        Assert.That(_test.Errors, Is.Empty);

        var view = card.Get<SampleView>()!;
        var front = card.Transform.Children[0].Object;
        var title = front.GetBelow<SampleTitle>(withInactive: true)!;
        Assert.That((card.Name, front.Name, front.Tag, title.Object.Active, title.Text), Is.EqualTo(("Card", "Front", "Face", false, "Hello")));
        Assert.That((view.Title, view.Card, view.Other, view.Titles[0]), Is.EqualTo((title, card, front.Get<SampleView>(), title)));
        Assert.That((view.Mode, view.Tint.A, view.Size, view.Start, view.Key), Is.EqualTo((SampleMode.InReversedForOut, 128 / 255f, new Vector2(6, 5), new Vector3(1, 2, 0), new CurveKey(0.5f, 2))));
        Assert.That(view.Counts, Is.EqualTo(new[] { 3, 1, 2 }));
        Assert.That(view.Shape, Is.TypeOf<SampleRound>().And.Property("Size").EqualTo(2.5f));
        Assert.That((view.Caption?.ToString(), front.Get<SampleView>()!.Caption?.ToString()), Is.EqualTo(("Close/", "Shut/error.close")));
        Assert.That((view.Sound!.Name, view.Sound.Most, view.Sound.Parts[0].Volume, view.Sound.Parts[0].Other), Is.EqualTo(("card", 3, 0.8f, view.Sound)));
        Assert.That((front.Transform.LocalPosition, front.Transform.LocalScale), Is.EqualTo((new Vector3(0, 1.5f, 0), new Vector3(2))));
        Assert.That(front.Transform.LocalAngles.Z, Is.EqualTo(90).Within(1e-4));
    }

    [Test]
    public void ATemplateCanBeACopyOfAnotherWithChanges()
    {
        _package.Add("Assets/Cards/Red.prefab", """
            { "from": "Cards/Card.prefab", "SampleView": { "Tint": "#ff0000" },
              "children": [ { "name": "Back" }, { "name": "Front", "at": [7, 0], "children": [ { "name": "Title", "SampleTitle": { "Text": "Red" } } ] } ] }
            """);
        _test.Host.Files.Rescan();
        var red = Load("Cards/Red.prefab");
        Assert.That(_test.Errors, Is.Empty);
        Assert.That((red.Name, string.Join(' ', red.Transform.Children.Select(child => child.Name))), Is.EqualTo(("Red", "Front Back")));
        var view = red.Get<SampleView>()!;
        Assert.That((view.Title.Text, view.Title.Transform.Root, view.Mode, view.Tint), Is.EqualTo(("Red", red.Transform, SampleMode.InReversedForOut, new Color(1, 0, 0))));
        Assert.That((red.Transform.Children[0].LocalPosition.X, Load("Cards/Card.prefab").Get<SampleView>()!.Title.Text), Is.EqualTo((7f, "Hello")));
    }

    [Test]
    public void ACopyLooksLikeTheOriginalNow()
    {
        var outside = _test.Host.Scenes.Create("outside").Add<SampleTitle>();
        var live = _test.Host.Scenes.Copy(Load("Cards/Card.prefab"));
        var view = live.Get<SampleView>()!;
        view.Title.Text = "Changed";
        view.Titles.Add(outside);
        view.Shape!.Size = 9;
        view.Played = 5;
        live.Transform.Children[0].LocalPosition = new(4, 4, 0);
        _test.Host.Scenes.Create("new", live.Transform).Active = false;

        var copy = _test.Host.Scenes.Copy(live, outside.Transform);
        var copied = copy.Get<SampleView>()!;
        Assert.That((copied.Title.Text, copied.Title.Transform.Parent!.Parent, copied.Played), Is.EqualTo(("Changed", copy.Transform, 0)));
        Assert.That(copied.Titles, Is.EqualTo(new[] { copied.Title, outside }));
        Assert.That((copied.Sound, copied.Shape!.Size, ReferenceEquals(copied.Shape, view.Shape)), Is.EqualTo((view.Sound, 9f, false)));
        Assert.That((copy.Transform.Children[0].LocalPosition.X, copy.Transform.Children[1].Object.Active), Is.EqualTo((4f, false)));
        copied.Titles.Clear();
        Assert.That(view.Titles, Has.Count.EqualTo(2));
    }

    [TestCase("""{ "Pictur": {} }""", """1 . Pictur: no component class "Pictur", is "Picture" meant?""")]
    [TestCase("""{ "childen": [] }""", """1 . childen: no word "childen", is "children" meant?""")]
    [TestCase("""{ "SampleView": { "Colour": 1, "mode": "Plain" } }""", """1 . SampleView.Colour: no such field""", """1 . SampleView.mode: no such field, is "Mode" meant?""")]
    [TestCase("{\n \"children\": [ { \"name\": \"A\",\n \"SampleView\": { \"_sound\": \"Sounds/cart.settings\" } } ] }", """3 ./A SampleView._sound: no file "Sounds/cart.settings", is "Sounds/card.settings" meant?""")]
    [TestCase("""{ "SampleView": { "_title": "./Front/Tile" }, "children": [ { "name": "Front", "children": [ { "name": "Title" } ] } ] }""", """1 . SampleView._title: no object "./Front/Tile", is "./Front/Title" meant?""")]
    [TestCase("""{ "SampleView": { "_title": "." } }""", """1 . SampleView._title: "." has no SampleTitle, only Transform, SampleView""")]
    [TestCase("""{ "SampleView": { "_sound": "Cards/Card.prefab" } }""", """1 . SampleView._sound: "Cards/Card.prefab" is a template, expected one with a SampleSound""")]
    [TestCase("""{ "SampleView": { "Mode": "Reversed", "Tint": "red" } }""", """1 . SampleView.Mode: no SampleMode "Reversed", expected one of Plain, InReversedForOut""", """1 . SampleView.Tint: expected a colour "#rrggbb" or "#rrggbbaa", found the text "red" """)]
    [TestCase("""{ "SampleView": { "Counts": [1, 2.5, "3"], "Size": 4 } }""", "1 . SampleView.Counts[1]: expected a whole number, found the number 2.5", """1 . SampleView.Counts[2]: expected a whole number, found the text "3" """, "1 . SampleView.Size: expected two numbers [x, y], found the number 4")]
    [TestCase("""{ "SampleView": { "Shape": { "Size": 1 } } }""", """1 . SampleView.Shape: needs a "class" that is a SampleShape""")]
    [TestCase("""{ "SampleView": { "Shape": { "class": "SampleRond" } } }""", """1 . SampleView.Shape: no SampleShape class "SampleRond", is "SampleRound" meant?""")]
    [TestCase("""{ "from": "Cards/Card.prefab", "children": [ { "name": "Front", "from": "Cards/Card.prefab" } ] }""", """1 .: "Front" is there already, so it can't be made from "Cards/Card.prefab" """)]
    [TestCase("""{ "from": "Cards/Test.prefab" }""", """1 from: "Cards/Test.prefab" is itself made of this one""")]
    [TestCase("""{ "SampleView": { "_title": null } }""", "1 . SampleView._title: expected a SampleTitle, found null")]
    [TestCase("[]", "1: expected an object { … }, found a list of 0 values")]
    [TestCase("{\n \"name\": }", "2: isn't valid JSON: '}' is an invalid start of a value.")]
    [TestCase("{\n \"name\":\n \"\\ud83d\" }", "3: isn't valid JSON: *")]
    public void AFaultSaysWhatWouldBeRight(string template, params string[] faults)
    {
        _package.Add("Assets/Cards/Test.prefab", template);
        _test.Host.Files.Rescan();
        _test.Host.Assets.Load<SceneObject>("Assets/Cards/Test.prefab");
        var found = _test.Errors.Select(line => line["Assets/Cards/Test.prefab:".Length..]);
        Assert.That(found.Select(line => faults[0].EndsWith('*') ? line[..(faults[0].Length - 1)] + "*" : line), Is.EqualTo(faults.Select(fault => fault.Trim())));
    }

    [Test]
    public void CheckingAlsoFindsEmptyFields()
    {
        _package.Add("Assets/Cards/Base.prefab", """{ "SampleView": {} }""")
            .Add("Assets/Cards/Good.prefab", """{ "from": "Cards/Base.prefab", "SampleTitle": {}, "SampleView": { "_title": "." } }""")
            .Add("Assets/Cards/Bad.prefab", """{ "from": "Cards/Base.prefab" }""")
            .Add("Assets/Scenes/One.host", "[ { \"name\": \"Top\",\n \"children\": [ { \"name\": \"View\", \"SampleView\": {} } ] } ]");
        _test.Host.Files.Rescan();
        var faults = _test.Host.Assets.Check(["Assets/Cards/Base.prefab", "Assets/Cards/Good.prefab", "Assets/Cards/Bad.prefab", "Assets/Scenes/One.host"]);
        Assert.That(faults.Select(fault => fault.ToString()), Is.EqualTo(new[]
        {
            "Assets/Cards/Bad.prefab:1 . SampleView._title: is empty, expected a SampleTitle",
            "Assets/Scenes/One.host:2 /Top/View SampleView._title: is empty, expected a SampleTitle",
        }));
    }

    [Test]
    public void EveryComponentOfTheHostCanBeWrittenEmpty()
    {
        var names = typeof(Component).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.IsAbstract && type != typeof(Transform)).Select(type => type.Name);
        _package.Add("Assets/All.prefab", $$"""{ "children": [ {{string.Join(", ", names.Select(name => $$"""{ "name": "{{name}}", "{{name}}": {} }"""))}} ] }""");
        _test.Host.Files.Rescan();
        Assert.That(_test.Host.Assets.Check(["Assets/All.prefab"]), Is.Empty);

        var copy = _test.Host.Scenes.Copy(Load("All.prefab"));
        _test.Step(2);
        Assert.That((_test.Errors.Count, copy.Transform.Children.Count), Is.EqualTo((0, names.Count())), string.Join('\n', _test.Errors));
    }
}
