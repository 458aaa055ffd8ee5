using System.Reflection;

namespace Zorlane.Host;

/// <summary>A named object with a transform and other components. An object without a scene is a template, or part of one, and never wakes.</summary>
public sealed class SceneObject : HostObject
{
    private readonly List<Component> _components = [];
    private bool _active = true;

    internal SceneObject(GameHost host, string name, Transform? transform = null)
    {
        Host = host;
        Name = name;
        Transform = transform ?? new Transform();
        Transform.Attach(this);
        _components.Add(Transform);
    }

    public Transform Transform { get; private set; }

    /// <summary>Null in a template.</summary>
    public Scene? Scene { get; private set; }

    public string Tag { get; set; } = "";

    /// <summary>The object's own flag. When the setter returns, all hooks that follow from the change have been called.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (_active == value || IsDestroyed)
                return;
            _active = value;
            Settle();
        }
    }

    /// <summary>True if the object and all its parents are active.</summary>
    public bool ActiveInTree { get; private set; } = true;

    internal GameHost Host { get; }

    internal List<Component> Components => _components;

    internal string Path => Transform.Parent is { } parent ? $"{parent.Object.Path}/{Name}" : Name;

    internal override string Whereabouts => Path;

    public T Add<T>() where T : Component, new() => (T)Add(new T());

    /// <summary>Returns the first component of this class, of a class derived from it, or with this interface; null if there is none.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
        {
            if (component is T found)
                return found;
        }
        return null;
    }

    /// <summary>Searches this object and its children, parents first. Inactive objects are skipped unless asked for.</summary>
    public T? GetBelow<T>(bool withInactive = false) where T : class
    {
        if (!ActiveInTree && !withInactive)
            return null;
        if (Get<T>() is { } own)
            return own;
        foreach (var child in Transform.ChildList)
        {
            if (child.Object.GetBelow<T>(withInactive) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Searches the parents, nearest first, without this object.</summary>
    public T? GetAbove<T>() where T : class
    {
        for (var above = Transform.Parent; above is not null; above = above.Parent)
        {
            if (above.Object.Get<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>
    /// Returns all matches in the order of GetBelow. Without <paramref name="below"/>, an inactive object returns
    /// its own components too.
    /// </summary>
    public List<T> GetAll<T>(bool below = false, bool withInactive = false) where T : class
    {
        var found = new List<T>();
        if (below)
            AddAll(found, withInactive);
        else
            AddOwn(found);
        return found;
    }

    /// <summary>Moves the object to the host's own scene, which is never unloaded. A child takes its whole tree with it.</summary>
    public void KeepAcrossScenes()
    {
        var root = Transform.Root.Object;
        if (!root.IsDestroyed && root.Scene is not null)
            root.MoveTo(Host.Scenes.Own);
    }

    /// <summary>Calls the method with this name on all components that have it, with or without the argument. Does nothing if none has it.</summary>
    public void Send(string operation, object? argument = null)
    {
        if (IsDestroyed)
            return;
        foreach (var component in _components.ToArray())
        {
            if (component.IsDestroyed || NamedCall.Find(component.GetType(), operation, argument?.GetType()) is not { } found)
                continue;
            try
            {
                found.Method.Invoke(component, found.TakesArgument ? [argument] : null);
            }
            catch (TargetInvocationException e)
            {
                Host.Report(e.InnerException ?? e, component, operation);
            }
        }
    }

    /// <summary>Updates ActiveInTree of this object and its children, then calls the hooks that follow from the change.</summary>
    internal void Settle(bool sceneChanged = false)
    {
        if (Inherit(Transform.Parent?.Object) || sceneChanged)
            Host.Life.Follow(this);
    }

    internal void MoveTo(Scene scene)
    {
        if (Scene == scene)
            return;
        Scene?.Remove(this);
        scene.Add(this);
        SetScene(scene);
    }

    /// <summary>Sets the scene of this object and all its children.</summary>
    internal void SetScene(Scene? scene)
    {
        if (Scene == scene)
            return;
        Scene = scene;
        foreach (var child in Transform.ChildList)
            child.Object.SetScene(scene);
    }

    internal void CollectChanged(List<Component> into)
    {
        foreach (var component in _components)
        {
            if (component.IsUnsettled)
                into.Add(component);
        }
        foreach (var child in Transform.ChildList)
            child.Object.CollectChanged(into);
    }

    internal void CollectAll(List<Component> into)
    {
        into.AddRange(_components);
        foreach (var child in Transform.ChildList)
            child.Object.CollectAll(into);
    }

    internal Component Add(Component component)
    {
        component.Attach(this);
        if (IsDestroyed)
        {
            component.MarkDestroyed();
            return component;
        }
        if (component is Transform transform)
            Replace(transform);
        else
            _components.Add(component);
        Host.Life.Follow(component);
        return component;
    }

    internal void Remove(Component component)
    {
        if (component == Transform)
            throw new InvalidOperationException($"{Path}: a {component.GetType().Name} can only be destroyed together with its object.");
        _components.Remove(component);
        component.MarkDestroyed();
        Host.Life.End(component);
    }

    internal override void DestroyNow()
    {
        if (IsDestroyed)
            return;
        Transform.Detach();
        MarkDestroyed();
        Host.Life.End(this);
    }

    private void MarkDestroyed()
    {
        IsDestroyed = true;
        ActiveInTree = false;
        foreach (var component in _components)
            component.MarkDestroyed();
        foreach (var child in Transform.ChildList)
            child.Object.MarkDestroyed();
    }

    /// <summary>Replaces the object's only transform. The new one takes the old one's place in the tree.</summary>
    private void Replace(Transform transform)
    {
        var old = Transform;
        transform.TakeOver(old);
        Transform = transform;
        _components[0] = transform;
        old.MarkDestroyed();
        Host.Life.End(old);
    }

    private bool Inherit(SceneObject? above)
    {
        bool active = _active && above is not { ActiveInTree: false };
        bool changed = active != ActiveInTree;
        ActiveInTree = active;
        if (changed)
        {
            foreach (var child in Transform.ChildList)
                child.Object.Inherit(this);
        }
        return changed;
    }

    private void AddAll<T>(List<T> found, bool withInactive) where T : class
    {
        if (!ActiveInTree && !withInactive)
            return;
        AddOwn(found);
        foreach (var child in Transform.ChildList)
            child.Object.AddAll(found, withInactive);
    }

    private void AddOwn<T>(List<T> found) where T : class
    {
        foreach (var component in _components)
        {
            if (component is T match)
                found.Add(match);
        }
    }
}
