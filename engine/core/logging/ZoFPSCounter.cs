using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Shows the frame rate over the last moments.</summary>
public sealed class ZoFPSCounter : ZoEngineBehaviour
{
    private const float MaxFPSValue = 120;
    private const float SecondsInHour = 3600;

    private Lap _lap;
    private float[] _frameData = [];
    private int _nextFrameIndex = -1;
    private int _lastFrameIndex = -1;
    private float _bufferDepthSave = 1;

    /// <summary>Length of the window in seconds, at least 1/120.</summary>
    [FromTemplate] public float BufferDepth { get; set; } = 1;

    [FromTemplate] public RichLabel CountLabel { get; set; } = null!;

    protected override void DoValidate() => ZoAssert.AssertIsNotNull(CountLabel, "Null count label on Zo FPS counter.", context: this);

    protected override void DoAwake()
    {
        ClearSamples();
        StartLoop(ShowRate, "Update Position And Size", immediateFirstStep: false, ZoLoopPhase.Update);
    }

    private void ClearSamples()
    {
        _lap = Lap.Start();
        _bufferDepthSave = BufferDepth;
        _frameData = new float[Math.Max(1, (int)(BufferDepth * MaxFPSValue))];
        _nextFrameIndex = -1;
        _lastFrameIndex = -1;
    }

    private ZoYieldInstruction ShowRate()
    {
        // Times within the last hour stay exact in a float.
        if (BufferDepth != _bufferDepthSave || _lap.Now > SecondsInHour)
            ClearSamples();

        float now = _lap.Now;
        AddSample(now);
        float elapsed = now - _frameData[_lastFrameIndex];
        int count = _nextFrameIndex - _lastFrameIndex;
        if (count <= 0)
            count += _frameData.Length;
        float rate = elapsed > 0 ? (count - 1) / elapsed : 0;
        CountLabel.Text = rate.ToString("n2", CultureInfo.CurrentCulture);
        return ZoYield.Continue;
    }

    private void AddSample(float now)
    {
        int capacity = _frameData.Length;
        if (_lastFrameIndex < 0)
        {
            _frameData[0] = now;
            _nextFrameIndex = 1 % capacity;
            _lastFrameIndex = 0;
            return;
        }

        while (_frameData[_lastFrameIndex] < now - BufferDepth && (_lastFrameIndex + 1) % capacity != _nextFrameIndex)
            _lastFrameIndex = (_lastFrameIndex + 1) % capacity;

        // Above 120 frames per second the window doesn't fit into the buffer. The oldest sample is dropped, so that the rate
        // stays right.
        if (_nextFrameIndex == _lastFrameIndex)
            _lastFrameIndex = (_lastFrameIndex + 1) % capacity;
        _frameData[_nextFrameIndex] = now;
        _nextFrameIndex = (_nextFrameIndex + 1) % capacity;
    }
}
