using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A widget that reports what the pointer does on it to a state.</summary>
public interface IZoButton : IPointerTarget
{
    /// <summary>The state that hears of the events; set by <see cref="ZoState.RegisterButton"/>.</summary>
    ZoState? InputManager { get; set; }

    bool interactable { get; set; }

    SceneObject Object { get; }

    /// <summary>Plain buttons are always on.</summary>
    bool GetIsOn() => true;

    void SetIsOn(bool setOn) { }
}
