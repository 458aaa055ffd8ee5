/*
 * Decides whether Playable.Advance moves a playable's time; Paused is the default value.
 */
namespace Zorlane.Host;

public enum PlayState { Paused, Playing }
