using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// While the clock stands, an empty tray covers board and reels, as if the pieces were put away. So nobody gains time to think by
/// stopping the clock.
/// </summary>
public partial class LuBoardView
{
    [FromTemplate] private LuInOutAnimator? _emptyTray;

    /// <param name="instantly">Also works while game time stands still.</param>
    public void PutAway(bool isAway, bool instantly = false)
    {
        if (_emptyTray is null || isAway == _emptyTray.IsIn)
            return;
        if (!instantly)
            (isAway ? _emptyTray.StartTransitionIn() : _emptyTray.StartTransitionOut()).Forget();
        else if (isAway)
            _emptyTray.SetToInEnd();
        else
            _emptyTray.SetToInBeginning();
    }
}
