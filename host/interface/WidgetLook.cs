namespace Zorlane.Host;

public enum WidgetLook { None, Sprites, Animation }
