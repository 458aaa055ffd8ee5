using System.Numerics;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>Creates the objects of a template or scene. They belong to no scene yet, and nothing wakes.</summary>
internal sealed class TemplateReader(GameHost host, AssetSource source)
{
    private static readonly string[] _words = ["name", "active", "tag", "at", "angle", "scale", "from", "children"];

    private readonly ValueReader _values = new(source);
    private readonly List<(Component Component, Node Node)> _fills = [];
    private readonly Dictionary<SceneObject, int> _lines = [];

    /// <summary>Returns null if the node isn't an object.</summary>
    public SceneObject? ReadTemplate(Node node, string name)
    {
        if (Make(node, name) is not { } root)
            return null;
        _values.Roots = [root];
        Fill(node, root);
        return root;
    }

    public List<SceneObject> ReadScene(Node node)
    {
        _values.IsScene = true;
        var roots = new List<SceneObject>();
        _values.Roots = roots;
        if (node.Kind != JsonValueKind.Array)
            _values.Fault(node, $"expected a list of objects, found {ValueReader.Describe(node)}");
        foreach (var item in node.Items)
        {
            if (Make(item, "") is { } root)
                roots.Add(root);
        }
        Fill(node, null);
        return roots;
    }

    private static SceneObject? TakeKnown(List<SceneObject> known, string? name)
    {
        int at = known.FindIndex(child => child.Name == name);
        if (at < 0)
            return null;
        var found = known[at];
        known.RemoveAt(at);
        return found;
    }

    /// <summary>Fields are filled after all objects have been created, since they may refer to any object in the file.</summary>
    private void Fill(Node whole, SceneObject? template)
    {
        if (template is not null)
            source.Keep(template);
        foreach (var (component, node) in _fills)
        {
            _values.Here = component.Object;
            _values.Enter($" {component.GetType().Name}");
            _values.Fill(component, node);
            _values.Leave();
        }
        if (!source.FindsEmpty)
            return;
        foreach (var root in _values.Roots)
            FindEmpty(root, whole.Line);
    }

    private void FindEmpty(SceneObject it, int line)
    {
        line = _lines.GetValueOrDefault(it, line);
        foreach (var component in it.Components)
        {
            int at = _fills.FindIndex(fill => fill.Component == component);
            _values.Here = it;
            _values.Enter($" {component.GetType().Name}");
            _values.FindEmpty(component, at < 0 ? line : _fills[at].Node.Line);
            _values.Leave();
        }
        foreach (var child in it.Transform.ChildList)
            FindEmpty(child.Object, line);
    }

    private SceneObject? Make(Node node, string name)
    {
        if (node.Kind != JsonValueKind.Object)
        {
            _values.Fault(node, $"expected an object {{ … }}, found {ValueReader.Describe(node)}");
            return null;
        }
        SceneObject? made = null;
        if (node["from"] is { } from)
        {
            made = CopyBase(from);
            if (made is not null && name.Length > 0)
                made.Name = name;
        }
        made ??= new SceneObject(host, name);
        Shape(made, node);
        return made;
    }

    private SceneObject? CopyBase(Node from)
    {
        _values.Here = null;
        _values.Enter("from");
        try
        {
            if (!_values.TryRead(typeof(SceneObject), from, out object? found) || found is not SceneObject template)
                return null;
            if (source.CanBuildOn(from.Text))
                return new Copier().Copy(template);
            _values.Fault(from, $"\"{from.Text}\" is itself made of this one");
            return null;
        }
        finally
        {
            _values.Leave();
        }
    }

    private void Shape(SceneObject it, Node node)
    {
        _lines[it] = node.Line;
        for (int i = 0; i < node.Members.Count; i++)
        {
            var (word, value) = node.Members[i];
            _values.Here = it;
            _values.Enter($" {word}");
            switch (word)
            {
                case "name":
                    it.Name = Read(value, it.Name);
                    break;
                case "active":
                    it.Active = Read(value, it.Active);
                    break;
                case "tag":
                    it.Tag = Read(value, it.Tag);
                    break;
                case "at":
                    it.Transform.At = Read(value, it.Transform.At);
                    break;
                case "angle":
                    it.Transform.LocalAngles = value.Kind == JsonValueKind.Array
                        ? Read(value, it.Transform.LocalAngles)
                        : new Vector3(0, 0, Read(value, it.Transform.LocalAngles.Z));
                    break;
                case "scale":
                    it.Transform.LocalScale = ReadScale(value, it.Transform.LocalScale);
                    break;
                case "from" or "children": // read before and after the others
                    break;
                default:
                    FindComponent(it, node, i);
                    break;
            }
            _values.Leave();
        }
        if (node["children"] is { } children)
            ShapeChildren(it, children);
    }

    private T Read<T>(Node node, T otherwise) => _values.TryRead(typeof(T), node, out object? value) && value is T read ? read : otherwise;

    /// <summary>Reads one number for all axes, or [x, y] with a z scale of 1.</summary>
    private Vector3 ReadScale(Node node, Vector3 otherwise)
    {
        if (node.Kind != JsonValueKind.Array)
            return new Vector3(Read(node, otherwise.X));
        var scale = Read(node, otherwise);
        return node.Items.Count == 2 ? scale with { Z = 1 } : scale;
    }

    /// <summary>Finds the component that the object has from its base template, or adds one. A class written twice means two components.</summary>
    private void FindComponent(SceneObject it, Node node, int member)
    {
        var (name, fields) = node.Members[member];
        if (ClassNames.Find(name, typeof(Component)) is not { } type)
        {
            bool isWord = name.Length > 0 && char.IsLower(name[0]);
            _values.Fault(fields, isWord
                ? $"no word \"{name}\"{Spelling.Suggest(name, _words)}"
                : $"no component class \"{name}\"{Spelling.Suggest(name, ClassNames.GetNames(typeof(Component)))}");
            return;
        }
        int before = 0;
        for (int i = 0; i < member; i++)
        {
            if (node.Members[i].Name == name)
                before++;
        }
        var component = it.Components.Find(c => c.GetType() == type && before-- == 0);
        component ??= it.Add((Component)Activator.CreateInstance(type, nonPublic: true)!);
        _fills.Add((component, fields));
    }

    private void ShapeChildren(SceneObject it, Node children)
    {
        if (children.Kind != JsonValueKind.Array)
        {
            _values.Here = it;
            _values.Fault(children, $"expected a list of children, found {ValueReader.Describe(children)}");
            return;
        }
        var known = it.Transform.ChildList.ConvertAll(child => child.Object);
        foreach (var node in children.Items)
        {
            _values.Here = it;
            if (TakeKnown(known, node["name"]?.Text) is not { } child)
            {
                if (Make(node, "") is { } made)
                    made.Transform.HangNew(it.Transform);
                continue;
            }
            if (node["from"] is { } from)
                _values.Fault(from, $"\"{child.Name}\" is there already, so it can't be made from \"{from.Text}\"");
            Shape(child, node);
        }
    }
}
