using System.Collections.Concurrent;
using System.Reflection;

namespace Zorlane.Host;

/// <summary>The members of a class that content may fill: those with [FromTemplate], base classes first.</summary>
internal sealed class FieldMap
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, FieldMap> _maps = new();

    private FieldMap(Type type)
    {
        var fields = new List<ContentField>();
        Add(type);
        Fields = [.. fields];

        void Add(Type type)
        {
            if (type.BaseType is { } above && above != typeof(object))
                Add(above);
            foreach (var member in type.GetMembers(Own))
            {
                if (member.GetCustomAttribute<FromTemplateAttribute>(inherit: false) is { } mark)
                    fields.Add(new ContentField(member, mark.Alone));
            }
        }
    }

    public ContentField[] Fields { get; }

    /// <summary>The member whose value may be written in place of the whole record, or null.</summary>
    public ContentField? Alone => Array.Find(Fields, f => f.IsAlone);

    public static FieldMap Of(Type type) => _maps.GetOrAdd(type, static type => new FieldMap(type));

    public ContentField? Find(string name) => Array.FindLast(Fields, f => f.Name == name);
}
