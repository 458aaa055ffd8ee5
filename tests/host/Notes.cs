namespace Zorlane.Host.Tests;

/// <summary>Records the notifications of a test's objects in their order.</summary>
internal static class Notes
{
    /// <summary>Returns everything since the last call.</summary>
    public static string TakeAll(this List<string> notes)
    {
        string all = string.Join(", ", notes);
        notes.Clear();
        return all;
    }
}
