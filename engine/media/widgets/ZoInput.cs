/*
 * Keeps a list of this frame's events for the watched keys. A loop started by the constructor runs
 * CaptureKeyInput, which empties the list and polls each watched key. The GetKey methods search
 * that list and can mark an entry as consumed, which only lowers GetKeyEventCount.
 */
using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Reads the keys once per frame, for the states to query.</summary>
public sealed class ZoInput
{
    /// <summary>The back key, which is Escape on a keyboard.</summary>
    public const int AndroidBackButton = (int)Key.Escape;

    public static readonly int[] AllKeys = Array.ConvertAll(Enum.GetValues<Key>(), key => (int)key);
    public static readonly int[] AndroidDefaultKeys = [AndroidBackButton];
    public static readonly int[] IosDefaultKeys = [];
    public static readonly int[] EditorDefaultKeys = AllKeys;

    private static readonly ZoOnePerHost<ZoInput> One = new(() => new ZoInput());

    private readonly Keys _keys = GameHost.Current.Keys;
    private readonly List<ZoKeyEvent> _keyEvents = [];
    private int[] _watchedKeys = [];

    private ZoInput()
    {
        // Has to come before StartLoop, whose immediate first step would otherwise go over an
        // empty array.
        ConfigureDefaultWatchedKeys();
        ZoMasterLoopRunner.Instance.StartLoop(CaptureKeyInput, nameof(CaptureKeyInput), immediateFirstStep: true, ZoLoopPhase.Update);
    }

    public static ZoInput Instance => One.Instance;

    public static void Touch() => _ = Instance;

    public void ConfigureDefaultWatchedKeys() => SetWatchedKeys(AndroidDefaultKeys);

    /// <summary>
    /// Null means that no key is watched. Events already captured stay until the next capture
    /// clears them.
    /// </summary>
    public void SetWatchedKeys(int[]? keys) => _watchedKeys = keys ?? [];

    /// <summary>The number of events in this frame that weren't consumed.</summary>
    public int GetKeyEventCount() => _keyEvents.Count(static e => !e.IsConsumed());

    /// <summary>Also returns true for a consumed event.</summary>
    public bool GetKeyDown(int code, bool consume) => Find(new(code, ZoKeyEvent.KeyEventType.Down), consume);

    /// <inheritdoc cref="GetKeyDown"/>
    public bool GetKeyHeld(int code, bool consume) => Find(new(code, ZoKeyEvent.KeyEventType.Hold), consume);

    /// <inheritdoc cref="GetKeyDown"/>
    public bool GetKeyUp(int code, bool consume) => Find(new(code, ZoKeyEvent.KeyEventType.Up), consume);

    private bool Find(ZoKeyEvent e, bool consume)
    {
        // Finds consumed entries too, because ZoKeyEvent.Equals ignores that mark.
        int index = _keyEvents.IndexOf(e);
        // The event is a struct and Consume returns a copy, so the copy must be written back into
        // the list.
        if (index >= 0 && consume)
            _keyEvents[index] = _keyEvents[index].Consume();
        return index >= 0;
    }

    private ZoYieldInstruction CaptureKeyInput()
    {
        _keyEvents.Clear();
        foreach (int code in _watchedKeys)
        {
            // A key adds at most one event per frame, and Down wins over Hold: in the frame of the
            // press GetKeyDown is true and GetKeyHeld false.
            var key = (Key)code;
            if (_keys.WentDown(key))
                _keyEvents.Add(new(code, ZoKeyEvent.KeyEventType.Down));
            else if (_keys.IsHeld(key))
                _keyEvents.Add(new(code, ZoKeyEvent.KeyEventType.Hold));
            else if (_keys.WentUp(key))
                _keyEvents.Add(new(code, ZoKeyEvent.KeyEventType.Up));
        }
        return ZoYield.Continue;
    }
}
