using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The base of animators that fly their object somewhere with a slider.</summary>
/// <typeparam name="TState">The nested enumeration, numbered from 0.</typeparam>
public abstract class LuFlightAnimator<TState> : LuStateAnimator<TState> where TState : struct, Enum
{
    /// <summary>Made when there is none.</summary>
    [FromTemplate] public ZoSlider? MasterSlider;

    protected Vector3 Destination { get; private set; }

    /// <summary>Sets off on the way that the animator chooses, and answers the seconds that it takes.</summary>
    public float SlideTo(Vector3 destination)
    {
        ChooseWay();
        MasterSlider!.SlideTo(destination.X, destination.Y);
        return MasterSlider.GetRemainingSlideTime();
    }

    /// <summary>The answer is done when the flight is over.</summary>
    protected ZoYieldInstruction Fly(Vector3 destination)
    {
        Destination = destination;
        return ZoYield.WaitForLoop(UpdateArc, "Update Arc");
    }

    protected abstract void ChooseWay();

    protected abstract IEnumerator<ZoYieldInstruction?> UpdateArc();

    protected override void DoAwake()
    {
        base.DoAwake();
        MasterSlider ??= Object.Get<ZoSlider>() ?? Object.Add<ZoSlider>();
    }
}
