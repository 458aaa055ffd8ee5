namespace Zorlane.Host;

/// <summary>Where a partly filled picture begins. Ring starts at the top and goes clockwise.</summary>
public enum FillFrom { Left, Ring }
