using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Fades the picture on its object.</summary>
public sealed class ZoAlphaFader : ZoEngineBehaviour
{
    private Color _startingColor;
    private Color _endingColor;
    private float _fadeDuration;
    private bool _destroyWhenFinished;
    private Picture? _spriteRenderer;
    private ZoLoopHandle? _updateLoopHandle;

    /// <summary>Fades from one opacity to another. The returned instruction waits for the end.</summary>
    /// <param name="destroy">Whether to return the object to its pool afterwards, or to destroy it.</param>
    public ZoYieldInstruction Fade(float start, float end, float duration, bool destroy)
    {
        ZoAssert.IsTrue(start is >= 0f and <= 1f, "Invalid starting alpha passed to ZoAlphaFader.Fade().");
        ZoAssert.IsTrue(end is >= 0f and <= 1f, "Invalid ending alpha passed to ZoAlphaFader.Fade().");
        ZoAssert.IsTrue(duration > 0f, "Invalid duration passed to ZoAlphaFader.Fade().");
        if (!_spriteRenderer.IsAlive())
        {
            ZoDebug.LogError("No SpriteRenderer or Image component found by ZoAlphaFader. Aborting fade.", context: this);
            return ZoYield.ContinueImmediately;
        }

        _startingColor = _spriteRenderer.Color with { A = start };
        _endingColor = _spriteRenderer.Color with { A = end };
        _destroyWhenFinished = destroy;
        _fadeDuration = duration;
        if (_updateLoopHandle is { } handle)
            handle.Restart();
        else
            _updateLoopHandle = StartLoop(UpdateFade, "Zo Alpha Fader -> UpdateLoop", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
        return ZoYield.WaitForSeconds(duration);
    }

    protected override void DoAwake()
    {
        _spriteRenderer = Object.Get<Picture>();
        if (_spriteRenderer is null)
            ZoDebug.LogError("No SpriteRenderer or Image component found by ZoAlphaFader.", context: this);
    }

    protected override void OnDestroyed() => ZoLoopHandle.Release(ref _updateLoopHandle);

    private IEnumerator<ZoYieldInstruction?> UpdateFade()
    {
        var lap = Lap.Start();
        Color color;
        do
        {
            color = _startingColor.Blend(_endingColor, _fadeDuration > 0f ? lap.Now / _fadeDuration : 1f);
            if (_spriteRenderer.IsAlive())
                _spriteRenderer.Color = color;
            yield return ZoYield.Continue;
        }
        while (!color.IsNear(_endingColor));
        if (_destroyWhenFinished)
            ZoPrefabPoolManager.Release(Object);
    }
}
