namespace Zorlane.Host;

public sealed partial class GameHost
{
    internal HookList Bodies => field ??= new HookList(this, "its motion", static component => ((Body)component).Advance());

    partial void MoveBodies(float seconds) => Bodies.Call();
}
