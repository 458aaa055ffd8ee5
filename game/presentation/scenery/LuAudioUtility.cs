using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A place for authors' sounds.</summary>
public sealed class LuAudioUtility : Component;
