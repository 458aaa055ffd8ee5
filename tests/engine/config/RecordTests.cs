using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public class RecordTests
{
    private enum Mood { Calm = 1, Wild = 5 }

    private sealed class Part : ZoDictionary
    {
        public readonly ZoReadOnlyString Name = new(ZoValidityChecks.NotEmpty);
        public readonly ZoReadonlyInt Weight = new(1, ZoValidityChecks.Positive);
    }

    private sealed class Sample : ZoDictionary
    {
        public readonly ZoInt Moves = new(20);
        public readonly ZoFloat Speed = new(1.5f);
        public readonly ZoStringBackedEnum<Mood> Mood = new(ZoEnumType.NonSequential);
        public readonly ZoList<Part> Parts = new();
        public readonly ZoDictionary<ZoInt> Scores = new(ZoValidityChecks.Optional);
    }

    [Test]
    public void RecordReadsAndWritesItsFields()
    {
        const string json = """{"Moves":7,"Speed":0.5,"Mood":"Wild","Parts":[{"Name":"a","Weight":3},{"Name":"b","Weight":1}],"Scores":{"x":1}}""";
        var sample = new Sample();
        Assert.That((sample.Moves.Value, sample.Moves.Source), Is.EqualTo((20, ZoValueSource.CodeDefault)));

        sample.Decode(ZoJsonNode.Parse(json), ZoValueSource.AppBundle);

        Assert.That(sample.DecodeException, Is.Null);
        Assert.That(sample.Mood.Value, Is.EqualTo(Mood.Wild));
        Assert.That(sample.Parts[0].Weight.Value, Is.EqualTo(3));
        Assert.That(sample.Parts[0].Weight.KeyPath, Is.EqualTo("Parts.[0].Weight"));
        Assert.That(sample.ToJsonString(0), Is.EqualTo(json));
    }
}
