namespace Zorlane.Host;

/// <summary>Wakes components, tells them when they are switched on and off, and buries them at the end of the frame.</summary>
internal sealed class Life
{
    private readonly GameHost _host;

    // Waking runs code that wakes more: each call works on its own stretch at the list's end.
    private readonly List<Component> _walk = [];
    private readonly List<Component> _newcomers = [];
    private readonly List<Component> _gone = [];

    private readonly HookList _focus;
    private readonly HookList _pause;
    private readonly HookList _quit;
    private bool _gained;
    private bool _paused;

    public Life(GameHost host)
    {
        _host = host;
        FixedStep = new(host, "OnFixedStep", static c => c.OnFixedStep());
        Update = new(host, "OnUpdate", static c => c.OnUpdate());
        LateUpdate = new(host, "OnLateUpdate", static c => c.OnLateUpdate());
        Overlay = new(host, "OnOverlay", static c => c.OnOverlay());
        CameraDrawn = new(host, "OnCameraDrawn", static c => c.OnCameraDrawn());
        _focus = new(host, "OnFocus", c => c.OnFocus(_gained));
        _pause = new(host, "OnPause", c => c.OnPause(_paused));
        _quit = new(host, "OnQuit", static c => c.OnQuit());
    }

    public HookList FixedStep { get; }
    public HookList Update { get; }
    public HookList LateUpdate { get; }
    public HookList Overlay { get; }
    public HookList CameraDrawn { get; }

    /// <summary>After a switch was thrown or an object re-hung: wakes what is active for the first time, then tells all that changed.</summary>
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

    /// <summary>OnStart of all that is new. What starts may bring others: they start, too.</summary>
    public void StartNewcomers()
    {
        for (int i = 0; i < _newcomers.Count; i++)
        {
            var component = _newcomers[i];
            component.IsNewcomer = false;
            if (!component.IsSwitchedOn)
                continue;
            component.HasStarted = true;
            if ((component.Hooks & Hooks.Start) != 0)
            {
                try
                {
                    component.OnStart();
                }
                catch (Exception e)
                {
                    _host.Report(e, component, "OnStart");
                }
            }
            if (component.IsSwitchedOn)
                EnterLists(component);
        }
        _newcomers.Clear();
    }

    public void TellFocus(bool gained)
    {
        _gained = gained;
        _focus.Call();
    }

    public void TellPause(bool paused)
    {
        _paused = paused;
        _pause.Call();
    }

    public void TellQuit() => _quit.Call();

    /// <summary>Everything of it is marked as destroyed by now.</summary>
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

    /// <summary>OnDestroyed of what ended in this frame.</summary>
    public void Bury()
    {
        for (int i = 0; i < _gone.Count; i++)
        {
            var component = _gone[i];
            component.Release();
            if ((component.Hooks & Hooks.Destroyed) == 0)
                continue;
            try
            {
                component.OnDestroyed();
            }
            catch (Exception e)
            {
                _host.Report(e, component, "OnDestroyed");
            }
        }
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
        if ((component.Hooks & Hooks.Wake) == 0)
            return;
        try
        {
            component.OnWake();
        }
        catch (Exception e)
        {
            _host.Report(e, component, "OnWake");
        }
    }

    private void SwitchOn(Component component)
    {
        component.IsSwitchedOn = true;
        component.Join();
        var hooks = component.Hooks;
        if ((hooks & Hooks.Focus) != 0)
            _focus.Add(component);
        if ((hooks & Hooks.Pause) != 0)
            _pause.Add(component);
        if ((hooks & Hooks.Quit) != 0)
            _quit.Add(component);
        if (component.HasStarted)
        {
            EnterLists(component);
        }
        else if ((hooks & (Hooks.Start | Hooks.EachFrame)) != 0 && !component.IsNewcomer)
        {
            component.IsNewcomer = true;
            _newcomers.Add(component);
        }
        if ((hooks & Hooks.SwitchedOn) == 0)
            return;
        try
        {
            component.OnSwitchedOn();
        }
        catch (Exception e)
        {
            _host.Report(e, component, "OnSwitchedOn");
        }
    }

    private void SwitchOff(Component component)
    {
        component.IsSwitchedOn = false;
        component.Leave();
        LeaveLists(component);
        if (component.HasTasks)
            _host.Routines.End(component, withCalls: false);
        if ((component.Hooks & Hooks.SwitchedOff) == 0)
            return;
        try
        {
            component.OnSwitchedOff();
        }
        catch (Exception e)
        {
            _host.Report(e, component, "OnSwitchedOff");
        }
    }

    private void EnterLists(Component component)
    {
        var hooks = component.Hooks;
        if ((hooks & Hooks.EachFrame) == 0)
            return;
        if ((hooks & Hooks.FixedStep) != 0)
            FixedStep.Add(component);
        if ((hooks & Hooks.Update) != 0)
            Update.Add(component);
        if ((hooks & Hooks.LateUpdate) != 0)
            LateUpdate.Add(component);
        if ((hooks & Hooks.Overlay) != 0)
            Overlay.Add(component);
        if ((hooks & Hooks.CameraDrawn) != 0)
            CameraDrawn.Add(component);
    }

    private void LeaveLists(Component component)
    {
        if ((component.Hooks & (Hooks.EachFrame | Hooks.Broadcasts)) == 0)
            return;
        FixedStep.Remove(component);
        Update.Remove(component);
        LateUpdate.Remove(component);
        Overlay.Remove(component);
        CameraDrawn.Remove(component);
        _focus.Remove(component);
        _pause.Remove(component);
        _quit.Remove(component);
    }
}
