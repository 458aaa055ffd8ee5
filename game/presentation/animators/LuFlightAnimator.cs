using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The base of animators that move their object to a destination with a slider.</summary>
/// <typeparam name="TState">The nested enumeration, numbered from 0.</typeparam>
public abstract class LuFlightAnimator<TState> : LuStateAnimator<TState> where TState : struct, Enum
{
    /// <summary>Created if there is none.</summary>
    [FromTemplate] public ZoSlider? MasterSlider;

    /// <summary>Starts the flight on the path chosen by the animator, and returns its duration in seconds.</summary>
    public float SlideTo(Vector3 destination)
    {
        ChooseWay();
        MasterSlider!.SlideTo(destination.X, destination.Y);
        return MasterSlider.GetRemainingSlideTime();
    }

    /// <summary>Starts the flight. The returned instruction is done when it is over.</summary>
    protected ZoYieldInstruction Fly(Vector3 destination) => ZoYield.WaitForLoop(() => UpdateArc(destination), "Update Arc");

    protected abstract void ChooseWay();

    protected abstract IEnumerator<ZoYieldInstruction?> UpdateArc(Vector3 destination);

    protected override void DoAwake()
    {
        base.DoAwake();
        MasterSlider ??= Object.Get<ZoSlider>() ?? Object.Add<ZoSlider>();
    }
}
