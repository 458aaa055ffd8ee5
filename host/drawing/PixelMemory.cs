using System.Runtime.InteropServices;

namespace Zorlane.Host;

/// <summary>
/// Room for unpacked pixels. A page has dozens of megabytes and is needed until the renderer has its copy: the garbage
/// collector would keep it for minutes.
/// </summary>
internal sealed unsafe class PixelMemory(int length)
{
    private nint _start = (nint)NativeMemory.Alloc((nuint)length);

    ~PixelMemory() => Free();

    public Span<byte> Span => new((void*)_start, _start == 0 ? 0 : length);

    public void Free()
    {
        NativeMemory.Free((void*)Interlocked.Exchange(ref _start, 0));
        GC.SuppressFinalize(this);
    }
}
