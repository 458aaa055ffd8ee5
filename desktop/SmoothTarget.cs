using Silk.NET.OpenGL;

namespace Lumbrel.Desktop;

/// <summary>
/// A frame buffer with several samples per pixel, for smooth edges where a picture is cut by its quad. The window's own may not
/// offer them.
/// </summary>
internal sealed class SmoothTarget(GL gl)
{
    private readonly uint _samples = gl.GenFramebuffer();
    private readonly uint _resolved = gl.GenFramebuffer();
    private readonly uint _sampleBuffer = gl.GenRenderbuffer();
    private readonly uint _resolvedBuffer = gl.GenRenderbuffer();
    private (int Width, int Height, int Count) _made;

    /// <summary>Returns the frame buffer to draw into, created anew if the size has changed.</summary>
    public uint Prepare(int width, int height, int count)
    {
        count = Math.Min(count, gl.GetInteger(GLEnum.MaxSamples));
        if (_made == (width, height, count))
            return _samples;
        _made = (width, height, count);
        Attach(_samples, _sampleBuffer, (uint)count);
        Attach(_resolved, _resolvedBuffer, 0);
        return _samples;
    }

    /// <summary>Returns a frame buffer with one sample per pixel that has the current picture.</summary>
    public uint Resolve()
    {
        gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _samples);
        gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _resolved);
        gl.BlitFramebuffer(0, 0, _made.Width, _made.Height, 0, 0, _made.Width, _made.Height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        return _resolved;
    }

    private void Attach(uint frameBuffer, uint buffer, uint count)
    {
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, buffer);
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, count, InternalFormat.Rgba8, (uint)_made.Width, (uint)_made.Height);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, frameBuffer);
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, RenderbufferTarget.Renderbuffer, buffer);
    }
}
