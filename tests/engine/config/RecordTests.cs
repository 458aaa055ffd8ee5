using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class RecordTests
{
    private const string Whole =
        """{"Moves":7,"Speed":0.5,"Title":"Hi","Mood":"Wild","Numbers":[1,2,3],"Parts":[{"Name":"a","Weight":3},{"Name":"b","Weight":1}],"Scores":{"x":1}}""";

    [Test]
    public void ReadsAndWritesItsFields()
    {
        var sample = new Sample();
        Assert.That((sample.Moves.Value, sample.Moves.Source, sample.IsUndefined), Is.EqualTo((20, ZoValueSource.CodeDefault, true)));

        sample.Take(Whole);

        Assert.That(sample.DecodeException, Is.Null);
        Assert.That(sample.Mood.Value, Is.EqualTo(Mood.Wild));
        Assert.That(sample.Numbers[1].KeyPath, Is.EqualTo("Numbers.[1]"));
        Assert.That(sample.Parts["a"].Weight.KeyPath, Is.EqualTo("Parts.a.Weight"), "items of ordered sets stand under their own key");
        Assert.That(sample.ToJsonString(0), Is.EqualTo(Whole));
    }

    [TestCase("""{"Moves":9}""", 9, 3, 2, TestName = "What a layer doesn't name stays")]
    [TestCase("""{"Numbers":[7]}""", 7, 1, 2, TestName = "A list is replaced")]
    [TestCase("""{"Numbers":"x"}""", 7, 3, 2, TestName = "A node of the wrong kind changes nothing")]
    [TestCase("""{"Numbers":null}""", 7, 0, 2, TestName = "Null undefines")]
    [TestCase("""{"Parts":{"b":null,"c":{"Name":"c"},"a":{"Weight":5}}}""", 7, 3, 2, TestName = "An ordered set changes by key")]
    [TestCase("""{"Parts":[{"Weight":8}]}""", 7, 3, 2, TestName = "An ordered set merges an array by position")]
    public void LaterLayerChanges(string layer, int moves, int numbers, int parts)
    {
        var sample = new Sample().Take(Whole).Take(layer, ZoValueSource.LocalTest);
        Assert.That((sample.Moves.Value, sample.Numbers.Count, sample.Parts.Count), Is.EqualTo((moves, numbers, parts)));
        Assert.That(sample.Source, Is.EqualTo(ZoValueSource.LocalTest));
    }

    [Test]
    public void UndefinedRecordTakesTheNextLayer()
    {
        var sample = new Sample().Take("null");
        Assert.That((sample.IsNull, sample.Count, sample.Source), Is.EqualTo((true, 0, ZoValueSource.Undefined | ZoValueSource.AppBundle)));
        Assert.That(sample.Take("""{"Moves":3}""").Moves.Value, Is.EqualTo(3));
        Assert.That(sample.ToJsonString(0), Does.StartWith("""{"Moves":3,"""));
    }

    [Test]
    public void UnknownMembersAreKeptUntilANullEndsTheReading()
    {
        var sample = new Sample().Take("""{"Extra":{"deep":[1,true]},"Nothing":null,"Moves":3}""");
        Assert.That(sample.DecodeException, Is.Not.Null);
        Assert.That(sample.Moves.Value, Is.EqualTo(20));
        Assert.That(sample.GetDictionary("Extra")!["deep"].ToJsonString(0), Is.EqualTo("[1,true]"));
    }

    [Test]
    public void ReplaceRuleDropsWhatIsNoField()
    {
        var sample = new Sample().Take("""{"Moves":3,"Extra":1}""");
        sample.MergeRule = ZoMergeRule.Replace;
        sample.Take("""{"Title":"x"}""");
        Assert.That((sample.ContainsKey("Extra"), sample.Moves.Value, sample.Title.Value), Is.EqualTo((false, 3, "x")));
    }

    [Test]
    public void DefaultsDoNotChangeWithTheTree()
    {
        var list = new ZoList<ZoInt>();
        list.SetDefault([new ZoInt(1)], applyNow: false);
        list.SetToDefault(ZoValueSource.CodeDefault);
        list.Clear();
        list.SetToDefault(ZoValueSource.CodeDefault);
        Assert.That(list, Has.Count.EqualTo(1));
    }

    [Test]
    public void ListsKeepTheKeysOfTheirChildren()
    {
        var numbers = new Sample().Take(Whole).Numbers;
        numbers.RemoveAt(0);
        Assert.That(numbers[1].Key, Is.EqualTo("2"));
        numbers.MoveUp(0);
        numbers.MoveDown(1);
        Assert.That(numbers.ToJsonString(0), Is.EqualTo("[2,3]"));
        numbers.MoveDown(0);
        numbers[1].SetAsUndefined();
        Assert.That(numbers.ToJsonString(0), Is.EqualTo("[3]"), "an undefined child is never written");
    }

    [TestCase("""{"_type":"Spin","_value":{"Turns":4}}""", typeof(Spin), 4)]
    [TestCase("""{"_type":"Score"}""", typeof(Score), 5)]
    [TestCase("""{"_type":"Other","_value":{}}""", null, null)]
    public void UnionMakesWhatItsIdNames(string json, Type? kind, int? number)
    {
        var union = new Happening().Take("""{"_type":"Spin","_value":{"Turns":9}}""").Take(json);
        Assert.That(union.UnionValue?.GetType(), Is.EqualTo(kind));
        Assert.That((union.Value as Spin)?.Turns.Value ?? (union.Value as Score)?.Points.Value, Is.EqualTo(number));
        Assert.That(union.Value?.Container, Is.EqualTo(kind is null ? null : union));
        union.Validate(ZoValidationMode.Silent, force: true);
        Assert.That(union.IsValid(), Is.EqualTo(kind is not null));
    }

    [Test]
    public void UnionWritesItsIdAndValue()
    {
        Assert.That(new Happening().Take("""{"_type":"Spin"}""").ToJsonString(0), Is.EqualTo("""{"_type":"Spin","_value":{"Turns":1}}"""));
        var empty = new Happening(ZoValidityChecks.Optional);
        Assert.That((empty.Source, empty.ValueTypeId.Source), Is.EqualTo((ZoValueSource.CodeDefault, ZoValueSource.CodeDefault)));
        Assert.That(new Happening().IsUndefined);
    }
}
