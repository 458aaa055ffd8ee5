using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

public sealed class ValidationTests
{
    private static readonly TestCaseData[] _values =
    [
        new(new ZoInt(-1, ZoValidityChecks.Positive), ZoValidStatus.LessThanMinimum, "-1 < 0"),
        new(new ZoInt(-1, ZoValidityChecks.Positive | ZoValidityChecks.Negative), ZoValidStatus.Valid, "Is valid"),
        new(new ZoInt(9, new ZoValidator(5, 8)), ZoValidStatus.GreaterThanMaximum, "9 > 8"),
        new(new ZoString("", ZoValidityChecks.NotEmpty), ZoValidStatus.Empty, "Cannot be empty"),
        new(new ZoString(ZoValidityChecks.Optional), ZoValidStatus.Valid, "Is valid"),
        new(new ZoString(), ZoValidStatus.Undefined, "Required value has not been set"),
        new(new ZoEnum<Mood>(ZoEnumType.Sequential).Take("10"), ZoValidStatus.GreaterThanMaximum, "10 > 9"),
        new(new ZoEnum<Mood>(ZoEnumType.NonSequential).Take("3"), ZoValidStatus.UnexpectedValueInSet, "Value must exist in the set"),
        new(new ZoEnum<Toppings>(ZoEnumType.Flags).Take("12"), ZoValidStatus.Valid, "Is valid"),
        new(new ZoEnum<Toppings>(ZoEnumType.Flags).Take("8"), ZoValidStatus.UnexpectedValueInSet, "Value must exist in the set"),
        new(new ZoStringSet(["a", "b"]).Take("\"d\""), ZoValidStatus.CustomError, "Value does not exist in the string set: d"),
        new(new ZoTimeSpan(TimeSpan.FromHours(2), new ZoTimeSpanValidator(TimeSpan.FromMinutes(1), TimeSpan.FromHours(1))), ZoValidStatus.CustomError, "02:00:00 > 01:00:00"),
        new(new ZoList<ZoInt>(new ZoValidator(1, 3)).Take("[]"), ZoValidStatus.Valid, "Is valid"),
        new(new ZoList<ZoInt>(new ZoValidator(1, 3)).Take("[1,2,3,4]"), ZoValidStatus.GreaterThanMaximum, "4 entries > 3"),
        new(new ZoEditableDictionary<ZoInt>().Take("""{"RenameThisKey":1}"""), ZoValidStatus.CustomError, "Please rename the placeholder key: 'RenameThisKey'"),
        new(new ZoOrderedSet<Part>().Take("""[{"Name":"a"},{"Name":"a"}]"""), ZoValidStatus.CustomError, "Key a is not unique.  Duplicate found at index=1"),
    ];

    [TestCaseSource(nameof(_values))]
    public void SaysWhatIsWrong(ZoValue value, ZoValidStatus status, string message)
    {
        value.Validate(ZoValidationMode.LogErrors);
        Assert.That(value.IsValid(), "nothing is checked unless it is forced");
        value.Validate(ZoValidationMode.Silent, force: true);
        Assert.That(value.Validator.CheckIsValid(value), Is.EqualTo(status));
        Assert.That(value.GetValidationMessage(), Is.EqualTo(message));
    }

    [Test]
    public void FaultyChildMakesItsContainersInvalid()
    {
        var sample = new Sample().Take("""{"Mood":"Wild","Numbers":[],"Parts":[{"Name":"a","Weight":-2}]}""");
        sample.Validate(ZoValidationMode.Silent, force: true);
        Assert.That((sample.IsValid(), sample.IsValidSelf(), sample.ValidStatus), Is.EqualTo((false, true, ZoValidStatus.InvalidChild)));
        Assert.That(
            () => sample.Validate(ZoValidationMode.ThrowErrors, force: true),
            Throws.TypeOf<ZoValidationException>().With.Message.EqualTo("Invalid config value=Parts.a.Weight; Reason=-2 < 0; Source=AppBundle"));

        sample.Validate(ZoValidationMode.Fix, force: true);
        Assert.That(sample.Parts[0].Weight.Value, Is.EqualTo(1));
        sample.Validate(ZoValidationMode.Silent, force: true);
        Assert.That(sample.IsValid(), sample.GetValidationMessage());
    }

    [Test]
    public void DefaultsFollowTheRange()
    {
        foreach (var (number, expected) in new[] { (new ZoInt(new ZoValidator(5, 9)), 5), (new ZoInt(ZoValidityChecks.Positive), 0), (new ZoInt(ZoValidityChecks.Negative), int.MinValue) })
        {
            number.SetToDefault(ZoValueSource.CodeDefault);
            Assert.That(number.Value, Is.EqualTo(expected));
        }
    }
}
