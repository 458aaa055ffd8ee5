using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Makes a drag start after the same physical distance on every screen.</summary>
public sealed class ZoAdjustDragThresholdByDPI : ZoEngineBehaviour
{
    private static ZoAdjustDragThresholdByDPI? _instance;

    private PointerRules? _eventSystem;

    [FromTemplate] private PointerRules? eventSystemTemplate;
    [FromTemplate] private float _dragThresholdInInches = 0.25f;
    [FromTemplate] private int _defaultDragThreshold = 50;

    /// <summary>The first instance that woke and still exists.</summary>
    public static ZoAdjustDragThresholdByDPI? Instance => _instance.IsAlive() ? _instance : null;

    /// <summary>Replaces the event system with a new copy of its template.</summary>
    public void ResetEventSystem()
    {
        if (!_eventSystem.IsAlive() || !eventSystemTemplate.IsAlive())
            return;
        _eventSystem.Object.Destroy();
        _eventSystem = Host.Scenes.Copy(eventSystemTemplate.Object, Transform).Get<PointerRules>();
        Apply();
    }

    protected override void DoValidate()
    {
        _eventSystem = Object.GetBelow<PointerRules>(withInactive: true);
        ZoAssert.AssertIsNotNull(_eventSystem, "No Event System found on object with ZoAdjustDragThresholdByDPI component.");
    }

    protected override void DoAwake()
    {
        if (!_instance.IsAlive())
            _instance = this;
        Apply();
    }

    private void Apply()
    {
        if (!_eventSystem.IsAlive())
            return;
        float dpi = Host.Screen.Dpi;
        _eventSystem.DragThreshold = dpi > 0 ? (int)MathF.Round(dpi * _dragThresholdInInches) : _defaultDragThreshold;
    }
}
