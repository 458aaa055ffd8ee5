using System.Numerics;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// One condition of a goal: its gem and the remaining number. It counts the pieces that have arrived on the screen, which are
/// fewer than in the rules.
/// </summary>
public sealed class LuGoalListItem : ZoEngineBehaviour
{
    [FromTemplate] private SceneObject _groupView = null!;
    [FromTemplate] private Transform _gemViewRoot = null!;
    [FromTemplate] private RichLabel _goalStatusText = null!;
    [FromTemplate] private bool _isVerbose;

    /// <summary>Replaces the number of a completed goal.</summary>
    [FromTemplate] private SceneObject? _seal;

    /// <summary>Struck off the card when the goal is completed.</summary>
    [FromTemplate] private ParticleSystem? _stars;

    [FromTemplate] public LuGoalListItemAnimator Animator = null!;

    private float _partialGoalProgress;
    private LuGemGroupView? _gemView;

    /// <summary>Whether it describes the goal in a sentence.</summary>
    public bool IsVerbose => _isVerbose;

    /// <summary>Where pieces fly to.</summary>
    public Vector3 GemPlace => _gemViewRoot.Position;

    public float GetPartialProgress() => _partialGoalProgress;

    public LuGemGroupView? GetGemView() => _gemView;

    public void SetGoal(LuEventCondition goalCondition, int goalNumber)
    {
        ZoAssert.AssertIsNotNull(goalCondition);
        if (goalCondition.GetGemForCondition() is { } gem)
        {
            _gemView = ZoPrefabPoolManager.Take(_groupView, _gemViewRoot).Get<LuGemGroupView>()
                ?? throw new InvalidOperationException($"{_groupView.Name} has no {nameof(LuGemGroupView)} on its root.");
            _gemView.RenderGem(gem);
            _gemView.SetNameForPosition("Goal", new ZoPointInt3d(goalNumber, 0, 0));
        }
        UpdateGoal(goalCondition);

        // The animation of completing a goal isn't repeated for one that is shown again.
        if (_seal is not null)
        {
            float required = goalCondition.GetRequiredProgress();
            _seal.Active = required > 0f && required <= _partialGoalProgress;
            _goalStatusText.Object.Active = !_seal.Active;
        }
    }

    public void UpdateGoal(LuEventCondition goalCondition) => UpdateGoal(goalCondition, goalCondition.GetProgress());

    public void UpdateGoal(LuEventCondition goalCondition, float partialProgress)
    {
        _partialGoalProgress = partialProgress;
        _goalStatusText.Text = goalCondition.GetGoalText(partialProgress, !_isVerbose, LuGameConfig.Instance.LightWeightViewTable);
    }

    public void IncrementGoal(LuEventCondition goalCondition) => UpdateGoal(goalCondition, _partialGoalProgress + 1f);

    /// <summary>Returns the gem's views to their pools before the item is removed. Stars that still fly get the time to fall.</summary>
    internal void Release()
    {
        if (_stars is { IsPlaying: true })
        {
            _stars.Transform.SetParent(null);
            _stars.Object.Destroy(after: _stars.Life.Y);
        }
        if (!_gemView.IsAlive())
            return;
        _gemView.ClearPieceViews();
        ZoPrefabPoolManager.Release(_gemView.Object);
        _gemView = null;
    }

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_groupView, "Empty 'Group View' field in inspector");
        ZoAssert.AssertIsNotNull(_gemViewRoot, "Empty 'Gem View Root' field in inspector");
        ZoAssert.AssertIsNotNull(_goalStatusText, "Empty 'Goal Status Text' field in inspector");
        ZoAssert.AssertIsNotNull(Animator, "Empty 'Animator' field in inspector");
    }
}
