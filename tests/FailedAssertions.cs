using System.Diagnostics;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests;

/// <summary>Lets tests of whole games fail on assertions, which the game itself ignores.</summary>
internal static class FailedAssertions
{
    /// <summary>Reports each failure with its place in the code, until <see cref="ZoAssert.FailureHeard"/> is set again.</summary>
    public static void SendTo(Action<string> note) => ZoAssert.FailureHeard = report =>
    {
        // Templates may leave animations out; the content build checks what they must fill in.
        if (!report.Contains("field in inspector", StringComparison.Ordinal))
            note($"{report} {FindCaller()}");
    };

    private static string FindCaller()
    {
        foreach (string line in new StackTrace(fNeedFileInfo: true).ToString().Split('\n'))
        {
            if (!line.Contains(nameof(ZoAssert), StringComparison.Ordinal) && !line.Contains(nameof(FailedAssertions), StringComparison.Ordinal))
                return line.Trim();
        }
        return "";
    }
}
