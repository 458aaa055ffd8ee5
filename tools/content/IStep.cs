namespace Lumbrel.Content;

/// <summary>
/// One kind of content. A step selects its files and adds a <see cref="Job"/> for each independent result. The workshop runs the
/// jobs in parallel, and only those whose files or source have changed.
/// </summary>
public interface IStep
{
    void Plan(Workshop workshop);
}
