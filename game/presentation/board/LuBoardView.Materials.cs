using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// The materials of pieces. The board makes each once, and all pieces of a material share it: a piece that is hit moves it to its own
/// square and lets it throw, so that a hit needs no new object.
/// </summary>
public partial class LuBoardView
{
    /// <summary>Templates whose children, named after the moments of a piece's end, hold particle systems.</summary>
    [FromTemplate] private SceneObject[] _materials = [];

    private readonly Dictionary<(SceneObject Material, string Moment), Scraps> _scraps = [];

    /// <summary>Throws what a material has for a moment. Particles with a colour of their own keep it.</summary>
    public void Throw(SceneObject material, string moment, Vector3 place, Color color)
    {
        if (!_scraps.TryGetValue((material, moment), out var scraps))
            return;
        scraps.Source.Position = place;
        foreach (var system in scraps.Systems)
            system.Throw(color);
    }

    private void MakeMaterials()
    {
        foreach (var template in _materials)
        {
            foreach (var moment in Host.Scenes.Copy(template, Transform).Transform.Children)
                _scraps[(template, moment.Object.Name)] = new Scraps(moment, [.. moment.Object.GetAll<ParticleSystem>(below: true)]);
        }
    }

    private void ClearScraps()
    {
        foreach (var scraps in _scraps.Values)
        {
            foreach (var system in scraps.Systems)
                system.Clear();
        }
    }

    private readonly record struct Scraps(Transform Source, ParticleSystem[] Systems);
}
