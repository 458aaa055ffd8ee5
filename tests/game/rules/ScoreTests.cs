/*
 * Checks through the shared gem table that a Chest has a match value of 100.
 */
using Lumbrel.Data;

namespace Lumbrel.Tests.Rules;

public sealed class ScoreTests
{
    [Test]
    public void ConfigurationIsThere() => Assert.That(LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.Chest).MatchValue, Is.EqualTo(100));
}
