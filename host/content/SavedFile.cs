namespace Zorlane.Host;

/// <summary>
/// Files with what the player did. While another program reads one, Windows refuses to replace it, and the game may end before that
/// program does. The new content then stays beside the file as "NAME.next" and takes its place with a later save or start.
/// </summary>
public static class SavedFile
{
    internal const string Next = ".next";

    /// <summary>Called when a save has failed, to free some room on a full disk. The save is then tried again.</summary>
    public static Action? MakeRoom { get; set; }

    /// <summary>
    /// Returns the path of the newest content. That is "NAME.next" if it exists, unless something other than this class has written
    /// the file since then.
    /// </summary>
    public static string Find(string file)
    {
        string next = file + Next;
        return File.Exists(next) && File.GetLastWriteTimeUtc(next) >= File.GetLastWriteTimeUtc(file) ? next : file;
    }

    public static bool Exists(string file) => File.Exists(Find(file));

    /// <summary>Keeps the content, completely or not at all, even if another program holds the file.</summary>
    /// <exception cref="IOException">The content can't be kept, for example because the disk is full.</exception>
    public static void Write(string file, ReadOnlySpan<byte> content)
    {
        var time = File.GetLastWriteTimeUtc(file);
        try
        {
            Files.Replace(file + Next, content, notBefore: time);
        }
        catch (IOException) when (MakeRoom is not null)
        {
            MakeRoom();
            MakeRoom = null;
            Files.Replace(file + Next, content, notBefore: time);
        }
        Settle(file);
    }

    /// <summary>Moves the newest content, and replaces any file at the target.</summary>
    public static void Move(string file, string target)
    {
        if (Find(file) != file)
            Files.Move(file + Next, file);
        Files.Move(file, target);
        File.Delete(file + Next);
        File.Delete(target + Next);
    }

    /// <summary>Writes the newest content to the target, too.</summary>
    public static void Copy(string file, string target) => Write(target, Files.WhenFree(Find(file), File.ReadAllBytes));

    /// <summary>The older content is deleted first: if the rest then fails, the newest one is still there.</summary>
    public static void Delete(string file)
    {
        File.Delete(file);
        File.Delete(file + Next);
    }

    /// <summary>Deletes the newest content if there is an older one, which then counts again. For content that turned out to be damaged.</summary>
    public static bool TryReturnToOlder(string file)
    {
        string newest = Find(file);
        if (!File.Exists(newest == file ? file + Next : file))
            return false;
        File.Delete(newest);
        return true;
    }

    /// <summary>Lets the newest content take the file's place, unless another program still holds that.</summary>
    internal static void Settle(string file)
    {
        try
        {
            if (Find(file) != file)
                Files.Move(file + Next, file);
        }
        catch (Exception e) when (Files.IsUnavailable(e))
        {
            // The next save tries again.
        }
    }
}
