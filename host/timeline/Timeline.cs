namespace Zorlane.Host;

public sealed class Timeline : PlayableAsset
{
    [FromTemplate] public List<Track> Tracks { get; set; } = default!;
    public override Playable CreatePlayable(PlayableGraph graph, SceneObject owner) => throw null!;
}
