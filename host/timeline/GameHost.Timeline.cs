namespace Zorlane.Host;

public sealed partial class GameHost
{
    internal HookList Directors => field ??= new HookList(this, "its timeline", static component => ((Director)component).Advance());

    partial void MoveDirectors(float seconds, float unscaledSeconds) => Directors.Call();
}
