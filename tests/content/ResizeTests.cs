using System.Numerics;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Resizes the window while gems are flying. The board must stay complete, and nothing may fail.</summary>
public sealed class ResizeTests : ShippedGameTest
{
    private static readonly (int Width, int Height)[] _sizes = [(540, 960), (300, 300), (3440, 1440), (0, 0), (3840, 2160), (400, 1600), (1, 1), (1080, 1920)];

    [Test]
    public void BoardAndCardsAreWholeInEveryWindow()
    {
        _game.BeginLevel("S12");
        var board = ShippedGame.View<LuBoardView>();
        var choices = new ZoRandomGenerator(1);
        foreach (var (width, height) in _sizes)
        {
            _game.BeginMove(choices);
            _game.Test.Resize(width, height);
            _game.Step(3);
            if (width > 1)
            {
                foreach (var button in board.Buttons)
                {
                    var at = _game.Test.Host.Screen.Find(button.Object.Transform);
                    Assert.That(Vector2.Clamp(at, Vector2.Zero, new Vector2(width, height)), Is.EqualTo(at), $"{button.Object.Name} in {width}x{height}");
                }
                foreach (var item in _game.Test.Drawn.Items)
                {
                    if (item.Source is not ParticleSystem && item.Source.Object.Path.StartsWith("Hud/", StringComparison.Ordinal) && (item.Pixels.X < 0 || item.Pixels.Y < 0 || item.Pixels.X + item.Pixels.Width > width || item.Pixels.Y + item.Pixels.Height > height))
                        Assert.Fail($"{item.Source.Object.Path} leaves the window of {width}x{height}: {item.Pixels}");
                }
            }
            _game.Test.Resize(1080, 1920);
            Assert.That(_game.Test.StepUntil(() => _game.State == LuStateWaitingForAction.Name, atMost: 20), Is.True, $"the move goes on after {width}x{height}");
        }
    }
}
