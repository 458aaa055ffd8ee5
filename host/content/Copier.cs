using System.Collections;

namespace Zorlane.Host;

/// <summary>
/// Copies a tree of objects with the current values of all [FromTemplate] members. References inside the tree point into the
/// copy, all others stay. Other state isn't copied: the new components start afresh.
/// </summary>
internal sealed class Copier
{
    private readonly Dictionary<HostObject, HostObject> _copies = [];
    private readonly List<(Component Original, Component Copy)> _components = [];

    /// <summary>Returns a copy that belongs to no scene yet.</summary>
    public SceneObject Copy(SceneObject original)
    {
        var copy = CopyTree(original);
        foreach (var (from, to) in _components)
            CopyFields(from, to);
        _copies.Clear();
        _components.Clear();
        return copy;
    }

    private SceneObject CopyTree(SceneObject original)
    {
        var transform = (Transform)Make(original.Transform);
        var copy = new SceneObject(original.Host, original.Name, transform) { Tag = original.Tag, Active = original.Active };
        _copies.Add(original, copy);
        foreach (var component in original.Components)
        {
            if (component != original.Transform)
                copy.Add(Make(component));
        }
        transform.LocalRotation = original.Transform.LocalRotation;
        transform.LocalScale = original.Transform.LocalScale;
        transform.At = original.Transform.At;
        foreach (var child in original.Transform.ChildList)
            CopyTree(child.Object).Transform.HangNew(transform);
        return copy;
    }

    private Component Make(Component original)
    {
        var copy = (Component)Activator.CreateInstance(original.GetType(), nonPublic: true)!;
        _copies.Add(original, copy);
        _components.Add((original, copy));
        return copy;
    }

    private void CopyFields(object from, object to)
    {
        foreach (var field in FieldMap.Of(from.GetType()).Fields)
        {
            object? value = field.Get(from);
            field.Set(to, field.IsPlain ? value : CopyValue(value));
        }
    }

    private object? CopyValue(object? value)
    {
        switch (value)
        {
            case null or string:
                return value;
            case HostObject it:
                return _copies.GetValueOrDefault(it, it);
            case Array array:
                var items = (Array)array.Clone();
                for (int i = 0; i < items.Length; i++)
                    items.SetValue(CopyValue(items.GetValue(i)), i);
                return items;
            case IList list when value.GetType().IsGenericType:
                var copies = (IList)Activator.CreateInstance(value.GetType())!;
                foreach (object? item in list)
                    copies.Add(CopyValue(item));
                return copies;
            default:
                // A value without [FromTemplate] members never changes during play, so both objects can share it.
                if (FieldMap.Of(value.GetType()).Fields.Length == 0)
                    return value;
                object record = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
                CopyFields(value, record);
                return record;
        }
    }
}
