using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>An item for sale, as a panel of a store.</summary>
public class LuShopPurchaseView : ZoEngineBehaviour
{
    [FromTemplate] public string ProductId { get; private set; } = "";
}
