using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Hides a group while a label shows 0, such as the cup beside a prize of no points.</summary>
public sealed class LuUnlessZero : Component
{
    [FromTemplate] private RichLabel _number = null!;
    [FromTemplate] private Group _shown = null!;

    protected override void OnLateUpdate() => _shown.Alpha = _number.Text == "0" ? 0f : 1f;
}
