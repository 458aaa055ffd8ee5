using System.Collections.ObjectModel;
using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Connects the content of a scene with the state that runs it: shows the content, registers its buttons with the state and plays
/// its transitions. It belongs on a root object of the scene.
/// </summary>
public abstract class ZoSceneView : Component
{
    private static readonly ReadOnlyCollection<IZoButton> NoButtons = new([]);

    private List<ZoEngineBehaviour> _children = [];
    private List<IZoTransitionAnimation> _transitions = [];
    private List<IZoButton>? _buttons;

    public ReadOnlyCollection<IZoButton> Buttons { get; private set; } = NoButtons;

    private IEnumerable<IZoTransitionAnimation> EnabledTransitions => _transitions.Where(static transition => transition.enabled);

    /// <summary>Sets up the view, typically by registering its buttons.</summary>
    protected abstract void DoAwake();

    public virtual void DisableButtons() => SetInteractable(false);

    /// <summary>Enables all buttons, including those that were disabled before.</summary>
    public virtual void EnableButtons() => SetInteractable(true);

    public virtual void RefreshDisplayText() { }

    /// <summary>
    /// Shows the view, and prepares all its objects the first time. If a child throws, the error is logged and the child is
    /// skipped in that step.
    /// </summary>
    public void Activate()
    {
        SetVisible(true);
        ForEachChild(static child => child.TryDoValidate());
        ForEachChild(static child => child.TryDoAwake(triggerHostAwake: true));
        ForEachChild(static child => child.TryDoStart());
    }

    public void SetVisible(bool visible) => Object.Active = visible;

    public void RegisterButton(IZoButton button)
    {
        if (_buttons is null)
        {
            _buttons = [];
            Buttons = _buttons.AsReadOnly();
        }
        ZoAssert.AssertIsNotNull(button);
        ZoAssert.AssertIsFalse(_buttons.Contains(button), "Button {0} is already registered", button);
        _buttons.Add(button);
    }

    /// <summary>Adds buttons. The state registers them in the same order.</summary>
    protected void RegisterButtons(params ReadOnlySpan<IZoButton> buttons)
    {
        foreach (var button in buttons)
            RegisterButton(button);
    }

    public void DeregisterButton(IZoButton button)
    {
        _buttons?.Remove(button);
        button.InputManager = null;
    }

    /// <summary>Sends the events of all buttons of the view to this state.</summary>
    public void SetController(ZoState state)
    {
        ZoAssert.AssertIsNotNull(state);
        foreach (var button in Buttons)
            state.RegisterButton(button);
    }

    /// <summary>Plays all entry animations. The returned instruction is done when all have finished.</summary>
    public ZoYieldInstruction StartInTransition()
    {
        var all = ZoYield.ContinueImmediately;
        foreach (var transition in EnabledTransitions)
            all += transition.StartTransitionIn();
        return all;
    }

    /// <summary>Plays all exit animations. The returned instruction is done when all have finished.</summary>
    public ZoYieldInstruction StartOutTransition()
    {
        var all = ZoYield.ContinueImmediately;
        foreach (var transition in EnabledTransitions)
            all += transition.StartTransitionOut();
        return all;
    }

    public void SetTransitionsIn()
    {
        foreach (var transition in EnabledTransitions)
            transition.SetTransitionIn();
    }

    public void SetTransitionsOut()
    {
        foreach (var transition in EnabledTransitions)
            transition.SetTransitionOut();
    }

    /// <summary>Asserts that content has set all these elements.</summary>
    protected static void AssertAreSet(params ReadOnlySpan<object?> elements)
    {
        foreach (object? element in elements)
            ZoAssert.AssertIsNotNull(element);
    }

    /// <summary>Finds the plain text widget on a component's object or below it.</summary>
    protected static Label? GetTextComponent(Component component)
    {
        ZoAssert.AssertIsNotNull(component);
        return GetTextComponent(component.Object);
    }

    /// <inheritdoc cref="GetTextComponent(Component)"/>
    protected static Label? GetTextComponent(SceneObject sceneObject)
    {
        ZoAssert.AssertIsNotNull(sceneObject);
        var text = sceneObject.GetBelow<Label>();
        ZoAssert.AssertIsNotNull(text, "Expected to find a Text component.");
        return text;
    }

    protected override void OnWake()
    {
        ZoAssert.AssertIsNull(Transform.Parent, "ZoSceneController must be a root game object in the scene.");
        _children = Object.GetAll<ZoEngineBehaviour>(below: true, withInactive: true);
        _transitions = Object.GetAll<IZoTransitionAnimation>(below: true, withInactive: true);
        DoAwake();
    }

    private void ForEachChild(Action<ZoEngineBehaviour> prepare)
    {
        foreach (var child in _children)
        {
            try
            {
                prepare(child);
            }
            catch (Exception e)
            {
                ZoDebug.LogException(e, child);
            }
        }
    }

    private void SetInteractable(bool interactable)
    {
        foreach (var button in Buttons)
            button.interactable = interactable;
    }
}
