namespace Lumbrel.Content.Tests;

/// <summary>Each test plays a shipped game of its own, which must not log errors.</summary>
public abstract class ShippedGameTest
{
    private protected ShippedGame _game = null!;

    /// <summary>A part of the error that a test causes on purpose.</summary>
    private protected string? ExpectedError { get; set; }

    [SetUp]
    public void StartGame() => (_game, ExpectedError) = (new ShippedGame(), null);

    [TearDown]
    public void NothingWentWrong()
    {
        string[] errors = [.. _game.Errors];
        _game.Dispose();
        Assert.That(errors, ExpectedError is null ? Is.Empty : Has.Some.Contains(ExpectedError));
    }
}
