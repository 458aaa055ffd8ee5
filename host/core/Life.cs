namespace Zorlane.Host;

/// <summary>Calls the hooks of components when they wake, are enabled, are disabled and, at the end of the frame, when they are destroyed.</summary>
internal sealed class Life
{
    private readonly GameHost _host;

    // OnWake may activate further objects: each nested call works on its own range at the end of the list.
    private readonly List<Component> _walk = [];
    private readonly List<Component> _newcomers = [];
    private readonly List<Component> _gone = [];

    private readonly (Hooks Hook, HookList List)[] _eachFrame;
    private readonly (Hooks Hook, HookList List)[] _broadcasts;

    public Life(GameHost host)
    {
        _host = host;
        FixedStep = new(host, "OnFixedStep", static c => c.OnFixedStep());
        Update = new(host, "OnUpdate", static c => c.OnUpdate());
        LateUpdate = new(host, "OnLateUpdate", static c => c.OnLateUpdate());
        Overlay = new(host, "OnOverlay", static c => c.OnOverlay());
        CameraDrawn = new(host, "OnCameraDrawn", static c => c.OnCameraDrawn());
        Focus = new(host, "OnFocus", c => c.OnFocus(host.HasFocus));
        Pause = new(host, "OnPause", c => c.OnPause(host.IsMinimised));
        Quit = new(host, "OnQuit", static c => c.OnQuit());
        _eachFrame =
        [
            (Hooks.FixedStep, FixedStep), (Hooks.Update, Update), (Hooks.LateUpdate, LateUpdate),
            (Hooks.Overlay, Overlay), (Hooks.CameraDrawn, CameraDrawn),
        ];
        _broadcasts = [(Hooks.Focus, Focus), (Hooks.Pause, Pause), (Hooks.Quit, Quit)];
    }

    public HookList FixedStep { get; }
    public HookList Update { get; }
    public HookList LateUpdate { get; }
    public HookList Overlay { get; }
    public HookList CameraDrawn { get; }
    public HookList Focus { get; }
    public HookList Pause { get; }
    public HookList Quit { get; }

    /// <summary>
    /// Called after an object was activated, deactivated or moved in the tree: first wakes the components that are active for the
    /// first time, then calls OnSwitchedOn or OnSwitchedOff where the state has changed.
    /// </summary>
    public void Follow(SceneObject top)
    {
        int first = _walk.Count;
        top.CollectChanged(_walk);
        Follow(first);
    }

    public void Follow(List<SceneObject> tops)
    {
        int first = _walk.Count;
        foreach (var top in tops)
            top.CollectChanged(_walk);
        Follow(first);
    }

    public void Follow(Component component)
    {
        if (!component.IsUnsettled)
            return;
        int first = _walk.Count;
        _walk.Add(component);
        Follow(first);
    }

    /// <summary>Calls OnStart of all new components, including those that are added meanwhile.</summary>
    public void StartNewcomers()
    {
        for (int i = 0; i < _newcomers.Count; i++)
        {
            var component = _newcomers[i];
            component.IsNewcomer = false;
            if (!component.IsSwitchedOn)
                continue;
            component.HasStarted = true;
            CallHook(component, Hooks.Start, static c => c.OnStart());
            if (component.IsSwitchedOn)
                Enter(_eachFrame, component);
        }
        _newcomers.Clear();
    }

    /// <summary>The object, its children and their components are already marked as destroyed.</summary>
    public void End(SceneObject top)
    {
        int first = _walk.Count;
        top.CollectAll(_walk);
        int end = _walk.Count;
        for (int i = first; i < end; i++)
            End(_walk[i]);
        _walk.RemoveRange(first, end - first);
    }

    public void End(Component component)
    {
        if (component.IsSwitchedOn)
            SwitchOff(component);
        if (component.HasTasks)
            _host.Routines.End(component, withCalls: true);
        if (component.IsAwake)
            _gone.Add(component);
    }

    /// <summary>Calls OnDestroyed of the components that were destroyed in this frame.</summary>
    public void CallOnDestroyed()
    {
        for (int i = 0; i < _gone.Count; i++)
            CallHook(_gone[i], Hooks.Destroyed, static c => c.OnDestroyed());
        _gone.Clear();
    }

    private void Follow(int first)
    {
        int end = _walk.Count;
        for (int i = first; i < end; i++)
            Wake(_walk[i]);
        for (int i = first; i < end; i++)
        {
            var component = _walk[i];
            if (component.ShouldBeOn == component.IsSwitchedOn)
                continue;
            if (component.IsSwitchedOn)
                SwitchOff(component);
            else if (component.IsAwake)
                SwitchOn(component);
        }
        _walk.RemoveRange(first, end - first);
    }

    private void Wake(Component component)
    {
        if (component.IsAwake || !component.IsInActiveTree)
            return;
        component.IsAwake = true;
        component.Prepare();
        CallHook(component, Hooks.Wake, static c => c.OnWake());
    }

    private void SwitchOn(Component component)
    {
        component.IsSwitchedOn = true;
        component.Join();
        Enter(_broadcasts, component);
        if (component.HasStarted)
        {
            Enter(_eachFrame, component);
        }
        else if ((component.Hooks & (Hooks.Start | Hooks.EachFrame)) != 0 && !component.IsNewcomer)
        {
            component.IsNewcomer = true;
            _newcomers.Add(component);
        }
        CallHook(component, Hooks.SwitchedOn, static c => c.OnSwitchedOn());
    }

    private void SwitchOff(Component component)
    {
        component.IsSwitchedOn = false;
        component.Leave();
        Leave(_broadcasts, component);
        Leave(_eachFrame, component);
        if (component.HasTasks)
            _host.Routines.End(component, withCalls: false);
        CallHook(component, Hooks.SwitchedOff, static c => c.OnSwitchedOff());
    }

    private static void Enter((Hooks Hook, HookList List)[] lists, Component component)
    {
        foreach (var (hook, list) in lists)
        {
            if ((component.Hooks & hook) != 0)
                list.Add(component);
        }
    }

    private static void Leave((Hooks Hook, HookList List)[] lists, Component component)
    {
        foreach (var (hook, list) in lists)
        {
            if ((component.Hooks & hook) != 0)
                list.Remove(component);
        }
    }

    /// <summary>Calls a hook if the class overrides it. An exception is logged and ends this call only.</summary>
    private void CallHook(Component component, Hooks hook, Action<Component> call)
    {
        if ((component.Hooks & hook) == 0)
            return;
        try
        {
            call(component);
        }
        catch (Exception e)
        {
            _host.Report(e, component, $"On{hook}");
        }
    }
}
