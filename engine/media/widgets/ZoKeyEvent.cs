/*
 * Immutable value that pairs a key with what happened to it. Consume returns a marked copy, so a
 * holder such as ZoInput must store the result.
 */
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>An event of a key. Comparisons ignore whether it was consumed.</summary>
public readonly struct ZoKeyEvent(int keyCode, ZoKeyEvent.KeyEventType type) : IEquatable<ZoKeyEvent>
{
    private readonly bool _consumed;

    private ZoKeyEvent(ZoKeyEvent other, bool consumed) : this(other.KeyCode, other.Type) => _consumed = consumed;

    public enum KeyEventType { Down, Hold, Up }

    public int KeyCode { get; } = keyCode;
    public KeyEventType Type { get; } = type;

    public static bool operator ==(ZoKeyEvent left, ZoKeyEvent right) => left.Equals(right);

    public static bool operator !=(ZoKeyEvent left, ZoKeyEvent right) => !left.Equals(right);

    public ZoKeyEvent Consume() => new(this, consumed: true);

    public bool IsConsumed() => _consumed;

    /// <summary>
    /// Lets ZoInput look up an event with a freshly made, unconsumed value.
    /// </summary>
    public bool Equals(ZoKeyEvent other) => KeyCode == other.KeyCode && Type == other.Type;

    public override bool Equals(object? obj) => obj is ZoKeyEvent other && Equals(other);

    /// <summary>
    /// Uses just the fields that Equals compares, so equal events share a hash: code 27 with Hold
    /// gives 10719 ^ 1 = 10718.
    /// </summary>
    public override int GetHashCode() => (int)Type ^ (KeyCode * 397);

    public override string ToString() => "KeyCode=" + (Key)KeyCode + "; Type=" + Type + "; Consumed=" + _consumed;
}
