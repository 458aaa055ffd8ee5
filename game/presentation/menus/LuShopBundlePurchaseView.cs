/*
 * Holds the labels and the button of an offer that sells several items at one price, in addition
 * to the ProductId it inherits. The title, the price and the button are required, and DoAwake
 * asserts them. The other references are nullable, so a template can leave out the parts for items
 * that the offer doesn't contain.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Several items for one price. Boosts that aren't included stay hidden.</summary>
public sealed class LuShopBundlePurchaseView : LuShopPurchaseView
{
    [FromTemplate] public RichLabel TitleText { get; private set; } = null!;
    [FromTemplate] public RichLabel BundlePrice { get; private set; } = null!;
    [FromTemplate] public RichLabel? GoldAmount { get; private set; }
    [FromTemplate] public RichLabel? HammerAmount { get; private set; }
    [FromTemplate] public RichLabel? ShifterAmount { get; private set; }
    /// <summary>
    /// Each display is paired with its own amount label, but either can be null without failing the
    /// checks in DoAwake, so test both before use.
    /// </summary>
    [FromTemplate] public SceneObject? StartBurstDisplay { get; private set; }
    [FromTemplate] public RichLabel? StartBurstAmount { get; private set; }
    [FromTemplate] public SceneObject? StartSuperwildDisplay { get; private set; }
    [FromTemplate] public RichLabel? StartSuperwildAmount { get; private set; }
    [FromTemplate] public SceneObject? DoubleLaserDisplay { get; private set; }
    [FromTemplate] public RichLabel? DoubleLaserAmount { get; private set; }
    [FromTemplate] public SceneObject? StartRocketsDisplay { get; private set; }
    [FromTemplate] public RichLabel? StartRocketsAmount { get; private set; }
    [FromTemplate] public SceneObject? StartBombDisplay { get; private set; }
    [FromTemplate] public RichLabel? StartBombAmount { get; private set; }
    [FromTemplate] public ZoButton CtaButton { get; private set; } = null!;

    protected override void DoAwake()
    {
        ZoAssert.AssertIsNotNull(TitleText);
        ZoAssert.AssertIsNotNull(BundlePrice);
        ZoAssert.AssertIsNotNull(CtaButton);
    }
}
