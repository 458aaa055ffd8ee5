/*
 * Holds the loop counts that a runner collects from its controllers and turns the chosen ones into
 * one line of text. One instance can be used repeatedly if Reset is called between collections.
 */
using System.Text;

namespace Zorlane.Engine.Core;

/// <summary>Counts loops by their state.</summary>
public class ZoLoopStats
{
    /// <summary>
    /// Each value is its own bit, so parts can be combined with |. Alive is a separate bit that
    /// prints the sum, not a mask of the others.
    /// </summary>
    [Flags]
    public enum StatsFilter { Nothing = 0, Playing = 2, Paused = 4, Waiting = 8, Limbo = 16, Controllers = 32, Alive = 64 }

    public int Playing { get; set; }
    public int Paused { get; set; }
    public int Waiting { get; set; }

    /// <summary>Stopped loops that a handle still refers to.</summary>
    public int Limbo { get; set; }

    public int Controllers { get; set; }
    public int Alive => Playing + Paused + Waiting + Limbo + Controllers;

    /// <summary>
    /// Returns the same instance, so it can be passed straight into the next collection.
    /// </summary>
    public ZoLoopStats Reset()
    {
        Playing = Paused = Waiting = Limbo = Controllers = 0;
        return this;
    }

    public override string ToString() => ToString(StatsFilter.Playing);

    public string ToString(StatsFilter filters)
    {
        var text = new StringBuilder();
        Append(StatsFilter.Playing, "Playing: ", Playing);
        Append(StatsFilter.Paused, " Paused: ", Paused);
        Append(StatsFilter.Waiting, " Waiting: ", Waiting);
        Append(StatsFilter.Limbo, " Limbo: ", Limbo);
        Append(StatsFilter.Controllers, " Controllers: ", Controllers);
        Append(StatsFilter.Alive, " Alive: ", Alive);
        return text.ToString();

        // Playing | Alive with 2 playing and 1 paused gives "Playing: 2;  Alive: 3".
        void Append(StatsFilter part, string label, int count)
        {
            if (!filters.HasFlag(part))
                return;
            if (text.Length > 0)
                text.Append("; ");
            text.Append(label).Append(count);
        }
    }
}
