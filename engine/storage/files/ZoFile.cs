namespace Zorlane.Engine.Storage;

/// <summary>Handles file attributes and locks, and copies files without changing a read-only source.</summary>
public static class ZoFile
{
    public static bool Exists(string? path) => File.Exists(path);

    /// <summary>Also deletes read-only files.</summary>
    public static void Delete(string? path)
    {
        if (!File.Exists(path))
            return;
        RemoveReadonlyAttribute(path);
        File.Delete(path);
    }

    /// <summary>Returns whether the file had the attribute.</summary>
    public static bool RemoveAttribute(string? path, FileAttributes attributeToRemove)
    {
        if (!HasAttribute(path, attributeToRemove))
            return false;
        File.SetAttributes(path!, File.GetAttributes(path!) & ~attributeToRemove);
        return true;
    }

    public static bool RemoveReadonlyAttribute(string? path) => RemoveAttribute(path, FileAttributes.ReadOnly);

    /// <summary>Returns whether the attribute was missing.</summary>
    public static bool SetAttribute(string? path, FileAttributes attributeToSet)
    {
        if (!File.Exists(path) || HasAttribute(path, attributeToSet))
            return false;
        File.SetAttributes(path, File.GetAttributes(path) | attributeToSet);
        return true;
    }

    public static bool SetReadonlyAttribute(string? path) => SetAttribute(path, FileAttributes.ReadOnly);

    public static bool IsReadOnly(string? path) => HasAttribute(path, FileAttributes.ReadOnly);

    /// <summary>Whether the file has all of these attributes, and possibly others.</summary>
    public static bool HasAttribute(string? path, FileAttributes attributes) =>
        File.Exists(path) && (File.GetAttributes(path) & attributes) == attributes;

    /// <summary>Whether another program has the file open, or it can't be written.</summary>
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
