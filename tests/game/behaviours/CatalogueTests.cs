/*
 * Checks the tags that pieces get from the catalogue of gems, without a board. Pieces are made by
 * prototype name, either singly or combined from several, and their tags are narrowed to the ones
 * under test before they are compared. The narrowing lets a piece carry further tags without
 * failing a test. An empty list of tags therefore means none of the tested ones, not a piece
 * without tags.
 */
using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Behaviours;

public sealed class CatalogueTests
{
    /// <summary>
    /// The tags that TagsFollowFromBehaviours compares. A tag missing here is ignored there, even
    /// if a case lists a piece that has it.
    /// </summary>
    private static readonly LuTagSet _derived = LuTagSet.Of(
        Tag.CantCover, Tag.DontMoveDown, Tag.Automatch, Tag.Invincible, Tag.MatchAtBottom, Tag.BlockBursts);

    /// <summary>Checks the tags derived from the behaviours of all pieces that a level can use.</summary>
    [TestCase("", "BlueNormal GreenNormal OrangeNormal PurpleNormal RedNormal YellowNormal Wild AnyBasicGem Spawner")]
    [TestCase("", "ABurst HBurst VBurst TutorialVBurst BlueSuperwild GreenSuperwild PurpleSuperwild RedSuperwild YellowSuperwild OrangeSuperwild ColorlessSuperwild")]
    [TestCase("", "Debris MineCart TutorialShaded TutorialHighlighted TutorialPointout")]
    [TestCase("CantCover", "BarrelBlue BarrelGreen BarrelOrange BarrelPurple BarrelRed BarrelYellow BarrelMystery BarrelTreasure BarrelEmpty GoldenFrog")]
    [TestCase("CantCover MatchAtBottom", "Chest")]
    [TestCase("CantCover DontMoveDown", "CrateTreasure CrateEmpty VaultOrdered VaultRandom VaultSemiRandom Wall Chain Ice Lava Vines")]
    [TestCase("CantCover BlockBursts", "Boulder")]
    [TestCase("CantCover DontMoveDown BlockBursts", "Stone")]
    [TestCase("CantCover DontMoveDown BlockBursts Invincible", "Steel IceMaker LavaMaker VineMaker")]
    [TestCase("DontMoveDown BlockBursts", "Lock")]
    [TestCase("DontMoveDown", "Grass Tile FrogMaker")]
    [TestCase("DontMoveDown Invincible", "Chomper ChomperStealth")]
    [TestCase("Invincible", "MissingReel")]
    [TestCase("CantCover Invincible", "MissingSquare")]
    [TestCase("CantCover BlockBursts Invincible", "Maker")]
    [TestCase("Automatch", "Artifact Chalice Charm Crown Diamond Ruby Ring Totem")]
    [TestCase("Automatch CantCover", "Key")]
    public void TagsFollowFromBehaviours(string tags, string prototypes)
    {
        // An empty text has to give an empty set. Without RemoveEmptyEntries, Split would return
        // one empty string, which Enum.Parse refuses with an exception.
        var expected = LuTagSet.Of(Array.ConvertAll(tags.Split(' ', StringSplitOptions.RemoveEmptyEntries), Enum.Parse<Tag>));
        // Collects the failures, so one run names each wrong piece of a case instead of ending at
        // the first.
        Assert.Multiple(() =>
        {
            foreach (string name in prototypes.Split(' '))
            {
                var piece = LuDefinitionTableGems.Instance.MakeGem(Enum.Parse<Prototype>(name));
                Assert.That(piece.GetAllTags().Intersect(_derived), Is.EqualTo(expected), name);
                // The identifier has to equal the prototype's name, so that a piece named in a
                // report can be looked up in the catalogue.
                Assert.That(piece.DebugIdentifier, Is.EqualTo(name));
            }
        });
    }

    [TestCase("HBurst VBurst", "HBurst VBurst", TestName = "Two rockets make a cross")]
    [TestCase("HBurst HBurst", "HBurst VBurst", TestName = "Two alike rockets make a cross, too")]
    [TestCase("ABurst VBurst", "ABurst VBurst", TestName = "Dynamite widens a rocket")]
    [TestCase("ABurst HBurst HBurst", "ABurst HBurst VBurst", TestName = "Three bursts clear rows and columns")]
    [TestCase("ABurst", "", TestName = "A single burst combines with nothing")]
    [TestCase("RedSuperwild ABurst BlueSuperwild", "Superwild SuperwildBlue", TestName = "The last superwild gives its colour")]
    [TestCase("RedSuperwild ABurst HBurst", "Superwild SuperwildRed ABurst HBurst", TestName = "A superwild carries the bursts")]
    public void BurstsCombine(string components, string tags)
    {
        var pieces = components.Split(' ').Select(name => LuDefinitionTableGems.Instance.MakeGem(Enum.Parse<Prototype>(name))).ToList();
        // Narrows the result to powers and the two colours used in the cases; the tags checked at
        // the end are left out on purpose.
        var powers = LuTagSet.Of(Tag.Superwild, Tag.SuperwildRed, Tag.SuperwildBlue, Tag.ABurst, Tag.HBurst, Tag.VBurst);
        var combined = LuDefinitionTableGems.Instance.MakeCombinedGem(pieces).GetAllTags();

        Assert.That(combined.Intersect(powers), Is.EquivalentTo(tags.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Enum.Parse<Tag>)));
        // Holds for a lone burst, too: it gets no power from the list, but the combined piece can
        // still be tapped.
        Assert.That(combined.Contains(Tag.Tappable) && combined.Contains(Tag.CombinedBurst));
    }

    [Test]
    public void MarkersForLessonsHaveNoColourAndNoSay()
    {
        var marker = LuDefinitionTableGems.Instance.MakeGem(Prototype.TutorialShaded);
        // The comparison is exact apart from order, so any further tag, such as a colour, would
        // fail here.
        Assert.That(marker.GetAllTags(), Is.EquivalentTo(new[] { Tag.Tutorial, Tag.Shaded, Tag.Transparent }));
        Assert.That(marker.CanCoverBehavior, Is.Null);
    }
}
