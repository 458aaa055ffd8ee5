using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Keeps another press at the place of the last one from what has just appeared there: a player who presses a button twice must not hit
/// what lies below the panel that it closed. What was pressed takes every press, however quickly they follow.
/// </summary>
/// <param name="findSeen">Returns what the player sees at a place.</param>
/// <param name="hasEffect">Whether the press may change something that the player has to see before the next one.</param>
internal sealed class LastPress(Vector2 place, Func<Vector2, Component?> findSeen, bool hasEffect)
{
    /// <summary>In seconds. Nobody sees something new and decides to press it within this time.</summary>
    private const double TimeToNotice = 0.4;

    /// <summary>In seconds. A second press that comes this soon was begun before the player saw what the first one did.</summary>
    private const double LongestDoublePress = 1;

    /// <summary>In seconds. Presses that follow each other faster than this are hammering: nobody decides on each one.</summary>
    private const double LongestBeat = 0.6;

    private readonly Component? _pressed = findSeen(place);
    private Component? _there = findSeen(place);

    // The seconds for which what is there still counts as new, and another press as part of a double one.
    private double _newFor;
    private double _doubleFor = hasEffect ? LongestDoublePress : 0;

    /// <summary>To be called once per frame.</summary>
    public void Advance(double seconds)
    {
        _newFor -= seconds;
        _doubleFor -= seconds;
        Look();
    }

    /// <summary>Returns true if the player can't have meant what a press at this place would hit. Then nothing may receive it.</summary>
    public bool Blocks(Vector2 next, float radius)
    {
        Look(); // the last event of this frame may have changed what is there
        var seen = findSeen(next);
        bool isGone = _there != _pressed && seen != _pressed, isTooSoon = _newFor > 0 || _doubleFor > 0;
        if (!isGone || !isTooSoon || Vector2.Distance(next, place) >= radius)
            return false;

        // What can't be taken back is safe as long as the player goes on hammering, even if it hasn't appeared yet.
        if (_doubleFor > 0 && seen is null or Widget { IsFinal: true })
            _doubleFor = Math.Max(_doubleFor, LongestBeat);
        return true;
    }

    private void Look()
    {
        var last = _there;
        _there = findSeen(place);
        if (_there != last || _there is Widget { CanReact: false })
            _newFor = TimeToNotice;
    }
}
