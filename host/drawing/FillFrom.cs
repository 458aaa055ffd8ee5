namespace Zorlane.Host;

public enum FillFrom { Left, Bottom, Ring }
