using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>What can be bought, as a panel of a store.</summary>
public class LuShopPurchaseView : ZoEngineBehaviour
{
    [FromTemplate] public string ProductId { get; private set; } = "";
}
