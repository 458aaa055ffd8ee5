using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A container for authors' sounds.</summary>
public sealed class LuAudioUtility : Component;
