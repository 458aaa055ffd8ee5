namespace Zorlane.Engine.Media;

/// <summary>The source of a text field's text: its own display text, the code, or a text that needs no translation.</summary>
public enum ZoDisplayTextFieldSource { Localize, Dynamic, IgnoreNotUserFacing }
