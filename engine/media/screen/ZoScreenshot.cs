using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Keeps a picture of the window's contents, to cover the window while the next screen loads.</summary>
public sealed class ZoScreenshot : IDisposable
{
    private readonly Screen _screen = GameHost.Current.Screen;
    private readonly bool _disableAntiAliasing;
    private readonly int _initialAntiAliasing;
    private ZoLoopHandle? _drawToScreenHandle;
    private Material? _cover;
    private bool _isDisposed;

    /// <summary>Takes the picture at the end of the frame, or two frames later if anti-aliasing is switched off for it.</summary>
    public ZoScreenshot(bool disableAntiAliasing)
    {
        Width = _screen.Width;
        Height = _screen.Height;
        _disableAntiAliasing = disableAntiAliasing;
        _initialAntiAliasing = _screen.AntiAliasing;
        if (disableAntiAliasing)
            _screen.AntiAliasing = 0;
        ZoMasterLoopRunner.Instance.StartLoop(Capture, "Screenshot", immediateFirstStep: false, ZoLoopPhase.EndOfFrame);
    }

    public int Width { get; set; }
    public int Height { get; set; }
    public Texture? Texture { get; private set; }
    public bool IsReady => Texture is not null;

    public ZoYieldInstruction WaitForLoad() =>
        ZoYield.WaitForLoop(() => IsReady ? ZoYield.Stop : ZoYield.Continue, "Screenshot Wait For Load");

    /// <summary>Draws the picture over the whole window in every frame.</summary>
    public void StartDrawToScreen() => _drawToScreenHandle ??= ZoMasterLoopRunner.Instance
        .StartLoop(DrawToScreen, "Screenshot Draw", immediateFirstStep: false, ZoLoopPhase.OnGUI)
        .CreateHandle();

    public void StopDrawToScreen()
    {
        if (_disableAntiAliasing)
            _screen.AntiAliasing = _initialAntiAliasing;
        ZoLoopHandle.Release(ref _drawToScreenHandle);
    }

    public void Dispose()
    {
        _isDisposed = true;
        StopDrawToScreen();
        Texture?.Destroy();
        Texture = null;
        _cover = null;
    }

    private IEnumerator<ZoYieldInstruction> Capture()
    {
        if (_disableAntiAliasing)
            yield return ZoYield.WaitForFrames(2);
        if (_isDisposed)
            yield break;
        Texture = _screen.Capture();
        _cover = new Material("Copy") { Texture = Texture };
    }

    private ZoYieldInstruction DrawToScreen()
    {
        if (_cover is null)
            return ZoYield.Stop;
        _screen.DrawOver(_cover);
        return ZoYield.Continue;
    }
}
