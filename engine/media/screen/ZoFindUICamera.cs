using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Connects a canvas to the camera that is marked for the interface and is part of another scene.</summary>
public sealed class ZoFindUICamera : ZoEngineBehaviour
{
    private Canvas? _canvas;

    protected override void DoValidate()
    {
        _canvas = Object.Get<Canvas>();
        ZoAssert.AssertIsNotNull(_canvas, "No Canvas found on object with ZoFindUICamera component.");
    }

    protected override void DoAwake()
    {
        if (!_canvas.IsAlive() || (_canvas.Camera.IsAlive() && _canvas.Camera.Object.Get<ZoUseCameraForUI>() is not null))
            return;
        if (Host.Scenes.FindAny<ZoUseCameraForUI>() is { } marked)
            _canvas.Camera = marked.Object.Get<Camera>();
    }
}
