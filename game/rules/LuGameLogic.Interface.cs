using Lumbrel.Data;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>How level events steer the screen, and how they hear of what the player does there.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Shows the level's events something that the player did on the interface.</summary>
    public LuMoveResults OnUIAction(LuMoveResultsUIAction.Reason actionType, ZoPointInt2d position) => throw new NotImplementedException();

    public void ApplyUIChanges(List<LuEventPayloadEnableUI.UIEnableAction> actionsToTake) => throw new NotImplementedException();

    /// <summary>Lays highlight slides over the board and the reels; none without slides.</summary>
    public LuMoveResults? ApplyDimmerSlides(List<LuConfigHilightSlide> whichSlides) => throw new NotImplementedException();
}
