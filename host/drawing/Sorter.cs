/*
 * Each sort makes two passes over buffers that later calls reuse. Visit walks the active objects
 * and stores a node for each enabled group, drawable or touchable component it meets, linked under
 * the nearest group around it. Flatten then sorts each group's members by a packed key and writes
 * them out depth first, so nothing from outside a group can land between its members. Nodes refer
 * to panes and to one another by index. The returned list is refilled by the next sort of either
 * kind, so callers must be done with it by then.
 */
namespace Zorlane.Host;

/// <summary>
/// Sorts drawables, or components that receive pointer events, into drawing order: within a group by layer, then by order, then
/// by place in the tree, parents first. The tree is walked anew each time, so changes need no notification.
/// </summary>
internal sealed class Sorter(GameHost host)
{
    /// <summary>
    /// A node's index fills the low 24 bits of its key, so a greater one would spill into the
    /// order.
    /// </summary>
    private const int MostNodes = 1 << 24;

    private readonly List<Pane> _panes = [];
    private readonly List<Sorted> _result = [];
    private Node[] _nodes = new Node[1024];
    private ulong[] _keys = new ulong[1024];
    private int _nodeCount;
    private int _keyCount;
    private bool _touched;
    private Layers? _layers;

    /// <summary>Returns all enabled drawables, back to front.</summary>
    public List<Sorted> SortDrawables() => Sort(touched: false);

    /// <summary>Returns all enabled widgets and pick areas, back to front.</summary>
    public List<Sorted> SortTouched() => Sort(touched: true);

    private List<Sorted> Sort(bool touched)
    {
        _layers ??= Layers.Read(host);
        _touched = touched;
        _panes.Clear();
        // Pane 0 is the main camera's view, for whatever has no canvas around it.
        _panes.Add(new Pane(host.Screen.MainView.ToPixels));
        _nodeCount = 1;
        _nodes[0] = default;

        VisitAll(host.Scenes.Own);
        var scenes = host.Scenes.Loaded;
        for (int i = 0; i < scenes.Count; i++)
            VisitAll(scenes[i]);

        _result.Clear();
        Flatten(0);
        // Drops the references to components, which unused slots would otherwise keep alive.
        Array.Clear(_nodes, 0, _nodeCount);
        return _result;
    }

    private void VisitAll(Scene scene)
    {
        foreach (var root in scene.RootList)
            Visit(root, group: 0, pane: 0, alpha: 1);
    }

    private void Visit(SceneObject it, int group, int pane, float alpha)
    {
        if (!it.Active)
            return;
        var components = it.Components;
        // The group is looked for first, so that components listed before it on the same object
        // belong to it too. Only the first enabled one counts.
        foreach (var component in components)
        {
            if (component is not Group { Enabled: true } found)
                continue;
            if (found is Canvas canvas)
            {
                // A canvas replaces the transformation but keeps the clipping of the pane around
                // it.
                _panes.Add(_panes[pane] with { ToPixels = canvas.View.ToPixels });
                pane = _panes.Count - 1;
            }
            if (found.Window is { } window)
            {
                _panes.Add(_panes[pane].Within(window));
                pane = _panes.Count - 1;
            }
            alpha *= found.Alpha;
            // An invisible group ends the walk for drawing, but its widgets and pick areas are
            // still collected.
            if (!(alpha > 0) && !_touched)
                return;
            group = Add(found, found.Layer, found.Order, group, pane, alpha);
            break;
        }

        int inner = pane;
        foreach (var component in components)
        {
            if (!component.Enabled)
                continue;
            if (component is ScrollView && it.Transform is Rectangle frame)
            {
                // Scrolling clips the children only; components on this object stay in the outer
                // pane.
                inner = _panes.Count;
                _panes.Add(_panes[pane].Behind(frame));
            }
            if (!_touched)
            {
                if (component is Drawable drawable)
                    Add(drawable, drawable.Layer, drawable.Order, group, pane, alpha);
            }
            else if (component is Widget or PickArea)
            {
                // Widgets and pick areas lie at the depth of the drawable on the same object.
                var face = it.Get<Drawable>();
                Add(component, face?.Layer, face?.Order ?? 0, group, pane, alpha);
            }
        }

        foreach (var child in it.Transform.ChildList)
            Visit(child.Object, group, inner, alpha);
    }

    private int Add(Component source, string? layer, int order, int group, int pane, float alpha)
    {
        if (_nodeCount == _nodes.Length)
            Array.Resize(ref _nodes, _nodeCount * 2);
        int at = _nodeCount++;
        if (at >= MostNodes)
            throw new InvalidOperationException($"More than {MostNodes} things can't be sorted.");

        byte place = layer is null ? _nodes[group].Layer : _layers!.PlaceOf(layer);
        // The key holds the layer's place in bits 56 to 63, the order in 24 to 55 and the index
        // below. Flipping the sign bit makes negative orders sort first: −1 becomes 0x7FFFFFFF, 0
        // becomes 0x80000000. The index rises in tree order and makes keys unique, so ties keep
        // that order although Array.Sort isn't stable.
        _nodes[at] = new Node
        {
            Source = source,
            Layer = place,
            Pane = pane,
            Alpha = alpha,
            Key = (ulong)place << 56 | (ulong)((uint)order ^ 0x8000_0000) << 24 | (uint)at,
        };
        // Taken only after the resize above, since a reference into the old array would lose the
        // links.
        ref var above = ref _nodes[group];
        if (above.First == 0)
            above.First = at;
        else
            _nodes[above.Last].Next = at;
        above.Last = at;
        return at;
    }

    private void Flatten(int group)
    {
        // The keys serve as a stack: each level sorts its own stretch from here on, and nested
        // groups use the space behind it.
        int start = _keyCount;
        for (int at = _nodes[group].First; at != 0; at = _nodes[at].Next)
        {
            if (_keyCount == _keys.Length)
                Array.Resize(ref _keys, _keyCount * 2);
            _keys[_keyCount++] = _nodes[at].Key;
        }
        Array.Sort(_keys, start, _keyCount - start);

        int end = _keyCount;
        for (int i = start; i < end; i++)
        {
            int at = (int)(_keys[i] & (MostNodes - 1));
            ref var node = ref _nodes[at];
            // A group has no entry of its own; its members take its place.
            if (node.Source is Group)
                Flatten(at);
            else
                _result.Add(new Sorted(node.Source!, _panes[node.Pane], node.Alpha));
        }
        _keyCount = start;
    }

    private struct Node
    {
        public Component? Source;
        public ulong Key;
        public int Pane;
        public float Alpha;
        public byte Layer;

        // The members of a group as a linked list in tree order. 0 ends it, since node 0 is the root group.
        public int First;
        public int Last;
        public int Next;
    }
}
