/*
 * Runs the music process of a puzzle in a headless game and recognises the chosen theme by the
 * tempo of its first music unit. The local function Play triggers a choice and returns that tempo.
 * The number of the theme last played is kept in the player's data, where the next choice finds
 * it.
 */
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Presentation;
using Lumbrel.Tests.Flow;
using Zorlane.Engine.Media;

namespace Lumbrel.Tests.Presentation;

public sealed class MusicThemeTests
{
    /// <summary>One of the three themes lacks a clip, so the other two alternate.</summary>
    [Test]
    public void NoThemeIsPlayedTwiceRunning()
    {
        var game = HeadlessGame.Start(PlayedGame.Load("Plain"), seed: 1);
        var process = game.Test.Read("""{ "LuPuzzleMusicProcess": {} }""").Get<LuPuzzleMusicProcess>()!;
        LuPlayerManager.Data.PuzzleMusicLastPlayed.Value = 0;
        string played = "";
        for (int i = 0; i < 4; i++)
            played += $"{Play()}:{LuPlayerManager.Data.PuzzleMusicLastPlayed.Value} ";
        // With 0 stored, theme 1 with tempo 140 comes first, then theme 0 with tempo 100.
        Assert.That(played, Is.EqualTo("140:1 100:0 140:1 100:0 "));

        // A number above 0 selects the last theme.
        (process.forceNumberedCueToPlay, process.whichCueToPlay) = (true, 5);
        // The field itself is corrected too: 5 becomes 1, and -3 becomes 0 below.
        Assert.That((Play(), process.whichCueToPlay), Is.EqualTo((140f, 1)));
        process.whichCueToPlay = -3;
        Assert.That((Play(), process.whichCueToPlay), Is.EqualTo((100f, 0)));
        Assert.That(game.Failures, Is.Empty);

        float Play()
        {
            process.Init();
            game.Step();
            var units = ZoSoundManager.Instance.MusicGroup!.MusicUnits!;
            Assert.That(units.Count(static unit => unit.audioClip is not null), Is.EqualTo(4));
            return units[0].Tempo;
        }
    }
}
