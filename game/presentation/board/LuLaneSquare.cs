using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shapes a square as a part of its column's lane, which has a round end next to missing squares.</summary>
public sealed class LuLaneSquare : Component
{
    [FromTemplate] private Picture _face = null!;
    [FromTemplate] private Sprite _middle = null!, _top = null!, _bottom = null!, _alone = null!;

    public void Join(bool above, bool below) => _face.Sprite = (above, below) switch
    {
        (true, true) => _middle,
        (false, true) => _top,
        (true, false) => _bottom,
        (false, false) => _alone,
    };
}
