using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;

namespace Zorlane.Engine.Config;

/// <summary>The members of an enumeration in the order of their declaration, which the platform's own lists don't keep.</summary>
internal sealed class EnumMembers
{
    private static readonly ConcurrentDictionary<Type, EnumMembers> _known = [];

    private EnumMembers(Type type)
    {
        var fields = type.GetFields(BindingFlags.Public | BindingFlags.Static).OrderBy(field => field.MetadataToken).ToArray();
        Names = Array.ConvertAll(fields, field => field.Name);
        Numbers = Array.ConvertAll(fields, field => Convert.ToInt32(field.GetRawConstantValue(), null));
    }

    public string[] Names { get; }
    public int[] Numbers { get; }

    public static EnumMembers Of(Type type) => _known.GetOrAdd(type, type => new EnumMembers(type));

    /// <summary>The name of the first member with that number, or none.</summary>
    public string? NameOf(int number) => Array.IndexOf(Numbers, number) is >= 0 and var index ? Names[index] : null;

    /// <summary>The number of the member of exactly that name; a number or a list of names is no name.</summary>
    public int? NumberOf(string name) => Array.IndexOf(Names, name) is >= 0 and var index ? Numbers[index] : null;
}
