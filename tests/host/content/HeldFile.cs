namespace Zorlane.Host.Tests;

/// <summary>
/// A file that another program reads, so that Windows refuses to replace it. Other systems allow that, so a folder takes the file's
/// place until it is released. No time passes while the game waits for it.
/// </summary>
internal sealed class HeldFile : IDisposable
{
    private readonly string _file;
    private readonly BusyFile _pauses;
    private bool _isFree;

    public HeldFile(string file, Action? whileWaiting = null)
    {
        _file = file;
        _pauses = new BusyFile(whileWaiting ?? (static () => { }));
        var time = File.GetLastWriteTimeUtc(file);
        File.Move(file, file + "-held");
        Directory.CreateDirectory(Path.Combine(file, "in the way"));
        Directory.SetLastWriteTimeUtc(file, time);
    }

    public void Release()
    {
        if (_isFree)
            return;
        Directory.Delete(_file, recursive: true);
        File.Move(_file + "-held", _file);
        _isFree = true;
    }

    public void Dispose()
    {
        Release();
        _pauses.Dispose();
    }
}
