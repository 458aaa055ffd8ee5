namespace Zorlane.Host;

/// <summary>Where a picture that shows only a share of itself begins. Ring: at the top, clockwise.</summary>
public enum FillFrom { Left, Bottom, Ring }
