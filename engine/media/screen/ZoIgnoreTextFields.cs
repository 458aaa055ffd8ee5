using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Marks objects whose texts aren't collected for translation.</summary>
public sealed class ZoIgnoreTextFields : Component;
