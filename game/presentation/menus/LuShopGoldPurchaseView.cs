/*
 * Holds the amount, price and button of a gold offer, in addition to the inherited ProductId, and
 * asserts on waking that none is missing.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

public sealed class LuShopGoldPurchaseView : LuShopPurchaseView
{
    /// <summary>
    /// Not nullable, unlike GoldAmount in the bundle view.
    /// </summary>
    [FromTemplate] public RichLabel GoldValueText { get; private set; } = null!;
    [FromTemplate] public RichLabel PurchasePriceText { get; private set; } = null!;
    [FromTemplate] public ZoButton PurchaseButton { get; private set; } = null!;

    protected override void DoAwake()
    {
        ZoAssert.AssertIsNotNull(GoldValueText);
        ZoAssert.AssertIsNotNull(PurchasePriceText);
        ZoAssert.AssertIsNotNull(PurchaseButton);
    }
}
