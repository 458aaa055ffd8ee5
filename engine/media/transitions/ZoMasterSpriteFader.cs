using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Fades all pictures below its object with one value, which animations and code can change.</summary>
public sealed class ZoMasterSpriteFader : ZoEngineBehaviour
{
    /// <summary>The factor for the pictures' own opacity.</summary>
    public float Alpha = 1f;

    private readonly List<Picture> _spritesList = [];
    private readonly List<float> _initialAlphas = [];
    private readonly List<Picture> _found = [];
    private float _alphaSave = 1f;

    public ZoLoopHandle? CheckForDirtyLoop { get; set; }

    /// <summary>
    /// Updates the list of pictures after objects were added or removed below. Only call this while nothing is faded.
    /// </summary>
    public void ScanForSpriteChanges()
    {
        _found.Clear();
        _found.AddRange(Object.GetAll<Picture>(below: true, withInactive: true));
        for (int i = _spritesList.Count - 1; i >= 0; i--)
        {
            if (_found.Contains(_spritesList[i]))
                continue;
            _spritesList.RemoveAt(i);
            _initialAlphas.RemoveAt(i);
        }
        foreach (var sprite in _found)
        {
            if (_spritesList.Contains(sprite))
                continue;
            _spritesList.Add(sprite);
            _initialAlphas.Add(sprite.Alpha);
        }
        _found.Clear();
    }

    public void UpdateAlphas()
    {
        for (int i = 0; i < _spritesList.Count; i++)
            _spritesList[i].Alpha = _initialAlphas[i] * Alpha;
    }

    public ZoYieldInstruction CheckForDirty()
    {
        if (_alphaSave != Alpha)
        {
            UpdateAlphas();
            _alphaSave = Alpha;
        }
        return ZoYield.Continue;
    }

    public void StartMainLoop() =>
        CheckForDirtyLoop ??= StartLoop(CheckForDirty, "Update alpha faders", immediateFirstStep: false, ZoLoopPhase.LateUpdate).CreateHandle();

    public void StopMainLoop()
    {
        CheckForDirty().Forget();
        CheckForDirtyLoop?.Dispose();
        CheckForDirtyLoop = null;
    }

    protected override void DoAwake() => ScanForSpriteChanges();

    protected override void OnDestroyed()
    {
        CheckForDirtyLoop?.Dispose();
        CheckForDirtyLoop = null;
    }
}
