using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lumbrel.Window.Tests;

/// <summary>
/// Provides a display for the tests: the existing one or a new virtual one. Without either the tests are skipped with a message.
/// </summary>
[SetUpFixture]
public sealed partial class Display
{
    private const string Variable = "DISPLAY";

    private Process? _own;

    [OneTimeSetUp]
    public void Open()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable(Variable) is { Length: > 0 })
            return;
        // Without -noreset, Xvfb restarts when its last window closes, and refuses connections meanwhile.
        _own = TryStart("Xvfb", "-displayfd 1 -screen 0 1280x1024x24 -nolisten tcp -noreset");
        Set($":{_own.StandardOutput.ReadLine()}");
    }

    [OneTimeTearDown]
    public void Close()
    {
        if (_own is null)
            return;
        _own.Kill();
        _own.Dispose();
    }

    /// <summary>If the program isn't installed, the test is skipped.</summary>
    internal static Process TryStart(string program, string words, params (string Name, string Value)[] variables)
    {
        var start = new ProcessStartInfo(program, words) { RedirectStandardOutput = true, RedirectStandardError = true };
        foreach (var (name, value) in variables)
            start.Environment[name] = value;
        try
        {
            return Process.Start(start)!;
        }
        catch (Win32Exception)
        {
            Assert.Ignore($"{program} isn't installed, so this window test is skipped.");
            throw;
        }
    }

    /// <summary>
    /// Sets the display for processes started by tests and for the libraries in this process, because .NET keeps its own list of
    /// variables.
    /// </summary>
    private static void Set(string display)
    {
        Environment.SetEnvironmentVariable(Variable, display);
        SetVariable(Variable, display, 1);
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
