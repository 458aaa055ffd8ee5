using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

public sealed class LuErrorDialogView : ZoSceneView
{
    [FromTemplate] public RichLabel DialogTitle { get; private set; } = null!;
    [FromTemplate] public RichLabel DialogBody { get; private set; } = null!;
    [FromTemplate] public ZoButton CloseButton { get; private set; } = null!;

    protected override void DoAwake()
    {
        AssertAreSet(DialogTitle, DialogBody, CloseButton);
        RegisterButton(CloseButton);
    }
}
