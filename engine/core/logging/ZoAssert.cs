/*
 * Checks conditions and reports the failed ones as text to one optional listener. Each check tests
 * its condition first and builds a message only on failure. The message then goes through
 * AssertFailed, directly or by way of FailWithDefault, and FormatReport turns it and up to three
 * arguments into the final text. Control returns to the caller whether or not the check passed.
 * The only shared state is the listener and the number wrapper.
 */
using System.Collections;
using System.Globalization;
using Zorlane.Host;

namespace Zorlane.Engine.Core;

/// <summary>
/// States what the code expects. A failed check never throws, stops or logs, so the code after it must cope or throw itself. A
/// check that passes costs only its condition. Names with and without "Assert" mean the same.
/// </summary>
public static class ZoAssert
{
    /// <summary>Called for every failed check. Tests listen here; the game doesn't.</summary>
    public static Action<string>? FailureHeard { get; set; }

    /// <summary>
    /// Wrap overwrites this one object, and its text is read only when a failed check is formatted.
    /// Wrapping 1 and then 2 for the same check would therefore print 2 twice.
    /// </summary>
    private static DoubleWrapper NumberWrapper { get; } = new();

    /// <summary>
    /// Passes a number to a check without allocating an object. There is one shared wrapper, so use only one number per check.
    /// </summary>
    public static DoubleWrapper Wrap(double number) => NumberWrapper.Set(number);

    /// <summary>
    /// The message and its arguments are passed as plain objects and formatted only after a
    /// failure. Pass the values separately instead of an interpolated string, which would be built
    /// even when the check passes.
    /// </summary>
    public static void AssertIsTrue(bool condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (!condition)
            AssertFailed(message ?? "Expected value to be true.", a0, a1, a2, context);
    }

    public static void IsTrue(bool condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsTrue(condition, message, a0, a1, a2, context);

    /// <summary>
    /// Despite the name, nothing here tests for the editor: the condition is checked wherever the
    /// call runs.
    /// </summary>
    public static void IsTrueEditorOnly(bool condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsTrue(condition, message, a0, a1, a2, context);

    public static void AssertIsFalse(bool condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (condition)
            AssertFailed(message ?? "Expected value to be false.", a0, a1, a2, context);
    }

    public static void IsFalse(bool condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsFalse(condition, message, a0, a1, a2, context);

    /// <summary>Destroyed objects count as null.</summary>
    public static void AssertIsNotNull(object? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (condition.EqualsNull())
            AssertFailed(message ?? "Expected object to not be null.", a0, a1, a2, context);
    }

    public static void IsNotNull(object? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsNotNull(condition, message, a0, a1, a2, context);

    public static void AssertIsNull(object? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // A destroyed host object passes this check, because EqualsNull treats it as null.
        if (!condition.EqualsNull())
            AssertFailed(message ?? "Expected null object.", a0, a1, a2, context);
    }

    public static void IsNull(object? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsNull(condition, message, a0, a1, a2, context);

    /// <summary>Whether the object is of exactly this class.</summary>
    public static void AssertType(object? condition, Type type, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // A derived class fails here: an object of class B : A passes for typeof(B) but not for
        // typeof(A). Use AssertIsInstanceOfType to accept both. Null is tested first because
        // GetType can't be called on it.
        if (condition is null || condition.GetType() != type)
            AssertFailed(message ?? $"Expected type={ToText(type)}. Found={ToText(condition)}.", a0, a1, a2, context);
    }

    public static void IsType(object? condition, Type type, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertType(condition, type, message, a0, a1, a2, context);

    public static void AssertIsInstanceOfType(object? condition, Type? type, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // IsInstanceOfType returns false for null, so a null object fails, as does a null type.
        // Derived classes and implementations of an interface pass.
        if (type is null || !type.IsInstanceOfType(condition))
            AssertFailed(message ?? $"Expected type={ToText(type)} to be an instance of type={ToText(condition)}.", a0, a1, a2, context);
    }

    public static void IsInstanceOfType(object? condition, Type? type, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsInstanceOfType(condition, type, message, a0, a1, a2, context);

    public static void AssertIsAssignableTo(Type? type, Type? baseType, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // A type is assignable to itself, so equal types pass although the default message speaks
        // of a subclass. A null on either side fails.
        if (type is null || !type.IsAssignableTo(baseType))
            AssertFailed(message ?? $"Expected type {ToText(type)} to be a subclass of {ToText(baseType)}.", a0, a1, a2, context);
    }

    public static void IsAssignableTo(Type? type, Type? baseType, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsAssignableTo(type, baseType, message, a0, a1, a2, context);

    /// <summary>
    /// Text made only of spaces passes, because only null and zero length are refused.
    /// </summary>
    public static void AssertIsNotNullOrEmpty(string? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (string.IsNullOrEmpty(condition))
            AssertFailed(CreateNotNullOrEmptyMessage(condition, message), a0, a1, a2, context);
    }

    public static void IsNotNullOrEmpty(string? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsNotNullOrEmpty(condition, message, a0, a1, a2, context);

    public static void AssertIsNotNullOrEmpty(ICollection? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // The pattern covers null and a zero Count in one test, so Count is never read on a null
        // collection.
        if (condition is null or { Count: 0 })
            AssertFailed(CreateNotNullOrEmptyMessage(condition, message), a0, a1, a2);
    }

    public static void IsNotNullOrEmpty(ICollection? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertIsNotNullOrEmpty(condition, message, a0, a1, a2, context);

    public static void IsNotEmpty(Array? condition, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (condition is null or { Length: 0 })
            AssertFailed(CreateNotNullOrEmptyMessage(condition, message), a0, a1, a2);
    }

    public static void AssertStartsWith(string? text, string? prefix, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // The comparison is ordinal, so case matters and the culture has no influence. A null on
        // either side fails, while an empty prefix matches every text that isn't null.
        if (text is null || prefix is null || !text.StartsWith(prefix, StringComparison.Ordinal))
            FailWithDefault(message, a0, a1, a2, context, "Expected string \"{0}\" to start with \"{1}\"", text, prefix);
    }

    public static void StartsWith(string? text, string? prefix, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertStartsWith(text, prefix, message, a0, a1, a2, context);

    public static void AssertEndsWith(string? text, string? suffix, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // The rules are those of AssertStartsWith: ordinal comparison, failure on null, and an
        // empty suffix matches every text.
        if (text is null || suffix is null || !text.EndsWith(suffix, StringComparison.Ordinal))
            FailWithDefault(message, a0, a1, a2, context, "Expected string \"{0}\" to end with \"{1}\"", text, suffix);
    }

    public static void EndsWith(string? text, string? suffix, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        AssertEndsWith(text, suffix, message, a0, a1, a2, context);

    public static void AssertRange(float value, float min, float max, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // The test is a negated "inside" and not "below or above", because comparisons with NaN
        // are false. Written this way, a NaN value or bound fails; with the form of the int
        // overload it would pass. Both ends belong to the range.
        if (!(min <= value && value <= max))
            FailWithDefault(message, a0, a1, a2, context: null, "Expected float \"{0}\" to be in range [{1}, {2}].", value, min, max);
    }

    public static void AssertRange(int value, int min, int max, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // Both ends belong to the range: with min 3 and max 5, the values 3 and 5 pass while 2 and
        // 6 fail. If min is greater than max, every value fails.
        if (value < min || max < value)
            FailWithDefault(message, a0, a1, a2, context: null, "Expected int \"{0}\" to be in range [{1}, {2}].", value, min, max);
    }

    public static void AssertPositive(float value, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (value <= 0)
            FailWithDefault(message, a0, a1, a2, context: null, "Expected float \"{0}\" to be >0.", value);
    }

    public static void AssertPositive(int value, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // Zero counts as a failure, so 1 is the smallest int that passes.
        if (value <= 0)
            FailWithDefault(message, a0, a1, a2, context: null, "Expected int \"{0}\" to be >0.", value);
    }

    public static void AssertEquals(int value, int expected, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        if (value != expected)
            FailWithDefault(message, a0, a1, a2, context: null, "Expected \"{0}\" == {1}.", value, expected);
    }

    public static void AssertApproximatelyEquals(float value, float expected, object? message = null, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null)
    {
        // IsNear decides how large a difference is tolerated. Use the int AssertEquals where the
        // match must be exact.
        if (!value.IsNear(expected))
            FailWithDefault(message, a0, a1, a2, context: null, "Expected \"{0}\" == {1} (Approximately).", value, expected);
    }

    /// <summary>
    /// The caller's message wins. Otherwise the text tells null from empty, on the assumption that
    /// the check has already failed: anything that isn't null is reported as empty.
    /// </summary>
    public static object CreateNotNullOrEmptyMessage(object? condition, object? message) =>
        message ?? (condition is null ? "Expected value to not be null." : "Expected value to not be empty.");

    /// <summary>
    /// Failed checks end here. Without a listener, the null-conditional call skips its argument
    /// too, so FormatReport doesn't run and no text is built.
    /// </summary>
    public static void AssertFailed(object? format, object? a0 = null, object? a1 = null, object? a2 = null, HostObject? context = null) =>
        FailureHeard?.Invoke(FormatReport(format, a0, a1, a2, context));

    /// <summary>
    /// Keeps each message with its own arguments. The default format takes d0 to d2, the values
    /// under test; a caller's message takes a0 to a2. The two sets are never mixed, so a custom
    /// message shows the tested value only if the caller passes it as an argument.
    /// </summary>
    private static void FailWithDefault(
        object? message, object? a0, object? a1, object? a2, HostObject? context, string defaultFormat, object? d0, object? d1 = null, object? d2 = null)
    {
        if (message is null)
            AssertFailed(defaultFormat, d0, d1, d2, context);
        else
            AssertFailed(message, a0, a1, a2, context);
    }

    private static string FormatReport(object? format, object? a0, object? a1, object? a2, HostObject? context)
    {
        // A null format with no arguments gives an empty report. If there is an argument, the
        // format is written as "null" and the arguments follow it.
        string report = format is null && a0 is null && a1 is null && a2 is null ? "" : ZoDebug.ParamToString(format);
        // The literal "{0}" decides between two layouts. "Bad key={0}" with 7 gives "Assertion
        // Failed: Bad key=7", while "Bad key" with 7 gives "Bad key, 7" without the heading. A
        // message that uses only "{1}" or "{0:N2}" takes the second layout, and its braces stay as
        // text.
        if (report.Contains("{0}", StringComparison.Ordinal))
        {
            report = "Assertion Failed: " + report.FormatSafe(a0, a1, a2);
        }
        else
        {
            // Counts up to the last argument that isn't null, so gaps are shown and trailing nulls
            // are dropped. With a0 null, a1 5 and a2 null the count is 2, and ", null, 5" is
            // appended.
            int count = a2 is not null ? 3 : a1 is not null ? 2 : a0 is not null ? 1 : 0;
            foreach (object? argument in new[] { a0, a1, a2 }.AsSpan(0, count))
                report += ", " + ZoDebug.ParamToString(argument);
        }
        // A destroyed context counts as null and adds nothing.
        return context.EqualsNull() ? report : report + " Context=" + ZoDebug.ParamToString(context);
    }

    /// <summary>
    /// The static type of the argument selects the overload. A value declared as object comes here
    /// and is shown by its own ToString; one declared as Type goes to the overload below.
    /// </summary>
    private static string ToText(object? obj) => obj?.ToString() ?? "[Error: null condition param]";

    /// <summary>
    /// FullName is null for some types, such as generic type parameters, so the short name stands
    /// in.
    /// </summary>
    private static string ToText(Type? type) => type is null ? "[Error: Null type param]" : type.FullName ?? type.Name;

    /// <summary>
    /// Being a class, it can be passed as an object argument without the boxing that a bare double
    /// needs.
    /// </summary>
    public sealed class DoubleWrapper
    {
        private double _value;

        public DoubleWrapper Set(double number)
        {
            _value = number;
            return this;
        }

        /// <summary>
        /// The class isn't IFormattable, so string.Format calls this method even though FormatSafe
        /// passes the current culture. The decimal separator is therefore a point everywhere.
        /// </summary>
        public override string ToString() => _value.ToString(CultureInfo.InvariantCulture);
    }
}
