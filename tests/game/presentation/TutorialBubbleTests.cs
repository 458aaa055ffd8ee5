/*
 * Checks how a manager shows tutorial texts with two bubbles that it uses in turn. The tests
 * decode a small configuration, hand it to the manager through Run, and look at which bubble
 * object is active, what it says and where it stands. The transitions are clips of four frames, so
 * six or ten steps let them finish, while one or two steps catch a bubble still on its way. The
 * manager's turn carries over from one Run to the next within a test; the second bubble is the
 * first to appear.
 */
using System.Numerics;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Zorlane.Engine.Config;

namespace Lumbrel.Tests.Presentation;

/// <summary>Tests bubbles of four by two in the middle of a screen of ten by ten.</summary>
public sealed class TutorialBubbleTests : ViewTest
{
    private LuTutorialBubbleManager _manager = null!;
    private LuTutorialBubble _first = null!, _second = null!;

    [SetUp]
    public void MakeBubbles()
    {
        // The result is not kept: the playback screen is built for the effect of its construction,
        // before the bubbles are read.
        _ = new PlaybackScreen(Test, Frame, new TestBoard("R G").Logic);
        // Both bubbles share these members and start inactive, so an active bubble was shown by
        // the manager. The screen rectangle is the parent's.
        string bubble = """
            "active": false, "Rectangle": { "Size": [4, 2] },
            "LuTutorialBubble": {
              "MainText": "./Text", "ContinueButton": "./Continue", "BubbleRect": ".", "ScreenRect": "..",
              "TopOutTransition": "Test/Hop.clip", "ReplaceOutTransition": "Test/Hop.clip", "LeftInTransition": "Test/Hop.clip"
            },
            "children": [ { "name": "Text", "RichLabel": {} }, { "name": "Continue", "Rectangle": {}, "ZoInvisibleButton": {} }, { "name": "Art" } ]
            """;
        var screen = Test.Read($$"""
            {
              "Rectangle": { "Size": [10, 10] }, "LuTutorialBubbleManager": { "_firstBubble": "./First", "_secondBubble": "./Second" },
              "children": [ { "name": "First", {{bubble}} }, { "name": "Second", {{bubble}} } ]
            }
            """);
        _manager = screen.Get<LuTutorialBubbleManager>()!;
        _first = screen.Transform.Children[0].Object.Get<LuTutorialBubble>()!;
        _second = screen.Transform.Children[1].Object.Get<LuTutorialBubble>()!;
    }

    [Test]
    public void BubblesTakeTurns()
    {
        Assert.That(_manager.ContinueButton, Is.Null);
        Run(""" "Text": "One", "ShowContinueButton": true """);
        Assert.That((_first.Object.Active, _second.Object.Active, _second.MainText.Text), Is.EqualTo((false, true, "One")));
        Assert.That(_manager.ContinueButton, Is.SameAs(_second.ContinueButton));
        Assert.That(_second.ContinueButton.Object.Active, Is.True);

        // The transition out named by the new bubble applies to the one that is leaving: the
        // second goes with TopOut while the first comes in with LeftIn.
        Run(""" "Text": "Two", "OutTransition": "Top" """);
        Assert.That((_first.MainText.Text, _first.GetCurrentAnimationName(), _second.GetCurrentAnimationName()), Is.EqualTo(("Two", "LeftIn", "TopOut")));
        Assert.That(_first.ContinueButton.Object.Active, Is.False);
        Step(6);
        Assert.That((_first.Object.Active, _second.Object.Active), Is.EqualTo((true, false)));

        // Without a text there is nothing new to show, so this only sends the current bubble away
        // and both end up inactive.
        Run(""" "OutTransition": "Replace" """);
        Step(6);
        Assert.That((_first.Object.Active, _second.Object.Active), Is.EqualTo((false, false)));
    }

    [Test]
    public void BubbleThatIsCalledBackStays()
    {
        Run(""" "Text": "One" """);
        Run(""" "Text": "Two", "OutTransition": "Top" """);
        // After two of its four frames the second bubble is still leaving when its turn comes
        // again. The end of that earlier transition must not switch it off, which the ten frames
        // that follow would reveal.
        Step(2);
        Run(""" "Text": "Three", "OutTransition": "Top" """);
        Step(10);
        Assert.That((_first.Object.Active, _second.Object.Active, _second.MainText.Text), Is.EqualTo((false, true, "Three")));
    }

    [TestCase(10, "", false)]
    [TestCase(1, "", true, TestName = "An explanation that is still sliding in stays")]
    [TestCase(10, """, "AlignmentTarget": "SpinButton" """, true, TestName = "A lesson waits for the action that it points at")]
    [TestCase(10, """, "ShowContinueButton": true """, true, TestName = "A text with a button waits for it")]
    public void OnlyAnExplanationCanBeHidden(int frames, string fields, bool stays)
    {
        // The extra fields bring their own leading comma, because they are appended to an existing
        // member.
        Run(""" "Text": "One" """ + fields);
        Step(frames);
        // A bubble goes only if it has slid in, points at nothing and has no button; the ten
        // frames then give it time to leave.
        _manager.HideExplanation(atOnce: false);
        Step(10);
        Assert.That(_second.Object.Active, Is.EqualTo(stays));
    }

    // Square (2, 1) of the board is at (-1, 2.5), and the screen ends at 5.
    [TestCase("Center", 0f, 2.5f)]
    [TestCase("MidTop", 0f, 1.5f)]
    [TestCase("MidBottom", 0f, 3.5f)]
    [TestCase("MidBottom", 1f, 4f, TestName = "A bubble stays on the screen")]
    [TestCase("Center", -9f, -4f, TestName = "A bubble stays on the screen, below too")]
    public void BubbleStandsBesideItsSquare(string anchor, float offset, float expected)
    {
        Run(FormattableString.Invariant($$"""
            "Text": "Here", "AlignmentTarget": "BoardSquare", "AlignmentGridSquare": { "X": 2, "Y": 1 }, "AlignmentAnchor": "{{anchor}}", "XOffset": 3, "YOffset": {{offset}}
            """));
        // Only the height follows the square: x stays 0 although the square is at -1 and an
        // XOffset of 3 is given.
        Assert.That(_second.Transform.Position, Is.EqualTo(new Vector3(0, expected, 0)));
    }

    /// <summary>
    /// Takes the members of a JSON object without braces and goes through the real decoding, so
    /// field names are tested too. The bubble is handled before the call returns, and callers check
    /// its text and place without a step.
    /// </summary>
    private void Run(string fields)
    {
        var bubble = new LuConfigTalkBubble();
        bubble.Decode(ZoJsonNode.Parse("{" + fields + "}"), ZoValueSource.AppBundle);
        _manager.RunTalkBubble(bubble, "01_Lesson");
    }
}
