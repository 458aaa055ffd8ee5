/*
 * Shows a running count in a label, driven by the kind of loop that the template selects. The base
 * class runs DoValidate before DoAwake, which starts exactly one loop. All three bodies call Count
 * and then wait for the same delay; they differ in how they keep their place between steps. No
 * handle is kept, as StartLoop makes this component the loop's remote control, which ends the loop
 * when the component is destroyed.
 */
using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>Demonstrates the three kinds of loops, each of which counts up every few seconds.</summary>
public sealed class ZoLoopTester : ZoEngineBehaviour
{
    public const float MinDelay = 1;
    public const float MaxDelay = 5;

    private int _counter;
    [FromTemplate] private float _delaySeconds = 1;
    [FromTemplate] private Label _displayText = null!;
    [FromTemplate] private LoopType _loopType = LoopType.Coroutine;

    public enum LoopType { Update, Switch, Coroutine }

    public Label DisplayText
    {
        get
        {
            ZoAssert.AssertIsNotNull(_displayText);
            return _displayText;
        }
    }

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_displayText, context: this);
        ZoAssert.AssertRange(_delaySeconds, MinDelay, MaxDelay);
    }

    protected override void DoAwake()
    {
        _counter = 0;
        switch (_loopType)
        {
            case LoopType.Coroutine:
                StartLoop(CoroutineLoopExample, nameof(CoroutineLoopExample), immediateFirstStep: false, ZoLoopPhase.Update);
                break;
            case LoopType.Switch:
                StartLoop(SwitchLoopExample, nameof(SwitchLoopExample), immediateFirstStep: false, ZoLoopPhase.Update);
                break;
            case LoopType.Update:
                StartLoop(SimpleLoopExample, nameof(SimpleLoopExample), immediateFirstStep: false, ZoLoopPhase.Update);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(_loopType), _loopType, null);
        }
    }

    /// <summary>
    /// Keeps no place of its own: each call counts once and returns the wait that precedes the next
    /// call.
    /// </summary>
    private ZoYieldInstruction SimpleLoopExample()
    {
        Count();
        return ZoYield.WaitForSeconds(_delaySeconds);
    }

    /// <summary>
    /// The place is the state number: 0 counts and moves to 1, and 1 waits and then goes back to 0.
    /// </summary>
    private ZoYieldInstruction SwitchLoopExample(int state)
    {
        switch (state)
        {
            case 0:
                Count();
                return ZoYield.SwitchCase(1);
            case 1:
                return ZoYield.WaitForSeconds(_delaySeconds) + ZoYield.SwitchCase(0);
            default:
                throw new InvalidOperationException("Unexpected state=" + state + "; Context=" + this);
        }
    }

    /// <summary>
    /// The iterator keeps its place itself and resumes after the yield, so the endless loop gives
    /// up control at each wait. Without the yield it would never return.
    /// </summary>
    private IEnumerator<ZoYieldInstruction> CoroutineLoopExample()
    {
        while (true)
        {
            Count();
            yield return ZoYield.WaitForSeconds(_delaySeconds);
        }
    }

    private void Count()
    {
        _counter++;
        // The invariant culture keeps the digits' format independent of the device's language.
        DisplayText.Text = _counter.ToString(CultureInfo.InvariantCulture);
    }
}
