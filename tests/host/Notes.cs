namespace Zorlane.Host.Tests;

/// <summary>What a test's objects were told, in order.</summary>
internal static class Notes
{
    /// <summary>All since the last time.</summary>
    public static string TakeAll(this List<string> notes)
    {
        string all = string.Join(", ", notes);
        notes.Clear();
        return all;
    }
}
