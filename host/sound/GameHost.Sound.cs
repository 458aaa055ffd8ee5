namespace Zorlane.Host;

public sealed partial class GameHost
{
    /// <summary>While the window is minimised no time passes, and nothing is heard.</summary>
    internal bool IsMinimised => _isMinimised;

    partial void BeginSoundFrame() => Audio.BeginFrame(Clock.UnscaledDelta);

    partial void Close() => Audio.Close();
}
