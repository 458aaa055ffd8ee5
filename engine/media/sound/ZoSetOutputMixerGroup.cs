/*
 * Collects the voices of the object in DoValidate and routes them to the chosen mixer group in
 * DoAwake, which therefore relies on the list being filled first.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Connects the voices of its object to one of the sound manager's groups.</summary>
public sealed class ZoSetOutputMixerGroup : ZoEngineBehaviour
{
    [FromTemplate] private ZoSoundManager.AudioMixerGroups _outputMixerGroup;
    private Voice[] _sources = [];

    protected override void DoValidate()
    {
        // The array is a snapshot, so voices added later keep their own group.
        _sources = [.. Object.GetAll<Voice>()];
        ZoAssert.IsNotEmpty(_sources, "No Audio Sources found on object with ZoSetOutputMixerGroup component.");
    }

    protected override void DoAwake()
    {
        var manager = ZoSoundManager.Instance;
        foreach (var source in _sources)
            source.Group = manager.GetMixerGroup(_outputMixerGroup);
    }
}
