using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The spring under a reel's gem. The gem moves with it unless the spring is unloaded.</summary>
public sealed class LuReelSpringController : ZoEngineBehaviour
{
    private static readonly Vector3 _aboveBody = 0.04f * Vector3.UnitY;

    /// <summary>The force on the body while the spring is loaded. It should hold the body at <see cref="_pulledBackOffset"/>.</summary>
    [FromTemplate] private Vector2 _loadedForce;

    /// <summary>The position of the body if a loaded spring must be in place at once.</summary>
    [FromTemplate] private Vector3 _pulledBackOffset;

    /// <summary>The force on the body while the player aims.</summary>
    [FromTemplate] private Vector2 _pullBackForce;

    /// <summary>The impulse from a gem that returns.</summary>
    [FromTemplate] private Vector2 _gemReturnForce;

    [FromTemplate] private Body _rigidBody = null!;

    /// <summary>This can be filled by content, so that a copy of an existing reel keeps the value.</summary>
    [FromTemplate] private SpringState _currentState = SpringState.Unloaded;

    private readonly List<LuGemGroupView> _gemGroups = [];

    public enum SpringState { Unloaded, Loaded, PullingBack }

    public void SetFrozen(bool frozen) => _rigidBody.Simulated = !frozen;

    public void AddGemGroup(LuGemGroupView gemGroup) => _gemGroups.Add(gemGroup);

    public void RemoveGemGroup(LuGemGroupView gemGroup) => _gemGroups.Remove(gemGroup);

    public void ClearGemGroups() => _gemGroups.Clear();

    /// <summary>Sets the state. The spring then moves there by itself.</summary>
    public void SetSpringState(SpringState state) => _currentState = state;

    /// <summary>Moves the spring and its gem to the position of its state at once.</summary>
    public void ApplyStateInstantly()
    {
        _rigidBody.Transform.LocalPosition = _currentState == SpringState.Unloaded ? Vector3.Zero : _pulledBackOffset;
        _rigidBody.Velocity = Vector2.Zero;
        CarryGems();
    }

    public void ApplyGemReturnForce() => _rigidBody.Pull(_gemReturnForce);

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_rigidBody, context: this);
        ZoAssert.AssertIsNotNull(Object.GetBelow<Spring>(withInactive: true), context: this);
    }

    protected override void DoAwake()
    {
        StartLoop(UpdateGemGroupPosition, "Update Gem Group Position", immediateFirstStep: false, ZoLoopPhase.Update);
        StartLoop(ApplyForce, "Apply Force", immediateFirstStep: false, ZoLoopPhase.FixedUpdate);
    }

    private ZoYieldInstruction UpdateGemGroupPosition()
    {
        if (_currentState != SpringState.Unloaded)
            CarryGems();
        return ZoYield.Continue;
    }

    private ZoYieldInstruction ApplyForce()
    {
        if (_currentState == SpringState.Loaded)
            _rigidBody.Pull(_loadedForce);
        else if (_currentState == SpringState.PullingBack)
            _rigidBody.Pull(_pullBackForce);
        return ZoYield.Continue;
    }

    private void CarryGems()
    {
        var place = _rigidBody.Transform.Position + _aboveBody;
        foreach (var gemGroup in _gemGroups)
            gemGroup.Transform.Position = place;
    }
}
