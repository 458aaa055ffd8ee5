namespace Zorlane.Engine.Storage;

/// <summary>File attributes, locks, and a copy that leaves a read-only source as it was.</summary>
public static class ZoFile
{
    public static bool Exists(string? path) => File.Exists(path);

    /// <summary>Deletes a read-only file, too.</summary>
    public static void Delete(string? path)
    {
        if (!File.Exists(path))
            return;
        RemoveReadonlyAttribute(path);
        File.Delete(path);
    }

    /// <summary>Answers whether the file had it.</summary>
    public static bool RemoveAttribute(string? path, FileAttributes attributeToRemove)
    {
        if (!HasAttribute(path, attributeToRemove))
            return false;
        File.SetAttributes(path!, File.GetAttributes(path!) & ~attributeToRemove);
        return true;
    }

    public static bool RemoveReadonlyAttribute(string? path) => RemoveAttribute(path, FileAttributes.ReadOnly);

    /// <summary>Answers whether the file lacked it.</summary>
    public static bool SetAttribute(string? path, FileAttributes attributeToSet)
    {
        if (!File.Exists(path) || HasAttribute(path, attributeToSet))
            return false;
        File.SetAttributes(path, File.GetAttributes(path) | attributeToSet);
        return true;
    }

    public static bool SetReadonlyAttribute(string? path) => SetAttribute(path, FileAttributes.ReadOnly);

    public static bool IsReadOnly(string? path) => HasAttribute(path, FileAttributes.ReadOnly);

    /// <summary>Whether the file has all of these, whatever else it has.</summary>
    public static bool HasAttribute(string? path, FileAttributes attributes) =>
        File.Exists(path) && (File.GetAttributes(path) & attributes) == attributes;

    /// <summary>Whether somebody else has the file open, or it can't be written.</summary>
    public static bool IsLocked(string? path)
    {
        if (!File.Exists(path))
            return false;
        try
        {
            using var opened = File.Open(path, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
            return false;
        }
        catch (Exception refused) when (refused is IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }

    public static void Copy(string? sourceFilePath, string destFilePath, bool overwrite)
    {
        if (!File.Exists(sourceFilePath))
            throw new FileNotFoundException($"Could not find file to copy: {sourceFilePath}", sourceFilePath);

        bool wasReadOnly = RemoveReadonlyAttribute(sourceFilePath);
        try
        {
            if (overwrite)
                Delete(destFilePath);
            File.Copy(sourceFilePath, destFilePath, overwrite);
        }
        finally
        {
            if (wasReadOnly)
                SetReadonlyAttribute(sourceFilePath);
        }
    }
}
