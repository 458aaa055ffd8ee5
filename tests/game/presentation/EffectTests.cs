/*
 * Plays tendril, rocket and laser effects step by step and compares their places with figures
 * worked out from speed and time. Each test takes a prefab or reads a small scene, lets steps pass
 * and then looks at positions, line ends or animation names. The tendril and the rocket are
 * started by a call, while the laser grows without one.
 */
using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Host;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Presentation;

public sealed class EffectTests : ViewTest
{
    [Test]
    public void TendrilFliesHoldsOnAndGoesHome()
    {
        var tendril = Take("Tendril.prefab").Get<LuSuperwildTendrilAnimator>()!;
        tendril.Transform.Position = new Vector3(1, 1, 0);
        var line = tendril.Object.Get<Line>()!;
        tendril.SetColor(LuTagSet.Of(Tag.SuperwildRed, Tag.SuperwildYellow));
        Assert.That(line.Material!.Shader, Is.EqualTo("Add"), "the last colour counts");

        tendril.Animate(new Vector3(1, 1, 0), new Vector3(1, 6, 0));
        Step(5);
        // The way is 5 squares long and 2.5 of them are covered by now. The end stands at 1 + 2.5
        // = 3.5, and the line, whose object is at height 1, ends at 3.5 − 1 = 2.5.
        Assert.That((tendril.TendrilEnd.Transform.Position.Y, line.End.Y), Is.EqualTo((3.5f, 2.5f)), "ten squares a second, and the line counts from its object");
        Assert.That(tendril.GetCurrentAnimationName(), Is.EqualTo("Travelling"));
        Step(5);
        Assert.That((tendril.TendrilEnd.Transform.Position.Y, tendril.GetCurrentAnimationName()), Is.EqualTo((6f, "Attached")));
        tendril.FinishAnimating();
        Step(6);
        Assert.That((tendril.Object.ActiveInTree, tendril.IsDestroyed), Is.EqualTo((false, false)));
    }

    [Test]
    public void TendrilWithoutAWayIsThereAtOnce()
    {
        var tendril = Take("Tendril.prefab").Get<LuSuperwildTendrilAnimator>()!;
        // Start and goal coincide, so the travel has no length, and a single step must be enough
        // to attach.
        tendril.Animate(Vector3.One, Vector3.One);
        Step();
        Assert.That(tendril.GetCurrentAnimationName(), Is.EqualTo("Attached"));
    }

    [Test]
    public void SwirlyRocketFindsItsWay()
    {
        var rocket = Test.Read("""
            { "name": "Field", "children": [
              { "name": "Area", "Rectangle": { "Size": [10, 10] } }, { "name": "From", "at": [-4, -4] }, { "name": "To", "at": [3, 4] },
              { "LuSwirlyRocketWireframe": {
                "Velocity": 5, "Source": "/Field/From", "Destination": "/Field/To", "ScreenBounceRect": "/Field/Area", "MaxTurnRate": 180,
                "DecisionPeriod": 0.25, "InitialRandomness": 1, "RandomnessDecay": 0.5
              } }
            ] }
            """).GetBelow<LuSwirlyRocketWireframe>()!;
        rocket.Fire();
        float farthest = 0f;
        // The condition also records the distance from the origin at each check, so a rocket that
        // arrives after a huge detour still fails the bound of 10.
        bool hasArrived = Test.StepUntil(() => { farthest = MathF.Max(farthest, rocket.Transform.Position.Length()); return IsThere(); }, atMost: 30);
        Assert.That((hasArrived, farthest < 10f), Is.EqualTo((true, true)));
        Step();
        var end = rocket.Transform.Position;
        Step(3);
        Assert.That(rocket.Transform.Position, Is.EqualTo(end));

        bool IsThere() => Vector3.Distance(rocket.Transform.Position, new Vector3(3, 4, 0)) <= 0.1001f;
    }

    [Test]
    public void LaserGrowsAndThenFollows()
    {
        var line = Test.Read("""
            { "name": "Field", "children": [
              { "name": "From" }, { "name": "To", "at": [0, 3] },
              { "Line": {}, "LUSnakeLaser": { "origin": "/Field/From", "destination": "/Field/To", "scale": 0.2 } }
            ] }
            """).GetBelow<Line>()!;
        Step(60);
        // The end is halfway along the 3 squares, at 1.5, while the width has already reached the
        // full scale of 0.2.
        Assert.That((line.End.Y, line.EndWidth), Is.EqualTo((1.5f, 0.2f)).Using<float>((a, b) => MathF.Abs(a - b) < 0.03f));
        Step(60);
        // Once grown, the laser must take over a moved destination within one step instead of
        // growing towards it again.
        line.Object.Get<LUSnakeLaser>()!.destination.Position = new Vector3(3, 0, 0);
        Step();
        Assert.That((line.Start, line.End), Is.EqualTo((Vector3.Zero, new Vector3(3, 0, 0))));
    }
}
