using System.Numerics;

namespace Zorlane.Host;

/// <summary>The window from the game's point of view: its size, its cameras and the current picture.</summary>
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

    /// <summary>The last enabled camera with IsMain.</summary>
    public Camera? MainCamera => _cameras.FindLast(static camera => camera.IsMain);

    /// <summary>The picture drawn so far, for a material of <see cref="DrawOver"/>.</summary>
    public Texture Frame => List.Frame;

    /// <summary>The whole window, because nothing covers a part of it.</summary>
    public Rect SafeArea => new(0, 0, Width, Height);

    /// <summary>The number of samples per pixel. There is no anti-aliasing for 0 or 1.</summary>
    public int AntiAliasing { get; set; }

    public Color AmbientSky { get; set; } = new(1, 1, 1);

    public Color AmbientEquator { get; set; } = new(1, 1, 1);

    public Color AmbientGround { get; set; } = new(1, 1, 1);

    internal DrawList List { get; } = new();

    /// <summary>The font of texts without a font of their own. Null without a package.</summary>
    internal Font? UsualFont => _usualFont.Value;

    /// <summary>The view of the main camera, with a default if there is no camera.</summary>
    internal View MainView => MainCamera?.View ?? Unseen;

    internal View MainViewAtRest(bool comesNear) => MainCamera?.ViewAtRest(comesNear) ?? Unseen;

    private View Unseen => new(Vector2.Zero, 0, Camera.UsualSize, Math.Max(Width, 1), Math.Max(Height, 1));

    /// <summary>Returns the finished picture. Only works in routines that wait for the end of the frame.</summary>
    public Texture Capture() => _host.Devices.Renderer.Capture();

    /// <summary>
    /// Draws over everything else: the whole window, or a mesh in a square from 0 to 1. Only works in OnCameraDrawn and
    /// OnOverlay.
    /// </summary>
    public void DrawOver(Material material, Mesh? mesh = null)
    {
        if (!_canDrawOver)
            throw new InvalidOperationException("DrawOver works in OnCameraDrawn and OnOverlay only: at any other time the picture isn't there.");
        List.AddOver(material, mesh);
    }

    internal void Add(Camera camera) => _cameras.Add(camera);

    internal void Remove(Camera camera) => _cameras.Remove(camera);

    /// <summary>The pixel at which its camera shows the middle of an object.</summary>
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
        List.Begin(Math.Max(Width, 1), Math.Max(Height, 1), MainCamera?.Background ?? new Color(0, 0, 0), AntiAliasing, _host.Clock.Now);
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
