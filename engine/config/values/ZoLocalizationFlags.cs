namespace Zorlane.Engine.Config;

/// <summary>Whether a text is shown to the player and has to be translated.</summary>
public enum ZoLocalizationFlags
{
    Localize = 0,
    IgnoreNotUserFacing = 1,
}
