/*
 * Keeps the elements of a JSON array in the order of the text; ZoJsonReader adds them one by one.
 */
using System.Collections;

namespace Zorlane.Engine.Config;

public sealed class ZoJsonArray : ZoJsonNode, IEnumerable<ZoJsonNode>
{
    private readonly List<ZoJsonNode> _elements = [];

    public override ZoJsonKind Kind => ZoJsonKind.Array;
    public int Count => _elements.Count;
    public ZoJsonNode this[int index] => _elements[index];

    public void Add(ZoJsonNode element) => _elements.Add(element);

    /// <summary>
    /// A foreach over the class uses this struct enumerator without allocating; through the
    /// interfaces it is boxed.
    /// </summary>
    public List<ZoJsonNode>.Enumerator GetEnumerator() => _elements.GetEnumerator();
    IEnumerator<ZoJsonNode> IEnumerable<ZoJsonNode>.GetEnumerator() => GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
