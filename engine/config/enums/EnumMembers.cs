using System.Collections.Concurrent;
using System.Reflection;

namespace Zorlane.Engine.Config;

/// <summary>The members of an enumeration in the order of their declaration, which the lists of .NET don't keep.</summary>
internal sealed class EnumMembers
{
    private static readonly ConcurrentDictionary<Type, EnumMembers> _known = [];
    private static readonly Func<Type, EnumMembers> _read = type => new EnumMembers(type);

    private EnumMembers(Type type)
    {
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Static);
        Array.Sort(fields, (a, b) => a.MetadataToken.CompareTo(b.MetadataToken));
        Names = new string[fields.Length];
        Numbers = new int[fields.Length];
        for (int i = 0; i < fields.Length; i++)
        {
            Names[i] = fields[i].Name;
            Numbers[i] = Convert.ToInt32(fields[i].GetRawConstantValue(), null);
            Greatest = Math.Max(Greatest, Numbers[i]);
            Smallest = Math.Min(Smallest, Numbers[i]);
        }
    }

    public string[] Names { get; }
    public int[] Numbers { get; }
    public int Greatest { get; } = int.MinValue;
    public int Smallest { get; } = int.MaxValue;

    public static EnumMembers Of(Type type) => _known.GetOrAdd(type, _read);

    /// <summary>The name of the first member with that number, or null.</summary>
    public string? NameOf(int number) => Array.IndexOf(Numbers, number) is >= 0 and var index ? Names[index] : null;

    /// <summary>The number of the member with exactly that name. A number or a list of names isn't accepted.</summary>
    public int? NumberOf(string name) => Array.IndexOf(Names, name) is >= 0 and var index ? Numbers[index] : null;
}
