using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows its object's group only while a number says more than 0: no points are no prize.</summary>
public sealed class LuUnlessZero : Component
{
    [FromTemplate] private RichLabel _number = null!;
    [FromTemplate] private Group _shown = null!;

    protected override void OnLateUpdate() => _shown.Alpha = _number.Text == "0" ? 0f : 1f;
}
