namespace Zorlane.Host;

/// <summary>The routines and delayed calls of components, and the objects to be destroyed after a delay.</summary>
internal sealed class Routines(GameHost host)
{
    // Frame times are sums with rounding errors; without a tolerance a wait could end one frame late.
    private const double Tolerance = 1e-6;

    private readonly List<Work> _works = [];

    private sealed class Work(HostObject owner)
    {
        public readonly HostObject Owner = owner;
        public IEnumerator<Wait>? Routine;
        public Action? Call;
        public double Due;
        public int FirstFrame;
        public bool IsForEndOfFrame;
        public bool IsRunning;
        public bool HasEnded;
    }

    /// <summary>Runs the routine at once up to its first wait.</summary>
    public void Run(Component owner, IEnumerator<Wait> routine)
    {
        if (!owner.ShouldBeOn)
        {
            host.Log.Write(LogKind.Warning, "A disabled component can't run a routine.", owner);
            routine.Dispose();
            return;
        }
        var work = new Work(owner) { Routine = routine };
        owner.HasTasks = true;
        _works.Add(work);
        Continue(work);
    }

    public void CallLater(Component owner, float seconds, Action call)
    {
        if (owner.IsDestroyed)
            return;
        owner.HasTasks = true;
        _works.Add(new Work(owner) { Call = call, Due = host.Clock.Now + seconds });
    }

    public void DestroyLater(HostObject it, float seconds) =>
        _works.Add(new Work(it) { Call = it.DestroyNow, Due = host.Clock.Now + seconds });

    /// <summary>Continues all work that is due, in the middle of the frame or at its end.</summary>
    public void Continue(bool atEndOfFrame)
    {
        int count = _works.Count;
        double now = host.Clock.Now + Tolerance;
        int frame = host.Clock.Frame;
        bool anyEnded = false;
        for (int i = 0; i < count; i++)
        {
            var work = _works[i];
            if (!work.HasEnded && work.IsForEndOfFrame == atEndOfFrame && work.Due <= now && work.FirstFrame <= frame)
                Continue(work);
            anyEnded |= work.HasEnded;
        }
        if (anyEnded)
            _works.RemoveAll(static work => work.HasEnded);
    }

    /// <summary>
    /// Stops the component's routines when it is disabled. <paramref name="withCalls"/> also drops its delayed calls, for when it
    /// is destroyed.
    /// </summary>
    public void End(Component owner, bool withCalls)
    {
        bool anyLeft = false;
        for (int i = 0; i < _works.Count; i++)
        {
            var work = _works[i];
            if (work.Owner != owner || work.HasEnded)
                continue;
            if (work.Routine is null && !withCalls)
            {
                anyLeft = true;
                continue;
            }
            work.HasEnded = true;
            Dispose(work);
        }
        owner.HasTasks = anyLeft;
    }

    private void Continue(Work work)
    {
        work.IsRunning = true;
        try
        {
            if (work.Routine is null)
            {
                work.HasEnded = true;
                if (!work.Owner.IsDestroyed)
                    work.Call!();
            }
            else if (work.Routine.MoveNext())
            {
                var wait = work.Routine.Current;
                work.IsForEndOfFrame = wait.IsForEndOfFrame;
                work.Due = host.Clock.Now + wait.Length;
                work.FirstFrame = wait.IsForEndOfFrame && !host.IsAtEndOfFrame ? host.Clock.Frame : host.Clock.Frame + 1;
            }
            else
            {
                work.HasEnded = true;
            }
        }
        catch (Exception e)
        {
            work.HasEnded = true;
            host.Report(e, work.Owner, work.Routine is null ? "a delayed call" : "a routine");
        }
        work.IsRunning = false;
        if (work.HasEnded)
            Dispose(work);
    }

    /// <summary>Runs the routine's <c>finally</c> blocks. If the routine itself caused its end, they run when it next yields.</summary>
    private void Dispose(Work work)
    {
        if (work.IsRunning || work.Routine is null)
            return;
        try
        {
            work.Routine.Dispose();
        }
        catch (Exception e)
        {
            host.Report(e, work.Owner, "the end of a routine");
        }
    }
}
