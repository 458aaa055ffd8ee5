using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

// Views whose real types are on their way: what the states and the playback ask of them, and no more. Whoever brings one in
// deletes it here.

public sealed class LuScreenTransitionView : ZoSceneView
{
    public void SetToClosed() { }

    public ZoYieldInstruction AnimateOpen() => ZoYield.ContinueImmediately;

    protected override void DoAwake() { }
}

public sealed class LuStartDialogView : ZoSceneView
{
    [FromTemplate] public ZoMusicGroup? MusicGroup;

    protected override void DoAwake() { }
}

public sealed class LuRollupDialog : ZoSceneView
{
    protected override void DoAwake() { }
}
