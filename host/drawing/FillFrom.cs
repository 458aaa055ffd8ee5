namespace Zorlane.Host;

/// <summary>The side at which a partly filled picture begins. Ring: at the top, clockwise.</summary>
public enum FillFrom { Left, Bottom, Ring }
