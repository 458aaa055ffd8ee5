using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>What there is to do in a level: an item for each condition of its goal.</summary>
public sealed class LuGoalList : ZoEngineBehaviour
{
    [FromTemplate] private SceneObject _goalItemPrefab = null!;
    [FromTemplate] private Transform _goalListRoot = null!;
    [FromTemplate] public LuGoalListAnimator Animator = null!;

    private readonly List<LuGoalListItem> _items = [];

    /// <summary>Shows a goal in place of the one before; a level without a goal has an empty list.</summary>
    public void SetGoal(LuGameEvent? goalEvent)
    {
        ZoAssert.AssertIsNotNull(goalEvent);
        foreach (var item in _items)
            item.ReleaseGem();
        _goalListRoot.DestroyChildren();
        _items.Clear();
        for (int i = 0; i < goalEvent?.GetNumberOfConditions(); i++)
        {
            var item = Host.Scenes.Copy(_goalItemPrefab, _goalListRoot).Get<LuGoalListItem>()
                ?? throw new InvalidOperationException($"{_goalItemPrefab.Name} has no {nameof(LuGoalListItem)} on its root.");
            _items.Add(item);
            item.SetGoal(goalEvent.GetCondition(i), i);
        }
    }

    public LuGoalListItem? GetGoalItemAtIndex(int index) => index >= 0 && index < _items.Count ? _items[index] : null;

    public int GetNumberOfGoalItems() => _items.Count;

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(Animator, "Empty 'Animator' field in inspector");
        ZoAssert.AssertIsNotNull(_goalItemPrefab, "Empty 'Goal Item Prefab' field in inspector");
        ZoAssert.AssertIsNotNull(_goalListRoot, "Empty 'Goal List Root' field in inspector");
    }
}
