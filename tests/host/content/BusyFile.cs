namespace Zorlane.Host.Tests;

/// <summary>Locks a file like another program, until the game has waited for it a number of times. No time passes.</summary>
internal sealed class BusyFile : IDisposable
{
    private readonly Action<int> _usualPause = Files.Pause;
    private readonly FileStream? _held;

    public BusyFile(Action whileWaiting) => Files.Pause = _ => whileWaiting();

    public BusyFile(string file, int pauses)
    {
        _held = File.Open(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        Files.Pause = _ =>
        {
            if (--pauses == 0)
                _held.Dispose();
        };
    }

    public void Dispose()
    {
        _held?.Dispose();
        Files.Pause = _usualPause;
    }
}
