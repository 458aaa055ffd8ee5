using Zorlane.Engine.Config;

namespace Zorlane.Engine.Tests.Config;

internal enum Mood { Calm = 2, Merry = 5, Wild = 9 }

[Flags]
internal enum Toppings { Salt = 1, Cheese = 2, Herbs = 4 }

internal sealed class Part : ZoDictionary, IZoKeyedItem
{
    public readonly ZoReadOnlyString Name = new(ZoValidityChecks.NotEmpty);
    public readonly ZoReadonlyInt Weight = new(1, ZoValidityChecks.Positive);

    public string? GetItemKey() => Name.Value;
}

/// <summary>One value of each kind, as used in a game's schema.</summary>
internal sealed class Sample : ZoDictionary
{
    public readonly ZoInt Moves = new(20);
    public readonly ZoFloat Speed = new(1.5f);
    public readonly ZoString Title = new(ZoValidityChecks.Optional);
    public readonly ZoStringBackedEnum<Mood> Mood = new(ZoEnumType.NonSequential);
    public readonly ZoList<ZoInt> Numbers = new();
    public readonly ZoOrderedSet<Part> Parts = new();
    public readonly ZoDictionary<ZoInt> Scores = new(ZoValidityChecks.Optional);
}

internal sealed class Score : ZoDictionary
{
    public readonly ZoInt Points = new(5);
}

internal sealed class Spin : ZoDictionary
{
    public readonly ZoInt Turns = new(1);
}

internal sealed class Happening(ZoValidityChecks checks = ZoValidityChecks.Default) : ZoUnion<ZoDictionary>([typeof(Score), typeof(Spin)], null, checks);

/// <summary>A tree with uploaded changes, like a player's profile.</summary>
internal sealed class Synchronised : ZoDictionary
{
    public readonly ZoInt Gold = new(0);
    public readonly ZoInt Local = new ZoInt(0).DisableSync();
    public readonly ZoItemCounter Hammers = new(5, ZoValidityChecks.Positive);

    public override bool SyncEnabled => true;
}

internal static class Json
{
    /// <summary>Merges a JSON text into a value and returns the value.</summary>
    public static T Take<T>(this T value, string json, ZoValueSource source = ZoValueSource.AppBundle) where T : ZoValue
    {
        value.Decode(ZoJsonNode.Parse(json), source);
        return value;
    }
}
