using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// The materials of pieces. The board creates each one once, and all pieces of a material share it. When a piece is hit, the
/// material is moved to its square and emits particles, so that a hit needs no new object.
/// </summary>
public partial class LuBoardView
{
    private const float HalfSquare = 0.5f;

    /// <summary>Templates with particle systems as children, which are named after the moments at the end of a piece.</summary>
    [FromTemplate] private SceneObject[] _materials = [];

    private readonly Dictionary<(SceneObject Material, string Moment), Scraps> _scraps = [];
    private Transform? _scrapParent;

    /// <summary>Emits a material's particles for a moment. Particles with a colour of their own keep it.</summary>
    public void Throw(SceneObject material, string moment, Vector3 place, Color color)
    {
        if (!_scraps.TryGetValue((material, moment), out var scraps))
            return;
        scraps.Source.Position = place;
        foreach (var system in scraps.Systems)
            system.Throw(color);
    }

    /// <summary>The part of the tray below the upper edge of a square, with room for shadows at its sides.</summary>
    public Rect GetTrayBelow(ZoPointInt3d square)
    {
        const float room = 0.5f;
        var tray = MeasureTray();
        return new Rect(tray.X - room, tray.Y - room, tray.Width + 2f * room, GetAlignerForPoint(square).Y + HalfSquare - tray.Y + room);
    }

    private Rect MeasureTray()
    {
        Vector3 low = GetAligner(0, Dimensions.Y - 1).Position, high = GetAligner(Dimensions.X - 1, 0).Position;
        return new Rect(low.X - HalfSquare, low.Y - HalfSquare, high.X - low.X + 1f, high.Y - low.Y + 1f);
    }

    /// <summary>Marks on the paper end where the tray does.</summary>
    private void KeepMarksInTray()
    {
        var tray = MeasureTray();
        foreach (var scraps in _scraps.Values)
        {
            foreach (var marks in scraps.Marks)
                marks.Window = tray;
        }
    }

    private void MakeMaterials()
    {
        if (_materials.Length == 0)
            return;
        _scrapParent = Host.Scenes.Create("Materials", Transform).Transform;
        foreach (var template in _materials)
        {
            foreach (var moment in Host.Scenes.Copy(template, _scrapParent).Transform.Children)
                _scraps[(template, moment.Object.Name)] = new Scraps(moment, [.. moment.Object.GetAll<ParticleSystem>(below: true)], [.. moment.Object.GetAll<Group>(below: true)]);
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

    private readonly record struct Scraps(Transform Source, ParticleSystem[] Systems, Group[] Marks);
}
