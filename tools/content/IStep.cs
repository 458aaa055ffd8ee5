namespace Lumbrel.Content;

/// <summary>
/// One kind of content. A step says which files it takes and adds a <see cref="Job"/> for each thing that can be made
/// by itself; the workshop runs the jobs side by side and only those whose files, or the step's own source, changed.
/// </summary>
public interface IStep
{
    void Plan(Workshop workshop);
}
