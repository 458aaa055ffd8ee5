namespace Lumbrel.Content.Tests;

/// <summary>Each test builds a small package of its own.</summary>
public abstract class TrialTest
{
    private protected Trial _trial = null!;

    [SetUp]
    public void BeginTrial() => _trial = new Trial();

    [TearDown]
    public void EndTrial() => _trial.Dispose();
}
