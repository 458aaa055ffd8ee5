using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Starts a shock wave at its own place each time it is switched on.</summary>
public sealed class ZoShockwaveGenerator : Component
{
    [FromTemplate] private ZoShockwaveSettings? _shockwaveSettings;

    protected override void OnSwitchedOn()
    {
        if (_shockwaveSettings.IsAlive() && ZoShockWavePostEffect.Instance.IsAlive())
            Run(EmitAtEndOfFrame(_shockwaveSettings));
    }

    // By then whoever switched it on has put it in its place.
    private IEnumerator<Wait> EmitAtEndOfFrame(ZoShockwaveSettings settings)
    {
        yield return Wait.EndOfFrame;
        ZoShockWavePostEffect.Instance?.PlayEffect(Transform, settings);
    }
}
