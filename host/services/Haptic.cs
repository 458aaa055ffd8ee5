namespace Zorlane.Host;

public enum Haptic { Selection, Success, Warning, Failure, Light, Medium, Heavy, None }
