namespace Lumbrel.Presentation;

/// <summary>Tells authors' tools in which folder an item's animations lie.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class AnimationFolderAttribute(string folderName) : Attribute
{
    public string FolderName { get; } = folderName;
}
