namespace Zorlane.Host.Headless;

public readonly record struct PlayedSound(Sound Sound, Voice Voice, double At);
