namespace Zorlane.Host;

public sealed class MixerGroup : Asset;
