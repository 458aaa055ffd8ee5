using System.Linq;
using System.Numerics;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the scraps of shipped pieces on the shipped board.</summary>
public sealed class MaterialTests
{
    private ShippedGame _game = null!;
    private LuBoardView _board = null!;

    [OneTimeSetUp]
    public void BeginLevel()
    {
        _game = new ShippedGame();
        _game.BeginLevel("S02");
        _board = ShippedGame.View<LuBoardView>();
    }

    [OneTimeTearDown]
    public void EndGame() => _game.Dispose();

    [Test]
    public void EachPieceThrowsItsMaterial()
    {
        var silent = new List<string>();
        foreach (var prototype in Enum.GetValues<Prototype>())
        {
            var view = Show(prototype);
            var moments = view.Material?.Transform.Children.Select(static moment => moment.Object.Name) ?? [];
            silent.AddRange(moments.Where(moment => Throw(view, moment).Count == 0).Select(moment => $"{prototype} {moment}"));
        }
        Assert.That(silent, Is.Empty, "Game.host lists all materials");
    }

    [Test]
    public void LargePiecesBreakOverAllTheirSquares()
    {
        var view = Show(Prototype.Stone);
        int alone = Throw(view, "End").Count;
        view.Squares = new Vector2(2f, 3f);
        var scraps = Throw(view, "End");
        Assert.That(scraps, Has.Count.EqualTo(6 * alone));
        var middle = scraps.Aggregate(Vector3.Zero, static (sum, scrap) => sum + scrap.Position) / scraps.Count - view.Transform.Position;
        Assert.That((middle - new Vector3(0.5f, -1f, 0f)).Length(), Is.LessThan(0.2f));
    }

    [Test]
    public void LooksWithAColourOfTheirOwnLeaveNoneBehind()
    {
        var view = Show(Prototype.BarrelEmpty);
        var plain = view.MaterialColor;
        view.SetSkins(LuDefinitionTableGems.Instance.MakeGem(Prototype.BarrelRed));
        Assert.That(view.MaterialColor, Is.Not.EqualTo(plain));
        view.SetSkins(LuDefinitionTableGems.Instance.MakeGem(Prototype.BarrelEmpty));
        Assert.That(view.MaterialColor, Is.EqualTo(plain));
    }

    private LuGemPieceView Show(Prototype prototype)
    {
        var group = new LuGemGroup();
        group.AddPiece(LuDefinitionTableGems.Instance.MakeGem(prototype));
        return _board.CreateFakeGemView(group, new ZoPointInt3d(3, 3, 0)).GetViewForPieceIndex(0);
    }

    private List<Particle> Throw(LuGemPieceView view, string moment)
    {
        var systems = _board.Object.GetAll<ParticleSystem>(below: true);
        systems.ForEach(static system => system.Clear());
        view.Throw(moment);
        return [.. systems.SelectMany(static system => system.Particles.ToArray())];
    }
}
