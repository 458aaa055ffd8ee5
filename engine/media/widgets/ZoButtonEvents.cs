/*
 * Turns one pointer event into at most one sound and one call on the button's state. The calling
 * button decides through canReact whether it responds, and false drops every kind of event, Exit
 * included.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Shared handling of pointer events in all buttons, after the host widget has reacted: first the sound, then the state.
/// </summary>
internal static class ZoButtonEvents
{
    public static void Report(IZoButton button, PointerEvent e, bool canReact, ZoAudioClip? pressedAudio = null, ZoAudioClip? clickedAudio = null)
    {
        // Enter and Exit pass whatever e.Button holds. A Click with Button 1 ends here, with
        // neither sound nor state call.
        bool needsPrimaryButton = e.Kind is PointerEventKind.Down or PointerEventKind.Up or PointerEventKind.Click;
        if (!canReact || (needsPrimaryButton && e.Button != 0))
            return;

        var sound = e.Kind switch
        {
            PointerEventKind.Down => pressedAudio,
            PointerEventKind.Click => clickedAudio,
            _ => null,
        };
        sound.Play();

        // Null after ZoSceneView.DeregisterButton, in which case the event ends with the sound.
        var state = button.InputManager;
        switch (e.Kind)
        {
            case PointerEventKind.Enter:
                state?.OnButtonPointerEnter(button);
                break;
            case PointerEventKind.Down:
                state?.OnButtonPointerDown(button);
                break;
            case PointerEventKind.Up:
                state?.OnButtonPointerUp(button);
                break;
            case PointerEventKind.Click:
                state?.OnButtonClick(button);
                break;
            case PointerEventKind.Exit:
                state?.OnButtonPointerExit(button);
                break;
        }
    }
}
