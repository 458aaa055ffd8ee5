namespace Zorlane.Engine.Media;

/// <summary>Who fills a text field: its own display text, the code, or nobody who cares about translation.</summary>
public enum ZoDisplayTextFieldSource { Localize, Dynamic, IgnoreNotUserFacing }
