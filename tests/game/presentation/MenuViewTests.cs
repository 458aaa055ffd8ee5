/*
 * Builds small views from JSON text and compares what they show with what was stored or switched.
 * The tests call the methods of a view directly and then look at its label, its curtain picture,
 * its camera or the stored preference. The order of calls within a test matters, since later
 * expectations build on the state that earlier calls left.
 */
using System.Linq;
using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Tests.Presentation;

public sealed class MenuViewTests : ViewTest
{
    [Test]
    public void TheFinishModeIsKeptInThePreferences()
    {
        var view = Test.Read("""{ "LuPuzzleCheatView": { "DebugFinishModeLabel": "./Mode" }, "children": [ { "name": "Mode", "Label": {} } ] }""").Get<LuPuzzleCheatView>()!;
        // 7 lies outside the cycle of 0, 1 and 2, so it must read as Default. The first toggle
        // then leads to 1, as it would from Default.
        Test.Host.Preferences.Set(LuPuzzleCheatView.FinishModePrefsKey, 7);
        Assert.That(view.GetPuzzleFinishMode(), Is.EqualTo(LuPuzzleCheatView.FinishMode.Default));
        string shown = "";
        for (int i = 0; i < 3; i++)
        {
            view.TogglePuzzleFinishMode();
            shown += $"{view.DebugFinishModeLabel!.Text} {Test.Host.Preferences.Get(LuPuzzleCheatView.FinishModePrefsKey, -1)}, ";
        }
        Assert.That(shown, Is.EqualTo("Finish: Repeat 1, Finish: Next 2, Finish: Default 0, "));
    }

    [Test]
    public void TheCurtainClosesAndOpens()
    {
        var view = Test.Read("""
            {
              "LuScreenTransitionView": { "CurtainAnimator": "./Curtain", "SplashAnimator": "./Splash" },
              "children": [
                { "name": "Curtain", "Picture": {}, "LuInOutAnimator": { "Mode": "InReversedForOut", "InAnimation": "Test/Fade.clip" } },
                { "name": "Splash", "Picture": {}, "LuInOutAnimator": { "Mode": "InReversedForOut", "InAnimation": "Test/Fade.clip" } }
              ]
            }
            """).Get<LuScreenTransitionView>()!;
        var curtain = view.CurtainAnimator.Object.Get<Picture>()!;
        view.SetToClosed();
        float closed = curtain.Alpha;
        view.SetToOpen();
        float open = curtain.Alpha;
        // If both ends looked the same, the comparisons below would also hold for an animation
        // that does nothing.
        Assert.That(closed, Is.Not.EqualTo(open));
        Await(view.AnimateClosed());
        Assert.That(curtain.Alpha, Is.EqualTo(closed));
        Await(view.AnimateOpen());
        Assert.That(curtain.Alpha, Is.EqualTo(open));
    }

    [Test]
    public void TheCoversCameraTakesItsBackgroundWithIt()
    {
        var cover = Test.Read("""{ "Camera": { "Enabled": false }, "LuScreenTransitionCamera": { "camera": ".", "background": "./Back" }, "children": [ { "name": "Back" } ] }""");
        var (camera, back) = (cover.Get<Camera>()!, cover.Transform.Children.Single().Object);
        // The JSON switches the camera off, so the component beside it must have switched it on
        // while it was read.
        Assert.That(camera.Enabled, Is.True, "it is on at once");
        LuScreenTransitionCamera.SetCameraEnabled(false);
        // Switching off a second time must change nothing.
        LuScreenTransitionCamera.SetCameraEnabled(false);
        Assert.That((camera.Enabled, back.Active), Is.EqualTo((false, false)));
        LuScreenTransitionCamera.SetCameraEnabled(true);
        // Switching on brings back the camera alone, and the background stays inactive.
        Assert.That((camera.Enabled, back.Active), Is.EqualTo((true, false)));
        cover.Destroy();
        // The method is static, so it can be called when the camera is gone. It must not throw
        // then.
        LuScreenTransitionCamera.SetCameraEnabled(false);
    }
}
