using System.Numerics;

namespace Zorlane.Host;

/// <summary>The window's size, the cameras, and the picture that is being drawn.</summary>
public sealed class Screen
{
    private readonly GameHost _host;
    private readonly List<Camera> _cameras = [];
    private readonly Sorter _sorter;
    private readonly Pen _pen;
    private readonly Lazy<Font?> _usualFont;
    private bool _canDrawOver;

    internal Screen(GameHost host)
    {
        _host = host;
        _sorter = new Sorter(host);
        _pen = new Pen(List);
        _usualFont = new Lazy<Font?>(() => host.Assets.Load<Font>(Font.Usual));
    }

    /// <summary>In pixels.</summary>
    public int Width => _host.Devices.Window.Width;

    public int Height => _host.Devices.Window.Height;

    /// <summary>0 if unknown.</summary>
    public float Dpi => _host.Devices.Window.Dpi;

    public Pacing Pacing { get; set; } = new();

    /// <summary>The enabled camera with IsMain that was enabled last, or null.</summary>
    public Camera? MainCamera => _cameras.FindLast(static camera => camera.IsMain);

    /// <summary>Everything drawn so far, as a texture for a material of <see cref="DrawOver"/>.</summary>
    public Texture Frame => List.Frame;

    /// <summary>Always the whole window, since nothing covers a part of it.</summary>
    public Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>Samples per pixel. 0 and 1 disable anti-aliasing.</summary>
    public int AntiAliasing { get; set; }

    public Color AmbientSky { get; set; } = new(1, 1, 1);

    public Color AmbientEquator { get; set; } = new(1, 1, 1);

    public Color AmbientGround { get; set; } = new(1, 1, 1);

    internal DrawList List { get; } = new();

    /// <summary>The font of texts that name none. Null without a package.</summary>
    internal Font? UsualFont => _usualFont.Value;

    /// <summary>The main camera's view, or a default one without a camera.</summary>
    internal View MainView => MainCamera?.View ?? Unseen;

    internal View MainViewAtRest(bool comesNear) => MainCamera?.ViewAtRest(comesNear) ?? Unseen;

    private View Unseen => new(Vector2.Zero, 0, Camera.UsualSize, Math.Max(Width, 1), Math.Max(Height, 1));

    /// <summary>Returns the finished picture. To be called while a routine waits for the end of the frame.</summary>
    public Texture Capture() => _host.Devices.Renderer.Capture();

    /// <summary>
    /// Draws a material over the whole window, or a mesh with positions from 0 to 1. To be called in OnCameraDrawn and OnOverlay
    /// only.
    /// </summary>
    public void DrawOver(Material material, Mesh? mesh = null)
    {
        if (!_canDrawOver)
            throw new InvalidOperationException("DrawOver can only be called in OnCameraDrawn and OnOverlay.");
        List.AddOver(material, mesh);
    }

    internal void Add(Camera camera) => _cameras.Add(camera);

    internal void Remove(Camera camera) => _cameras.Remove(camera);

    /// <summary>Returns the pixel at which the object's middle is drawn.</summary>
    public Vector2 Find(Transform it)
    {
        var middle = it is Rectangle rectangle ? rectangle.ToWorld(new Vector3(rectangle.Middle, 0)) : it.Position;
        return Vector2.Transform(new Vector2(middle.X, middle.Y), ViewOf(it).ToPixels);
    }

    internal float PixelsPerUnit(Transform it)
    {
        var view = ViewOf(it);
        return view.Height / (2 * view.HalfHeight);
    }

    internal List<Sorted> SortTouched() => _sorter.SortTouched();

    internal void Build()
    {
        List.Begin(Math.Max(Width, 1), Math.Max(Height, 1), MainCamera?.Background ?? new Color(0, 0, 0), AntiAliasing);
        foreach (var (source, pane, alpha) in _sorter.SortDrawables())
        {
            var drawable = (Drawable)source;
            if (!(drawable.Color.A > 0))
                continue;
            try
            {
                _pen.Begin(drawable, pane, alpha);
                drawable.Draw(_pen);
            }
            catch (Exception e)
            {
                _host.Report(e, drawable, "drawing");
            }
            List.EndItem(drawable);
        }
        _canDrawOver = true;
    }

    internal void Submit()
    {
        _canDrawOver = false;
        List.End();
        _host.Devices.Renderer.Draw(List);
    }

    private View ViewOf(Transform it)
    {
        for (var above = it; above is not null; above = above.Parent)
        {
            if (above.Object.Get<Canvas>() is { Enabled: true } canvas)
                return canvas.View;
        }
        return MainView;
    }
}
