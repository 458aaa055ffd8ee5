using System.Numerics;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Lets the card of a new goal fly to the goal panel and become it. While the card is there, the panel is empty, so that nothing is
/// seen twice.
/// </summary>
public sealed class LuGoalFlight : Component
{
    [FromTemplate] private Transform _panel = null!;
    [FromTemplate] private Group _panelList = null!;
    [FromTemplate] private RichLabel _panelLevel = null!;
    [FromTemplate] private RichLabel _level = null!;

    /// <summary>From 0, the place of the card's parent, to 1, the place and size of the panel.</summary>
    public float Way { get; set; }

    protected override void OnSwitchedOn()
    {
        _level.Text = _panelLevel.Text;
        _panelList.Alpha = _panelLevel.Alpha = 0f;
    }

    protected override void OnSwitchedOff() => _panelList.Alpha = _panelLevel.Alpha = 1f;

    protected override void OnLateUpdate()
    {
        var start = Transform.Parent!;
        Transform.Position = Vector3.Lerp(start.Position, _panel.Position, Way);
        Transform.LocalScale = Vector3.Lerp(Vector3.One, _panel.LocalScale / start.LocalScale, Way);
    }
}
