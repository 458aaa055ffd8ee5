using System.Collections;

namespace Zorlane.Engine.Config;

/// <summary>A JSON object. Its members keep the order in which they were read or added.</summary>
public sealed class ZoJsonObject : ZoJsonNode, IEnumerable<KeyValuePair<string, ZoJsonNode>>
{
    private readonly ZoTable<ZoJsonNode> _members = new();

    public override ZoJsonKind Kind => ZoJsonKind.Object;
    public int Count => _members.Count;

    /// <summary>The member with that name, or null. Setting an existing member keeps its position.</summary>
    public ZoJsonNode? this[string name]
    {
        get => _members.TryGetValue(name, out var member) ? member : null;
        set => _members[name] = value ?? ZoJsonNull.Instance;
    }

    /// <summary>Names that occurred more than once in the text. The last member counts.</summary>
    internal List<string>? RepeatedNames { get; private set; }

    public void Add(string name, ZoJsonNode member)
    {
        if (_members.ContainsKey(name))
        {
            _members[name] = member;
            (RepeatedNames ??= []).Add(name);
        }
        else
        {
            _members.Append(name, member);
        }
    }

    public ZoTable<ZoJsonNode>.Enumerator GetEnumerator() => _members.GetEnumerator();
    IEnumerator<KeyValuePair<string, ZoJsonNode>> IEnumerable<KeyValuePair<string, ZoJsonNode>>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
