using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Lumbrel.Window.Tests;

/// <summary>A display for the tests: the one that is there, else a virtual one of their own. Without either they are skipped, saying so.</summary>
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
        try
        {
            _own = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 1280x1024x24 -nolisten tcp") { RedirectStandardOutput = true, RedirectStandardError = true });
        }
        catch (System.ComponentModel.Win32Exception)
        {
            Assert.Ignore("There is no display, and Xvfb isn't installed: the window tests are skipped.");
        }
        Set($":{_own!.StandardOutput.ReadLine()}");
    }

    [OneTimeTearDown]
    public void Close()
    {
        if (_own is null)
            return;
        _own.Kill();
        _own.Dispose();
    }

    /// <summary>For the processes that tests start and, since .NET keeps its own list, for the libraries in this one.</summary>
    private static void Set(string display)
    {
        Environment.SetEnvironmentVariable(Variable, display);
        SetVariable(Variable, display, 1);
    }

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
