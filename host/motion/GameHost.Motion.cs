namespace Zorlane.Host;

public sealed partial class GameHost
{
    internal HookList Bodies => field ??= new HookList(this, "its motion", static component => ((Body)component).Advance());

    partial void MoveBodies(float seconds) => Bodies.Call();

    internal HookList ParticleSystems => field ??= new HookList(this, "its sparks", static component => ((ParticleSystem)component).Advance());

    partial void MoveParticles(float seconds) => ParticleSystems.Call();
}
