using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class CommandTests
{
    [TestCase("""{"_type":"AddFirst","_value":{"Content":9}}""", "[9,1,2,3]")]
    [TestCase("""{"_type":"AddLast","_value":{"Content":9}}""", "[1,2,3,9]")]
    [TestCase("""{"_type":"InsertAtIndex","_value":{"Index":1,"Content":9}}""", "[1,9,2,3]")]
    [TestCase("""{"_type":"SwapOrderByIndex","_value":{"IndexA":0,"IndexB":2}}""", "[3,2,1]")]
    [TestCase("""{"_type":"ApplyAtIndex","_value":{"Index":2,"Content":9}}""", "[1,2,9]")]
    [TestCase("""{"_type":"RemoveFirst"}""", "[2,3]")]
    [TestCase("""{"_type":"RemoveLast","_value":{}}""", "[1,2]")]
    [TestCase("""{"_type":"RemoveAtIndex","_value":{"Index":1}}""", "[1,3]")]
    [TestCase("""{"_type":"RemoveAtIndex","_value":{"Index":3}}""", "[1,2,3]")]
    [TestCase("""{"_type":"RemoveAll"}""", "[]")]
    [TestCase("""{"_type":"RemoveFirst"},{"_type":"AddLast","_value":{"Content":4}}""", "[2,3,4]")]
    [TestCase("""{"_type":"ApplyValue","_value":{"Content":[5]}}""", "[5]")]
    [TestCase("""{"_type":"ApplyValue","_value":{"Content":{"_classId":"CommandSet","Commands":[{"_type":"RemoveAll"}]}}}""", "[]")]
    public void ChangesAList(string commands, string expected)
    {
        var list = new ZoList<ZoInt>().Take("[1,2,3]").Take(Set(commands), ZoValueSource.LocalTest);
        Assert.That(list.DecodeException, Is.Null);
        Assert.That(list.ToJsonString(0), Is.EqualTo(expected));
    }

    [TestCase("""{"_type":"RemoveByKey","_value":{"ChildKey":"a"}}""", "b,c")]
    [TestCase("""{"_type":"RemoveByKey","_value":{"ChildKey":"x"}}""", "a,b,c")]
    [TestCase("""{"_type":"SwapOrderByKey","_value":{"ChildKeyA":"a","ChildKeyB":"c"}}""", "c,b,a")]
    public void ChangesAnOrderedSet(string commands, string expected)
    {
        var parts = new ZoOrderedSet<Part>().Take("""[{"Name":"a"},{"Name":"b"},{"Name":"c"}]""").Take(Set(commands));
        Assert.That(string.Join(',', parts.Value!.ConvertAll(part => part.GetItemKey())), Is.EqualTo(expected));
    }

    [Test]
    public void ChangesADictionary()
    {
        var scores = new ZoDictionary<ZoInt>().Take("""{"a":1,"b":2}""").Take(Set("""{"_type":"RemoveByKey","_value":{"ChildKey":"a"}}"""));
        Assert.That(scores.ToJsonString(0), Is.EqualTo("""{"b":2}"""));
        Assert.That(scores.Take(Set("""{"_type":"RemoveAll"}""")).Count, Is.Zero);
    }

    [Test]
    public void ChangesHowLaterLayersMerge()
    {
        var scores = new ZoDictionary<ZoInt>().Take("""{"a":1}""").Take(Set("""{"_type":"SetMergeRule","_value":{"Rule":"Replace"}}"""));
        Assert.That(scores.Take("""{"b":2}""").ToJsonString(0), Is.EqualTo("""{"b":2}"""));
    }

    [Test]
    public void ContentThatIsMissingUndefines()
    {
        var title = new ZoString("x").Take(Set("""{"_type":"ApplyValue","_value":{"Content":null}}"""), ZoValueSource.Downloaded);
        Assert.That((title.Value, title.Source), Is.EqualTo(((string?)null, ZoValueSource.Undefined | ZoValueSource.Downloaded)));
    }

    [TestCase(ZoCommandOperators.GreaterThan, "101")]
    [TestCase(ZoCommandOperators.GreaterThanEquals, "100 101")]
    [TestCase(ZoCommandOperators.LessThan, "99")]
    [TestCase(ZoCommandOperators.LessThanEquals, "99 100")]
    [TestCase(ZoCommandOperators.Equals, "100")]
    [TestCase(ZoCommandOperators.NotEquals, "99 101")]
    public void ComparesTheApplicationsBuildNumberFirst(ZoCommandOperators comparison, string builds)
    {
        var condition = new ZoIfBuildNumberCommand(100, comparison, null, null);
        Assert.That(string.Join(' ', Array.FindAll([99, 100, 101], condition.IsTrueFor)), Is.EqualTo(builds));
    }

    [TestCase("""{"_classId":"CommandSet"}""", "Empty ZoCommandSet for Target=")]
    [TestCase("""{"_classId":"CommandSet","Commands":[]}""", "Empty ZoCommandSet for Target=")]
    [TestCase("""{"_classId":"CommandSet","Commands":[{"_type":"AddLast","_value":{"Content":4}},{"_type":"SwapOrderByKey"},{"_type":"RemoveAll"}]}""",
        "Error processing command on object=; Error=Unsupported Command=ZoSwapOrderByKeyCommand for object=")]
    [TestCase("""{"_classId":"CommandSet","Commands":[{"_type":"ApplyAtIndex","_value":{"Index":7,"Content":4}}]}""",
        "Error processing command on object=; Error=Invalid ApplyAt index 7 for Target=4")]
    [TestCase("""{"_classId":"commandset","Commands":[]}""", "Expected=Array; Found=Object")]
    public void FailingCommandEndsTheSet(string json, string error)
    {
        var list = new ZoList<ZoInt>().Take("[1]").Take(json);
        Assert.That(list.DecodeException?.Message, Is.EqualTo(error));
        Assert.That(list.Count, Is.EqualTo(json.Contains("AddLast") ? 2 : 1), "what was applied before stays");
    }

    private static string Set(string commands) => $$"""{"_classId":"CommandSet","Commands":[{{commands}}]}""";
}
