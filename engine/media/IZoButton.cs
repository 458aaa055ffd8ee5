using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A widget that reports pointer events to a state.</summary>
public interface IZoButton : IPointerTarget
{
    /// <summary>The state that receives the events, set by <see cref="ZoState.RegisterButton"/>.</summary>
    ZoState? InputManager { get; set; }

    bool interactable { get; set; }

    SceneObject Object { get; }

    /// <summary>Always true for plain buttons.</summary>
    bool GetIsOn() => true;

    void SetIsOn(bool setOn) { }
}
