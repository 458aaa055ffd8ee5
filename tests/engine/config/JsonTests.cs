using System.Linq;
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class JsonTests
{
    [Test]
    public void WritesIndentedText()
    {
        var node = ZoJsonNode.Parse("""{"a":[1,{}], "b":{"c":null} /* said */, "d":[]}""")!;
        Assert.That(node.ToText(2), Is.EqualTo("{\n  \"a\": [\n    1,\n    {}\n  ],\n  \"b\": {\n    \"c\": null\n  },\n  \"d\": []\n}"));
        Assert.That(node.ToText(), Is.EqualTo("""{"a":[1,{}],"b":{"c":null},"d":[]}"""));
    }

    [TestCase("{\n  \"a\": 1,\n  \"b\" 2\n}", 3)]
    [TestCase("{\"a\":1}\n}", 2)]
    [TestCase("{\"a\":", 1)]
    [TestCase("\n\"\\ud800\"", 2)]
    public void SaysWhereATextIsBroken(string text, int line) =>
        Assert.That(() => ZoJsonNode.Parse(text), Throws.TypeOf<ZoJsonException>().With.Property(nameof(ZoJsonException.Line)).EqualTo(line));

    [Test]
    public void RefusesATextThatNestsTooDeep() =>
        Assert.That(() => ZoJsonNode.Parse(string.Concat(Enumerable.Repeat("[", 100_000))), Throws.TypeOf<ZoJsonException>());

    [Test]
    public void FreeValuesChangeKindWithWhatIsWritten()
    {
        var free = new ZoJsonDictionary().Take("""{"n":2.9,"o":{"x":1}}""");
        Assert.That((free.GetInt("n"), free.ContainsNumber("n"), free.ContainsString("n")), Is.EqualTo((2, true, false)));
        Assert.That(free.GetDictionary("o", null), Is.Null, "what was read is an untyped dictionary");

        free.SetString("n", "two");
        var list = new ZoJsonList();
        list.AddInt(123456789);
        free.SetList("l", list);
        list.AddBool(true);
        Assert.That(free.ToJsonString(0), Is.EqualTo("""{"n":"two","o":{"x":1},"l":[123456789,true]}"""));
        Assert.That(free.GetInt("missing", -2), Is.EqualTo(-2));
    }
}
