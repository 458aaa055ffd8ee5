namespace Zorlane.Engine.Config;

/// <summary>Whether a text is meant for the player, and so for translation.</summary>
public enum ZoLocalizationFlags
{
    Localize = 0,
    IgnoreNotUserFacing = 1,
}
