/*
 * Maps each frame phase to its own loop controller and passes starting, stepping, pausing and
 * reporting on to it. Starting a loop creates the phase's controller on demand, while StepLoops
 * and the reports only look it up, so an unused phase stays null and is skipped. The pause flag
 * and yield processor are kept here as well as pushed to the controllers, because a controller
 * created later has to take them over.
 */
namespace Zorlane.Engine.Core;

/// <summary>Owns one loop controller per phase and steps it when its phase is called.</summary>
public class ZoLoopRunner(string? name) : IZoLoopRunner
{
    /// <summary>
    /// The values serve as indexes into _controllers, so the enum must stay numbered from 0 without
    /// gaps.
    /// </summary>
    private static readonly ZoLoopPhase[] Phases = Enum.GetValues<ZoLoopPhase>();

    // One per phase, created when first needed.
    private readonly ZoLoopController?[] _controllers = new ZoLoopController?[Phases.Length];
    private IZoCustomYieldInstructionProcessor? _yieldProcessor;
    private bool _paused;

    /// <summary>The phase that was stepped last.</summary>
    public ZoLoopPhase CurrentPhase { get; set; }

    public bool Paused
    {
        get => _paused;
        set
        {
            _paused = value;
            // Phases without a controller are skipped here and read the stored value in
            // GetOrCreateController.
            foreach (var controller in _controllers)
                controller?.Paused = value;
        }
    }

    public IZoCustomYieldInstructionProcessor? YieldProcessor
    {
        get => _yieldProcessor;
        set
        {
            _yieldProcessor = value;
            foreach (var controller in _controllers)
                controller?.YieldProcessor = value;
        }
    }

    /// <summary>The number of loops in all phases, without the loops of child controllers.</summary>
    public int Count
    {
        get
        {
            int count = 0;
            foreach (var controller in _controllers)
                count += controller?.Count ?? 0;
            return count;
        }
    }

    public virtual void StartController(ZoLoopController controller, ZoLoopPhase phase) => GetOrCreateController(phase).AddChild(controller);

    /// <summary>
    /// The cast to object selects the internal overload; without it this method would call itself
    /// endlessly.
    /// </summary>
    public virtual ZoLoopHandleCreator StartLoop(ZoCoroutine coroutine, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        StartLoop((object)coroutine, loopTag, immediateFirstStep, phase);

    public virtual ZoLoopHandleCreator StartLoop(ZoSwitchLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        StartLoop((object)action, loopTag, immediateFirstStep, phase);

    public virtual ZoLoopHandleCreator StartLoop(ZoUpdateLoop action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase) =>
        StartLoop((object)action, loopTag, immediateFirstStep, phase);

    public void StepLoops(ZoLoopPhase phase)
    {
        // Set before stepping, so that code run by the loops can read the phase it runs in. It
        // keeps this value after the call.
        CurrentPhase = phase;
        GetController(phase)?.StepLoops();
    }

    public virtual void Dispose()
    {
        foreach (var controller in _controllers)
            controller?.Dispose();
    }

    /// <summary>
    /// Hands the same object to each controller in turn and returns it, so a caller that wants
    /// fresh counts must reset it first.
    /// </summary>
    public ZoLoopStats GetLoopStats(ZoLoopStats stats)
    {
        foreach (var controller in _controllers)
            controller?.GetLoopStats(stats);
        return stats;
    }

    public virtual string ToLogString(string tabs, ZoLoopStats.StatsFilter statsFilter, string? nameFilter)
    {
        string text = "";
        foreach (var controller in _controllers)
        {
            if (controller is null)
                continue;
            // Separates controllers by a line break, with none before the first text.
            if (text.Length > 0)
                text += "\n";
            text += controller.ToLogString(tabs, statsFilter, nameFilter);
        }
        return text;
    }

    /// <summary>Adds the total counts, the counts per phase and, if <paramref name="verbose"/>, the lists of loops.</summary>
    public void GetLogStrings(List<string> store, string tabs, bool verbose, ZoLoopStats.StatsFilter statsFilter, string? nameFilter)
    {
        // One object serves the total and then each phase. This works because each result is
        // turned into text before the next Reset clears it.
        var stats = new ZoLoopStats();
        store.Add("Total: " + GetLoopStats(stats).ToString(statsFilter));
        foreach (var phase in Phases)
        {
            if (GetController(phase) is { } controller)
                store.Add(phase + ": " + controller.GetLoopStats(stats.Reset()).ToString(statsFilter));
        }

        if (!verbose)
            return;
        foreach (var controller in _controllers)
        {
            if (controller is not null)
                store.Add(controller.ToLogString(tabs, statsFilter, nameFilter));
        }
    }

    internal ZoLoopHandleCreator StartLoop(object action, string loopTag, bool immediateFirstStep, ZoLoopPhase phase)
    {
        var controller = GetOrCreateController(phase);
        var creator = controller.AddLoop(action, loopTag);
        if (immediateFirstStep)
        {
            // The step below runs the loop's own code, so the id is noted first. Only if it is
            // unchanged afterwards is the next move in this frame skipped, which keeps the loop
            // from advancing twice when its phase is stepped later in the same frame.
            int id = creator.Loop.Id;
            controller.StepLoopInternal(creator.Loop);
            if (creator.Loop.Id == id)
                creator.Loop.Enumerator.SkipNextMoveInCurrentFrame();
        }
        return creator;
    }

    /// <summary>
    /// Returns a reference to the array slot, not a copy, so that the ??= in GetOrCreateController
    /// stores the new controller in the array.
    /// </summary>
    private ref ZoLoopController? GetController(ZoLoopPhase phase)
    {
        // The cast turns negative values into huge ones, so one comparison checks both ends: -1
        // becomes 4294967295 and fails like 5 does with five phases.
        if ((uint)phase >= (uint)_controllers.Length)
            throw new ArgumentOutOfRangeException(nameof(phase), phase, null);
        return ref _controllers[(int)phase];
    }

    /// <summary>
    /// A given name is shared by the controllers of all phases; otherwise each is named after its
    /// phase.
    /// </summary>
    private ZoLoopController GetOrCreateController(ZoLoopPhase phase) => GetController(phase) ??=
        new ZoLoopController(name ?? phase.ToString(), stopOnEmpty: false) { YieldProcessor = YieldProcessor, Paused = Paused };
}
