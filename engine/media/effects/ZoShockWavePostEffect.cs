/*
 * Keeps a list of running waves and hands them to a material that redraws the screen over a grid.
 * EmitWave turns a world position and settings into a viewport point and parameters, and
 * EmitShockWave takes a free slot and adds an emitter. Late updates remove ended waves and disable
 * the component after _endTime, while OnCameraDrawn writes each wave into the material parameters
 * of its slot. Start times, _endTime and the material's time all count on _lap.
 */
using System.Numerics;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Redraws the finished picture of the main camera through rings that spread from up to four points. A wave switches the
/// component on, and the end of the last one switches it off.
/// </summary>
public sealed class ZoShockWavePostEffect : Component
{
    private const int ScreenGridXRes = 10;
    private const int ScreenGridYRes = 10;
    /// <summary>
    /// Has to agree with the length of both name arrays and with the slots put on the free stack.
    /// </summary>
    private const int MaxWaves = 4;

    private static readonly string[] PlaceNames = ["_Wave0ParamSet0", "_Wave1ParamSet0", "_Wave2ParamSet0", "_Wave3ParamSet0"];
    private static readonly string[] TimeNames = ["_Wave0ParamSet1", "_Wave1ParamSet1", "_Wave2ParamSet1", "_Wave3ParamSet1"];

    private readonly Mesh _mesh = CreateGrid();
    private readonly List<S_WaveEmitter> _activeWaves = [];
    /// <summary>
    /// A slot is either here or held by one entry of _activeWaves, so two waves can't write to the
    /// same material parameters.
    /// </summary>
    private readonly Stack<int> _freeWaveEmitterSlots = new([0, 1, 2, 3]);
    private Lap _lap;
    /// <summary>
    /// The latest end, on _lap, of the waves started since that clock began.
    /// </summary>
    private float _endTime;

    [FromTemplate] private Camera? _camera;
    [FromTemplate] private Material shockwaveMaterial = null!;

    public static ZoShockWavePostEffect? Instance { get; private set; }

    public int NumActiveEffects() => _activeWaves.Count;

    /// <summary>Switches the component on and starts a wave at the object's place in the camera's view.</summary>
    public void PlayEffect(Transform effectTransform, ZoShockwaveSettings settings)
    {
        Enabled = true;
        EmitWave(effectTransform, settings);
    }

    public void EmitWave(Transform effectTransform, ZoShockwaveSettings settings)
    {
        if (_camera is null)
            return;
        EmitShockWave(
            _camera.ToViewport(effectTransform.Position),
            new S_WaveParams(
                settings.waveAmplitude, settings.waveFreq, settings.waveSpeed, settings.waveDuration, settings.waveMaxRadius, settings.waveStartDelay));
    }

    /// <summary>Starts a wave, unless four are already running.</summary>
    /// <param name="normScreenPos">0 to 1, from the window's lower left corner.</param>
    public void EmitShockWave(Vector2 normScreenPos, S_WaveParams waveParams)
    {
        // Waves that ended since the last update give back their slots first, so they can't block
        // a new one.
        UpdateEmitters();
        if (!_freeWaveEmitterSlots.TryPop(out int slot))
            return;

        // The clock may only restart while the list is empty, because running waves hold start
        // times measured on it. _endTime belongs to the old clock and restarts with it.
        if (_activeWaves.Count == 0)
            (_lap, _endTime) = (Lap.Start(), 0f);

        // A short wave doesn't cut a longer one off.
        _endTime = Math.Max(_endTime, _lap.Now + waveParams.m_Delay + waveParams.m_Duration);
        _activeWaves.Add(new S_WaveEmitter(
            normScreenPos,
            waveParams.m_Amplitude,
            waveParams.m_Freq,
            waveParams.m_Speed,
            1 / waveParams.m_Radius,
            _lap.Now + waveParams.m_Delay,
            waveParams.m_Duration + waveParams.m_Delay,
            slot));
    }

    /// <summary>Frees the slots of finished waves.</summary>
    public void UpdateEmitters()
    {
        // Goes backwards, because RemoveAt moves the later entries down by one.
        for (int i = _activeWaves.Count - 1; i >= 0; i--)
        {
            var wave = _activeWaves[i];
            // The difference is negative while a wave waits for its delay, so a waiting wave is
            // kept.
            if (_lap.Now - wave.m_StartTime <= wave.m_Duration)
                continue;
            _freeWaveEmitterSlots.Push(wave.m_SlotIdx);
            _activeWaves.RemoveAt(i);
        }
    }

    protected override void OnWake()
    {
        Instance = this;
        // A camera set in the template takes precedence over the one looked up here.
        if (!_camera.IsAlive())
            _camera = Object.Get<Camera>();
    }

    protected override void OnLateUpdate()
    {
        UpdateEmitters();
        if (_endTime < _lap.Now)
            Enabled = false;
    }

    protected override void OnCameraDrawn()
    {
        var screen = Host.Screen;
        shockwaveMaterial.Texture = screen.Frame;
        // Half a pixel as a fraction of each side, then the aspect ratio: 1920 by 1080 gives
        // 0.5625. Without the cast, the integer division would give 0.
        shockwaveMaterial["_UVOffsAndAspectScale"] = new(0.5f / screen.Width, 0.5f / screen.Height, 1, (float)screen.Height / screen.Width);
        shockwaveMaterial["_Now"] = new(_lap.Now, 0, 0, 0);
        // Clears every slot first, since a freed one would otherwise keep the values of its last
        // wave. The last component of the time set is then 1 only for slots in use.
        for (int slot = 0; slot < MaxWaves; slot++)
        {
            shockwaveMaterial[PlaceNames[slot]] = Vector4.Zero;
            shockwaveMaterial[TimeNames[slot]] = Vector4.Zero;
        }
        foreach (var wave in _activeWaves)
        {
            shockwaveMaterial[PlaceNames[wave.m_SlotIdx]] = new(wave.m_Center, wave.m_Amplitude, wave.m_Frequency);
            shockwaveMaterial[TimeNames[wave.m_SlotIdx]] = new(wave.m_DistAtt, wave.m_Speed, wave.m_StartTime, 1);
        }
        screen.DrawOver(shockwaveMaterial, _mesh);
    }

    protected override void OnDestroyed()
    {
        // An instance that woke later may have taken over the reference, which then has to stay.
        if (Instance == this)
            Instance = null;
    }

    /// <summary>
    /// Builds 10 by 10 points, which form 81 cells of two triangles. Positions run from 0 to 1 on
    /// both axes and serve as texture coordinates too.
    /// </summary>
    private static Mesh CreateGrid()
    {
        var positions = new Vector3[ScreenGridXRes * ScreenGridYRes];
        // Index 23 is column 3 of row 2, at (3/9, 2/9). The row relies on integer division before
        // the division by a float.
        for (int i = 0; i < positions.Length; i++)
            positions[i] = new(i % ScreenGridXRes / (ScreenGridXRes - 1f), i / ScreenGridXRes / (ScreenGridYRes - 1f), 0);

        var triangles = new List<int>();
        for (int row = 0; row < ScreenGridYRes - 1; row++)
        {
            for (int column = 0; column < ScreenGridXRes - 1; column++)
            {
                int bottomLeft = column + row * ScreenGridXRes;
                int topLeft = bottomLeft + ScreenGridXRes;
                // Both triangles share the diagonal from top left to bottom right and run
                // clockwise with y up. The first cell gives 10, 1, 0 and 10, 11, 1.
                triangles.AddRange([topLeft, bottomLeft + 1, bottomLeft, topLeft, topLeft + 1, bottomLeft + 1]);
            }
        }
        return new Mesh("screenspace grid", positions, Array.ConvertAll(positions, at => new Vector2(at.X, at.Y)), [.. triangles]);
    }

    public readonly record struct S_WaveParams(float m_Amplitude, float m_Freq, float m_Speed, float m_Duration, float m_Radius, float m_Delay);

    public readonly record struct S_WaveEmitter(
        Vector2 m_Center, float m_Amplitude, float m_Frequency, float m_Speed, float m_DistAtt, float m_StartTime, float m_Duration, int m_SlotIdx);
}
