/*
 * Checks small scene components by building each from a JSON scene through the inherited test
 * host, stepping that host frame by frame, and reading back the visible or audible result. The
 * results are material colours, particle velocities, root objects of the active scene, the ambient
 * colour of the screen, played sounds and drawn batches. Durations are written as frame counts at
 * sixteen frames per second, so 160 frames are ten seconds. The host is restarted before each test
 * by the base class, so counts of sounds and objects start afresh.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Tests.Presentation;

/// <summary>Tests the small components that decorate scenes.</summary>
public sealed class SceneryTests : ViewTest
{
    /// <summary>
    /// The expected values are linear in the amount once it is clamped to 0..1: green falls to 1 -
    /// 0.85 * amount and the overlay's alpha rises to 0.75 * amount. For 0.5 that gives 0.575 and
    /// 0.375; 7 counts as 1 and gives 0.15 and 0.75.
    /// </summary>
    [TestCase(0f, 1f, 0f)]
    [TestCase(0.5f, 0.575f, 0.375f)]
    [TestCase(7f, 0.15f, 0.75f)]
    public void ALockedAreaDarkens(float amount, float grey, float shade)
    {
        var area = Test.Read("""
            {
              "LuLockedArea": { "LockedMeshes": ["./House"], "GroundOverlays": ["./Shade"] },
              "children": [ { "name": "House", "Picture": {} }, { "name": "Shade", "Picture": {} } ]
            }
            """).Get<LuLockedArea>()!;
        area.LockedAmount = amount;
        Step();
        Assert.That(area.LockedAmount, Is.InRange(0f, 1f));
        Assert.That(area.LockedMeshes[0]!.Materials[0].Color.G, Is.EqualTo(grey).Within(1e-6f));
        Assert.That(area.GroundOverlays[0]!.Materials[0].Color.A, Is.EqualTo(shade));

        // A new tint becomes visible with the next change of the amount.
        area.LockedMeshesTintColor = new Color(1f, 0f, 0f);
        // The new tint has no green, so an unchanged green value at a non-zero amount shows that
        // the colour was not worked out again.
        Step();
        Assert.That(area.LockedMeshes[0]!.Materials[0].Color.G, Is.EqualTo(grey).Within(1e-6f));
    }

    [Test]
    public void ParticlesTurnToTheirTargetAndKeepTheirSpeed()
    {
        Test.Read("""{ "name": "Goal", "at": [0, 50] }""");
        var sparks = Test.Read("""
            {
              "ParticleSystem": { "Burst": 5, "Life": [9, 9], "Speed": [4, 4], "Angle": [0, 0] },
              "ParticleAttraction": { "attractionTargetName": "Goal", "attractionForce": 0.2, "attractionDelay": 0.5 }
            }
            """).Get<ParticleSystem>()!;
        sparks.Sprites.Add(new Sprite(new Texture(1, 1, new byte[4]), Vector2.One));
        sparks.Play();
        // Seven frames are 0.4375 seconds, just short of the delay of 0.5. The later 40 frames end
        // near 2.9 seconds, well within the life of nine, so the particles are still there to be
        // checked.
        Step(7);
        Assert.That(sparks.Particles[0].Velocity.Y, Is.Zero, "they still fly freely");
        Step(40);
        foreach (var spark in sparks.Particles)
        {
            Assert.That(spark.Velocity.Length(), Is.EqualTo(4f).Within(0.001f));
            Assert.That(spark.Velocity.Y, Is.GreaterThan(3.9f));
        }
    }

    [Test]
    public void FootprintsLastTenSeconds()
    {
        var walker = Test.Read("""{ "footprintSpawner": { "leftFootprint": "Test/Mark.prefab", "leftFootLocation": "./Foot" }, "children": [ { "name": "Foot", "at": [3, 2], "angle": 30 } ] }""")
            .Get<footprintSpawner>()!;
        int before = CountObjects();
        // No right footprint is configured, so this step leaves nothing and the two calls together
        // add one root object.
        walker.rightFootStep();
        walker.leftFootStep();
        Assert.That(CountObjects(), Is.EqualTo(before + 1));
        var print = Test.Host.Scenes.Active.Roots[^1];
        Assert.That(print.Transform.Position, Is.EqualTo(new Vector3(3f, 2f, 0f)));
        Assert.That(print.Transform.Angles.Z, Is.EqualTo(30f).Within(0.001f));
        walker.SpawnFootprint = false;
        walker.leftFootStep();
        // 159 frames are 9.9375 seconds and two more make 10.0625, which brackets the ten seconds.
        // The count of one here also shows that the step taken with spawning switched off left no
        // print.
        Step(159);
        Assert.That(CountObjects(), Is.EqualTo(before + 1));
        Step(2);
        Assert.That(CountObjects(), Is.EqualTo(before));

        int CountObjects() => Test.Host.Scenes.Active.Roots.Count;
    }

    [Test]
    public void AmbientLightFollowsItsColoursOnceTheyHaveLeftWhite()
    {
        Test.Host.Screen.AmbientSky = new Color(0f, 0f, 1f);
        var light = Test.Read("""{ "SetAmbientColor": {} }""").Get<SetAmbientColor>()!;
        Step();
        Assert.That(Test.Host.Screen.AmbientSky, Is.EqualTo(new Color(0f, 0f, 1f)));
        // White comes second on purpose: it is ignored while the component still has its initial
        // colours, but must be written once another colour has been set.
        foreach (var color in (Color[])[new(1f, 0f, 0f), new(1f, 1f, 1f)])
        {
            light.ambientSkyColor = color;
            Step();
            Assert.That(Test.Host.Screen.AmbientSky, Is.EqualTo(color));
        }
    }

    /// <summary>The first clip of a list is never chosen unless it is the only one.</summary>
    [TestCase("LuSequenceAmbience", "oneShotSounds", 3)]
    [TestCase("LuSequenceAmbience", "oneShotSounds", 1)]
    [TestCase("LuVariableAmbience", "_ambiences", 4)]
    [TestCase("LuVariableAmbience", "_ambiences", 1)]
    [TestCase("LuVariableAmbience", "_ambiences", 0)]
    public void SurroundingsSoundNowAndThen(string player, string list, int clips)
    {
        // With no clips the join yields an empty string and the list becomes [], the case in which
        // nothing may be played.
        string sounds = string.Join(", ", Enumerable.Repeat("\"Test/Silence.sound\"", clips));
        string spacing = player == "LuVariableAmbience" ? ", \"_loopSpacing\": 2" : "";
        Test.Read($$"""{ "Voice": {}, "{{player}}": { "{{list}}": [{{sounds}}]{{spacing}} } }""");
        Step(16 * 30);
        Assert.That(Test.Played.Count, clips == 0 ? Is.Zero : Is.InRange(3, 31));
    }

    [Test]
    public void AFadeHidesTheScreenAndLetsItComeBack()
    {
        Test.Read("""{ "Camera": { "IsMain": true } }""");
        Step();
        // The number of batches drawn without a fade is the baseline; the screen counts as covered
        // while more than that are drawn.
        int without = Test.Drawn.Batches.Length;
        var fade = LuCameraFade.Instance!;
        fade.FadeToBlack();
        Step(20);
        Assert.That(Covers(), Is.True, "it stays hidden");
        fade.FadeFromBlack();
        // Eight frames are exactly the half second of holding; the next fourteen leave 0.875
        // seconds for the fade itself.
        Step(8);
        Assert.That(Covers(), Is.True, "it is held for half a second");
        Step(14);
        Assert.That(Covers(), Is.False);

        bool Covers() => Test.Drawn.Batches.Length > without;
    }
}
