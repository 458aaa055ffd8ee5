/*
 * Forwards two drawing hooks to Screen; without these bodies, calls to them would vanish.
 */
namespace Zorlane.Host;

public sealed partial class GameHost
{
    partial void BuildDrawList() => Screen.Build();

    partial void SubmitDrawList() => Screen.Submit();
}
