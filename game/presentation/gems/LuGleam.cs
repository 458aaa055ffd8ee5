using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Moves a gleam over precious pieces from time to time, never over all at once.</summary>
public sealed class LuGleam : ZoEngineBehaviour
{
    [FromTemplate] private ParticleSystem _spark = null!;

    /// <summary>The time between two gleams in seconds, random between the two values.</summary>
    [FromTemplate] private Vector2 _pause = new(3.5f, 6.5f);

    protected override void DoAwake() => StartLoop(Gleam, nameof(Gleam), immediateFirstStep: false, ZoLoopPhase.Update);

    private IEnumerator<ZoYieldInstruction> Gleam()
    {
        while (true)
        {
            yield return ZoYield.WaitForSeconds(Host.Random.NextSingle(_pause.X, _pause.Y));
            _spark.Play();
        }
    }
}
