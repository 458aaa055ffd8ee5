using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Makes one gem of the board glint every few seconds, so that a board at rest looks alive.</summary>
public sealed class LuGlints : Component
{
    private const int MostTries = 8;

    [FromTemplate] private LuBoardView _board = null!;
    [FromTemplate] private float _seconds = 3f;

    private double _next;

    protected override void OnUpdate()
    {
        if (Host.Clock.Now < _next)
            return;
        _next = Host.Clock.Now + _seconds;
        if (_board.Dimensions.X == 0)
            return;
        for (int i = 0; i < MostTries; i++)
        {
            // Of all pieces, only gems have an aim light.
            var group = _board.GetViewForPosition(Host.Random.Next(_board.Dimensions.X), Host.Random.Next(_board.Dimensions.Y), 0);
            if (group?.PieceViews is not [{ AimLight: not null } gem, ..])
                continue;
            gem.Throw("Glint");
            return;
        }
    }
}
