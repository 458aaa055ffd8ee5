using System.Linq;

namespace Zorlane.Host;

/// <summary>An asset of parallel tracks: several things that happen together.</summary>
public sealed class Timeline : PlayableAsset
{
    [FromTemplate] public List<Track> Tracks { get; set; } = [];

    public override double Duration => Tracks.SelectMany(track => track.Clips).Select(clip => clip.End).DefaultIfEmpty().Max();

    /// <summary>Creates a playable with one input per track, each of which has one input per clip.</summary>
    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner)
    {
        var root = new Playable(graph, inputs: Tracks.Count) { Duration = Duration };
        for (int i = 0; i < Tracks.Count; i++)
        {
            var clips = Tracks[i].Clips;
            var mixer = Tracks[i].CreateMixer(graph, owner, clips.Count);
            root.SetInput(i, mixer);
            for (int j = 0; j < clips.Count; j++)
            {
                var clip = clips[j].Asset.CreatePlayable(graph, owner);
                clip.Duration = clips[j].Duration * clips[j].Speed;
                mixer.SetInput(j, clip);
            }
        }
        return root;
    }
}
