namespace Lumbrel.Presentation;

/// <summary>The folder with an item's animations, for authors' tools.</summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class AnimationFolderAttribute(string folderName) : Attribute
{
    public string FolderName { get; } = folderName;
}
