using System.Linq;

namespace Zorlane.Engine.Core;

public class ZoStringListUtils
{
    public static string StringListToString(IEnumerable<string?> strings, string delim) => string.Join(delim, strings);

    /// <summary>Whether both lists contain the same texts in the same order. Two missing lists are equal.</summary>
    public static bool CompareLists(IReadOnlyList<string?>? list1, IReadOnlyList<string?>? list2)
    {
        if (ReferenceEquals(list1, list2))
            return true;
        return list1 is not null && list2 is not null && list1.SequenceEqual(list2, StringComparer.Ordinal);
    }
}
