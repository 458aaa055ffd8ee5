using Zorlane.Engine.Config;
using Zorlane.Host;

namespace Zorlane.Engine.Tests.Config;

public sealed class ScalarTests
{
    private static readonly TestCaseData[] _forms =
    [
        new(new ZoBool(), "true", "true"),
        new(new ZoInt(), "2.7", "2"),
        new(new ZoInt(), "-2.7", "-2"),
        new(new ZoInt(), "1e300", "2147483647"),
        new(new ZoFloat(), "0.1", "0.10000000149011612"),
        new(new ZoDouble(), "0.1", "0.1"),
        new(new ZoDouble(), "123456789", "123456789"),
        new(new ZoDouble(), "1e999", "1e999"),
        new(new ZoString(), "\"a\\\"\\u0001\\nß\"", "\"a\\\"\\u0001\\nß\""),
        new(new ZoEnum<Mood>(ZoEnumType.Sequential), "5", "5"),
        new(new ZoStringBackedEnum<Mood>(ZoEnumType.Sequential), "\"Merry\"", "\"Merry\""),
        new(new ZoTimeSpan(), "\"00:05:00\"", "\"00:05:00\""),
        new(new ZoTimeSpan(), "\"1.02:00:00.5\"", "\"1.02:00:00.5000000\""),
        new(new ZoTimeSpan(), "\"30\"", "\"30.00:00:00\""),
        new(new ZoDateTime(), "\"2020-01-01T10:00:00+02:00\"", "\"2020-01-01T08:00:00.0000000Z\""),
        new(new ZoDateTime(), "\"2020-01-01T10:00:00Z\"", "\"2020-01-01T10:00:00.0000000Z\""),
        new(new ZoJsonValue(), "{\"a\":[1,null,{}]}", "{\"a\":[1,null,{}]}"),
    ];

    [TestCaseSource(nameof(_forms))]
    public void ReadsAndWritesItsForm(ZoValue value, string json, string written)
    {
        Assert.That(value.Take(json).DecodeException, Is.Null);
        Assert.That(value.ToJsonString(0), Is.EqualTo(written));
    }

    private static readonly TestCaseData[] _wrongKinds =
    [
        new(new ZoBool(true), "1", "Expected=Bool; Found=Number"),
        new(new ZoInt(5), "\"5\"", "Expected=Number; Found=String"),
        new(new ZoString("a"), "{}", "Expected=String; Found=Object"),
        new(new ZoTimeSpan(TimeSpan.Zero), "\"soon\"", "Could not parse timeSpan string."),
    ];

    [TestCaseSource(nameof(_wrongKinds))]
    public void KeepsItsContentWhenTheNodeIsWrong(ZoValue value, string json, string error)
    {
        string before = value.ToJsonString(0);
        Assert.That(value.Take(json).DecodeException?.Message, Is.EqualTo(error));
        Assert.That((value.ToJsonString(0), value.Source), Is.EqualTo((before, ZoValueSource.CodeDefault)));
        value.Validate(ZoValidationMode.Silent, force: true);
        Assert.That(value.GetValidationMessage(), Is.EqualTo("Decode Error: " + error));
    }

    [TestCase(ZoMergeRule.Default, 5, 5)]
    [TestCase(ZoMergeRule.Max, 5, 7)]
    [TestCase(ZoMergeRule.Max, 9, 9)]
    [TestCase(ZoMergeRule.Min, 9, 7)]
    [TestCase(ZoMergeRule.Min, 5, 5)]
    [TestCase(ZoMergeRule.Max, 7, 7)]
    [TestCase(ZoMergeRule.Custom, 9, 7)]
    public void MergesByItsRule(ZoMergeRule rule, int layer, int expected)
    {
        var number = new ZoInt().SetMergeRule(rule).Take("7").Take(layer.ToString(), ZoValueSource.Downloaded);
        bool taken = expected == layer && expected != 7;
        Assert.That((number.Value, number.Source), Is.EqualTo((expected, taken ? ZoValueSource.Downloaded : ZoValueSource.AppBundle)));

        var readOnly = new ZoReadonlyInt(7) { MergeRule = rule };
        Assert.That(readOnly.Take(layer.ToString()).Value, Is.EqualTo(layer), "read-only values take every layer");
    }

    [Test]
    public void EnumsOfFlagsJoin()
    {
        var toppings = new ZoEnum<Toppings>(Toppings.Salt, ZoEnumType.Flags).SetMergeRule(ZoMergeRule.MergeChildren);
        Assert.That(toppings.Take("4").Value, Is.EqualTo(Toppings.Salt | Toppings.Herbs));
        Assert.That(toppings.SetMergeRule(ZoMergeRule.Replace).Take("4").Value, Is.EqualTo(Toppings.Herbs));
    }

    [Test]
    public void UnknownNameOfAMemberLeavesTheDefaultUndefined()
    {
        var fps = new ZoRefreshRate().MaxFps.Take("\"Thirty\"");
        Assert.That(fps.Value, Is.EqualTo(ZoRefreshRate.Fps.Thirty));
        fps.Take("\"30\"");
        Assert.That((fps.ValueAsInt, fps.Source, fps.DecodeException), Is.EqualTo((0, ZoValueSource.Undefined, (Exception?)null)));
    }

    [Test]
    public void SettingTheSameContentIsNoChange()
    {
        var five = new ZoInt().Take("5");
        five.Value = 5;
        Assert.That(five.Source, Is.EqualTo(ZoValueSource.AppBundle));

        var undefined = new ZoInt { Value = 0 };
        Assert.That(undefined.Source, Is.EqualTo(ZoValueSource.UnsavedChanges));

        var date = new ZoDateTime().Take("\"2020-01-01T10:00:00Z\"");
        date.Value = new DateTime(2020, 1, 1, 10, 0, 0, DateTimeKind.Local);
        Assert.That(date.Value, Is.EqualTo(new DateTime(2020, 1, 1, 10, 0, 0, DateTimeKind.Local).ToUniversalTime()));
    }

    [Test]
    public void SaysWhatItIsInALog()
    {
        Assert.That(new ZoString().ToLogString(ZoValueSource.Any), Is.EqualTo("undefined"));
        Assert.That(new ZoString((string?)null).ToLogString(ZoValueSource.Any), Is.EqualTo("null"));
        Assert.That(new ZoString((string?)null).ToString(), Is.EqualTo("[null]"));
        Assert.That(new ZoString("").ToLogString(ZoValueSource.Any), Is.EqualTo("\"\""));
        Assert.That(new ZoFloat(1.5f).ToString(), Is.EqualTo("1.5"));
        Assert.That(new Sample().Take("""{"Moves":1}""").Moves.ToVerboseString(), Is.EqualTo("Moves: value=1"));
        Assert.That(
            () => new ZoBool(true).AsString,
            Throws.TypeOf<ZoValueConversionException>().With.Message.EqualTo("ZoValue with key= cannot be converted to type=String; Class=ZoBool"));
    }

    [Test]
    public void MissingValueReadsAsZero()
    {
        bool flag = (ZoBool?)null;
        string? text = (ZoString?)null;
        Assert.That((flag, text), Is.EqualTo((false, (string?)null)));
    }

    [TestCase("tag", true, "pre", "_", 40, ExpectedResult = "pre_tag_0123456789abcdef")]
    [TestCase("tag", false, "pre", "-", 9, ExpectedResult = "pretag-01")]
    [TestCase(null, true, null, "-", 40, ExpectedResult = "0123456789abcdef")]
    [TestCase("tag", true, "pre", ".", 40, ExpectedResult = "Use only numbers, letters, dashes, and underscores.")]
    public string MakesIdentifiers(string? tag, bool separateTag, string? prefix, string separator, int maxLength)
    {
        string guid = ZoGuid.CreateGuid(tag, separateTag, prefix, separator, maxLength, "0123456789abcdef", out string? error);
        return error ?? guid;
    }

    [TestCase(ZoRefreshRate.Fps.PlatformDefault, true, true, 0, -1, 0)]
    [TestCase(ZoRefreshRate.Fps.Unlimited, true, true, 0, 1000, 0)]
    [TestCase(ZoRefreshRate.Fps.Thirty, true, false, 2, 0, 0)]
    [TestCase(ZoRefreshRate.Fps.Fifteen, false, true, 0, 15, 15)]
    public void PacesFrames(ZoRefreshRate.Fps fps, bool vsync, bool strict, int displayFrames, int target, int capture) =>
        Assert.That(ZoRefreshRate.ToPacing(fps, vsync, strict), Is.EqualTo(new Pacing(displayFrames, target, capture)));
}
