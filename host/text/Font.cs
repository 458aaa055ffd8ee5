namespace Zorlane.Host;

public sealed class Font : Asset;
