using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// Turns the arrows of the spin button while the player has to wait, because reels spin or a chain plays. The arrows look the same
/// after half a turn, so they always stop upright.
/// </summary>
public sealed class LuTurnsWhileBusy : Component
{
    private const float DegreesPerSecond = 420f;
    private const float HalfTurn = 180f;

    [FromTemplate] private Picture _arrows = null!;
    [FromTemplate] private ZoButton _spin = null!;
    [FromTemplate] private LuPuzzleTimerView _timer = null!;

    private LuBoardView? _board;
    private float _angle;

    protected override void OnLateUpdate()
    {
        bool isBusy = IsBusy();
        if (!isBusy && _angle == 0f)
            return;
        _angle += (isBusy ? DegreesPerSecond : 2f * DegreesPerSecond) * Host.Clock.Delta;
        if (_angle >= HalfTurn)
            _angle = isBusy ? _angle - HalfTurn : 0f;
        Transform.LocalAngles = -_angle * Vector3.UnitZ;
        if (isBusy)
            _arrows.Color = Color.White;
    }

    /// <summary>While the player has a choice, the spin button or a square can be pressed.</summary>
    private bool IsBusy()
    {
        if (!_timer.IsCounting || _spin.interactable)
            return false;
        if (!_board.IsAlive())
            _board = ZoSceneManager.FindSceneView<LuBoardView>();
        var squares = _board.Buttons;
        for (int i = 0; i < squares.Count; i++)
        {
            if (squares[i].interactable)
                return false;
        }
        return true;
    }
}
