using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The tasks of a level: one item for each condition of its goal.</summary>
public sealed class LuGoalList : ZoEngineBehaviour
{
    [FromTemplate] private SceneObject _goalItemPrefab = null!;
    [FromTemplate] private Transform _goalListRoot = null!;
    [FromTemplate] public LuGoalListAnimator Animator = null!;

    /// <summary>Larger items for lists of one, of two, and so on. Longer lists use the normal ones.</summary>
    [FromTemplate] private List<SceneObject> _shortListPrefabs = [];

    private readonly List<LuGoalListItem> _items = [];

    /// <summary>Shows a goal in place of the previous one. For a level without a goal the list is empty.</summary>
    public void SetGoal(LuGameEvent? goalEvent)
    {
        ZoAssert.AssertIsNotNull(goalEvent);
        foreach (var item in _items)
            item.Release();
        _goalListRoot.DestroyChildren();
        _items.Clear();
        int count = goalEvent?.GetNumberOfConditions() ?? 0;
        var prefab = count > 0 && count <= _shortListPrefabs.Count ? _shortListPrefabs[count - 1] : _goalItemPrefab;
        for (int i = 0; i < count; i++)
        {
            var item = Host.Scenes.Copy(prefab, _goalListRoot).Get<LuGoalListItem>()
                ?? throw new InvalidOperationException($"{prefab.Name} has no {nameof(LuGoalListItem)} on its root.");
            _items.Add(item);
            item.SetGoal(goalEvent!.GetCondition(i), i);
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
