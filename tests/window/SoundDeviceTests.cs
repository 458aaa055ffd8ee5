using System.Runtime.InteropServices;
using Lumbrel.Desktop;
using static SDL.SDL3;

namespace Lumbrel.Window.Tests;

/// <summary>Tests the samples that reach the sound device, recorded by SDL's driver that writes to a file.</summary>
public sealed class SoundDeviceTests
{
    private const int Wanted = 48000 / 2;

    [Test]
    public void ASoundServerThatHangsDoesNotKeepTheGameOpen()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "dummy");
        using ManualResetEventSlim hangs = new(), responds = new();
        var device = new SoundDevice { Patience = 0 };
        device.Start(_ =>
        {
            hangs.Set();
            responds.Wait();
        });
        hangs.Wait();
        device.Stop();
        responds.Set();
        device.Patience = Timeout.Infinite;
        device.Stop();
        SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
    }

    [Test]
    public void EverySampleIsPlayedOnceAndInOrder()
    {
        string file = Path.GetTempFileName();
        SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "disk");
        SDL_SetHint(SDL_HINT_AUDIO_DISK_OUTPUT_FILE, file);
        try
        {
            using var enough = new ManualResetEventSlim();
            int played = 0;
            var device = new SoundDevice();
            device.Start(stereo =>
            {
                // Each sample contains its own number. Zero is silence.
                for (int i = 0; i < stereo.Length; i += 2)
                    stereo[i] = stereo[i + 1] = ++played / (float)(1 << 24);
                if (played >= Wanted * 2)
                    enough.Set();
            });
            Assert.That(enough.Wait(TimeSpan.FromMinutes(1)), Is.True, "The device asks for samples");
            device.Stop();

            var recorded = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file));
            int last = 0;
            for (int i = 0; i + 1 < recorded.Length; i += 2)
            {
                int number = (int)MathF.Round(recorded[i] * (1 << 24));

                // On a busy machine the thread that sends samples may be late. That causes silence, which isn't an error.
                if (number != 0)
                    Assert.That((number, recorded[i + 1]), Is.EqualTo((++last, recorded[i])));
            }
            Assert.That(last, Is.GreaterThan(Wanted));
        }
        finally
        {
            SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
            File.Delete(file);
        }
    }
}
