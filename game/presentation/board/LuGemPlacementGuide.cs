using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows the path from a reel's gem to its target square.</summary>
public sealed class LuGemPlacementGuide : ZoEngineBehaviour
{
    /// <summary>The length by which the guide exceeds both ends together.</summary>
    private const float ExtraLength = 0.3f;

    private static readonly int _doShow = NameHash.Of("DoShow");

    [FromTemplate] private Animator _animator = null!;
    [FromTemplate] private Picture _renderer = null!;

    /// <summary>The frame around the target square.</summary>
    [FromTemplate] private Transform? _goal;

    private Transform? _source;
    private Vector3 _target;

    public void Show() => _animator.Set(_doShow, true);

    public void Hide() => _animator.Set(_doShow, false);

    /// <summary>Connects the two points and follows the source from now on.</summary>
    public void SetPosition(Transform source, Vector3 target) => (_source, _target) = (source, target);

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_animator, context: this);
        ZoAssert.AssertIsNotNull(_renderer, context: this);
    }

    protected override void DoAwake() => StartLoop(UpdatePositionAndSize, "Update Position And Size", immediateFirstStep: true, ZoLoopPhase.LateUpdate);

    private ZoYieldInstruction UpdatePositionAndSize()
    {
        if (_source.IsAlive())
        {
            var source = _source.Position;
            Transform.Position = (source + _target) / 2f;
            float distance = Vector2.Distance(new Vector2(source.X, source.Y), new Vector2(_target.X, _target.Y));
            _renderer.Size = new Vector2(1f, distance + ExtraLength);
            _goal?.Position = _target;
        }
        return ZoYield.Continue;
    }
}
