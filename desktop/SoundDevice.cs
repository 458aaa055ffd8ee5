using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>
/// Sends samples to the sound device from a separate thread, some milliseconds ahead, so that a garbage collection, which also
/// stops that thread, can't be heard. SDL switches to another device when the player does. If there is none, it is looked for
/// every two seconds. Only that thread calls SDL, because a sound server may stop responding, and then each call waits for ever.
/// </summary>
internal sealed unsafe partial class SoundDevice : ISoundOutput
{
    private const int Rate = 48000;
    private const int FramesAhead = Rate * 60 / 1000;
    private const int BytesPerFrame = 2 * sizeof(float);
    private const int MillisecondsBetweenLooks = 4;
    private const int LooksBetweenSearches = 500;

    private Thread? _thread;
    private volatile bool _isRunning;

    /// <summary>How long the thread may take to end, in milliseconds.</summary>
    public int Patience { get; set; } = 2000;

    public void Start(FillSamples fill)
    {
        Silence();
        _isRunning = true;
        _thread = new Thread(() => Push(fill)) { Name = "Sound", IsBackground = true };
        _thread.Start();
    }

    /// <summary>If the sound server doesn't respond, the thread is abandoned and ends with the process.</summary>
    public void Stop()
    {
        _isRunning = false;
        _thread?.Join(Patience);
    }

    private static SDL_AudioStream* Open()
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Rate };
        var output = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, null, 0);
        if (output != null)
            SDL_ResumeAudioStreamDevice(output);
        return output;
    }

    private void Push(FillSamples fill)
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL); // .NET's own priorities have no effect on Linux
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            return;
        var block = new float[FramesAhead * 2];
        SDL_AudioStream* output = null;
        for (int look = 0; _isRunning; look++)
        {
            if (output == null && look % LooksBetweenSearches == 0)
                output = Open();
            int frames = output == null ? 0 : FramesAhead - SDL_GetAudioStreamQueued(output) / BytesPerFrame;
            if (frames > 0 && _isRunning)
            {
                var samples = block.AsSpan(0, frames * 2);
                fill(samples);
                fixed (float* first = samples)
                    SDL_PutAudioStreamData(output, (nint)first, frames * BytesPerFrame);
            }
            Thread.Sleep(MillisecondsBetweenLooks);
        }
        SDL_DestroyAudioStream(output);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>Disables ALSA's error output: without a sound card it writes dozens of lines to the console.</summary>
    private static void Silence()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            SetAlsaErrorHandler(&Ignore);
        }
        catch (DllNotFoundException)
        {
            // Without the library there is no output to disable.
        }
    }

    [LibraryImport("libasound.so.2", EntryPoint = "snd_lib_error_set_handler")]
    private static partial int SetAlsaErrorHandler(delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void> handler);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore(byte* file, int line, byte* function, int error, byte* format)
    {
    }
}
