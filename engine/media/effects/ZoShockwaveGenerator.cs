using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Starts a shock wave at its own position each time it is switched on.</summary>
public sealed class ZoShockwaveGenerator : Component
{
    [FromTemplate] private ZoShockwaveSettings? _shockwaveSettings;

    protected override void OnSwitchedOn()
    {
        if (_shockwaveSettings.IsAlive() && ZoShockWavePostEffect.Instance.IsAlive())
            Run(EmitAtEndOfFrame(_shockwaveSettings));
    }

    // By the end of the frame the object has been moved to its place.
    private IEnumerator<Wait> EmitAtEndOfFrame(ZoShockwaveSettings settings)
    {
        yield return Wait.EndOfFrame;
        ZoShockWavePostEffect.Instance?.PlayEffect(Transform, settings);
    }
}
