/*
 * Checks how the store finds, prices, sells and refuses products, with the Android peer standing
 * between it and the platform. Tests play the platform by calling the peer's notification methods,
 * and then look at the store, the product or the player's profile. Billing has to report success
 * before a product can be bought. Until the platform sends usable details, a product shows the
 * bundled ones and counts as a placeholder.
 */
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Backend;

/// <summary>The package sells one product, "starter": 500 coins, 3 hammers, and 2 bombs, which the game doesn't allow.</summary>
public sealed class StoreTests : BackendTest
{
    private LuAndroidIapStore _peer = null!;
    private LuStore _store = null!;

    [SetUp]
    public void OpenStore()
    {
        _peer = new LuAndroidIapStore();
        // The peer has to exist first, since the store is built on it and learns of purchases
        // through its notifications.
        _store = new LuStore(_peer);
    }

    /// <summary>
    /// GetProductById returns null for an unknown id; "starter" is in the package, so the lookup
    /// can't miss here.
    /// </summary>
    private LuProduct Starter => _store.GetProductById("starter")!;

    [Test]
    public void FindsProductsByBothIds()
    {
        string prefix = LuIapStoreInterface.ProductIdPrefix();
        Assert.That(_store.GetProductById(prefix + "starter"), Is.SameAs(Starter));
        // A foreign prefix isn't stripped: the id must be the bare one or carry exactly the game's
        // own prefix.
        Assert.That((_store.GetProductById("other.shop.starter"), _store.GetProductById("nothing")), Is.EqualTo(((LuProduct?)null, (LuProduct?)null)));
        Assert.That((_store.AllProducts!.Count, _store.ValidProducts), Is.EqualTo((1, (List<LuProduct>?)null)));
    }

    [Test]
    public void WhatWasBoughtIsInTheProfileOnce()
    {
        var data = LuPlayerManager.Data;
        Assert.That(_store.IsProductVisibleInStore("starter"));
        _peer.android_notification_billing_init_succeeded(null);
        Assert.That(_store.CanMakePurchase(Starter));

        // An unknown id must leave no trace, so the purchase count below is 1 and not 2.
        _peer.notification_purchase_success("unknown");
        _peer.notification_purchase_success(_peer.ProductIds[0]);
        // 1000 + 500 coins and 3 + 3 hammers; the bombs stay at 4 because the package's 2 aren't
        // allowed.
        Assert.That((data.GetGold(), data.GetPowerupTotal(ConsumableType.Hammer), data.GetPowerupTotal(ConsumableType.StartBomb)), Is.EqualTo((1500, 6, 4)));
        Assert.That((data.GetIapPurchaseCount(), data.GetIapPurchaseAmount()), Is.EqualTo((1, 19.99f)));
        // The product can be bought once: afterwards it is hidden and refused, although the store
        // itself stays ready.
        Assert.That((_store.IsReady, _store.CanMakePurchase(Starter), _store.IsProductVisibleInStore("starter")), Is.EqualTo((true, false, false)));
        Assert.That(File.Exists(data.MainPath.GetPath()), "saved");
    }

    [TestCase(false)]
    [TestCase(true)]
    public void ARefusedPurchaseEndsAtOnce(bool hasPeer)
    {
        var store = hasPeer ? _store : new LuStore(null);
        LuPurchase? outcome = null;
        // The callback has to run before Purchase returns, or outcome would still be null in the
        // check. Billing was never reported as ready, so even the store with a peer refuses.
        store.Purchase(Starter, 10, purchase => outcome = purchase);
        var expected = hasPeer ? LuPurchase.PurchaseStatusCode.ProductCannotBePurchased : LuPurchase.PurchaseStatusCode.StoreNotAvailable;
        Assert.That((outcome?.Status, outcome?.StatusCode, outcome?.Discount), Is.EqualTo((LuPurchase.PurchaseStatus.Fail, expected, 10)));
    }

    [Test]
    public void AFailureFromOutsideStaysNotBehind()
    {
        _peer.notification_purchase_fail("why");
        _peer.android_notification_purchase_cancelled("no");
        // With no purchase under way, a failure is logged but not kept, or the next purchase would
        // receive it as its own result.
        Assert.That(_peer.PurchaseLoop().GetType(), Is.EqualTo(ZoYield.Continue.GetType()), "there is nothing to hand over");
        Assert.That(_host.Lines.Count(static line => line.Contains("External purchase failed : LuPurchase: Status:")), Is.EqualTo(2));
    }

    /// <summary>
    /// Cutting must not lose a cent to rounding errors: 1.999 gives 199, but 19.99 * 100 is
    /// slightly below 1999 as a double and still has to give 1999.
    /// </summary>
    [TestCase(1.999, "$1.99", 199)]
    [TestCase(19.99, "$19.99", 1999)]
    [TestCase(0, "$0.00", 0)]
    [TestCase(1234.5, "$1,234.50", 123450)]
    public void PricesAreCutToTheCent(double price, string text, int cents)
    {
        var product = new LuProduct();
        product._confPrice.SetValueInternal(price, ZoValueSource.AppBundle);
        Assert.That((product.PriceText, product.ReferencePrice), Is.EqualTo((text, cents)));
    }

    [TestCase("""{ "title": "Start", "price": "€ 21.49", "currency": "EUR" }""", "Start EUR € 21.49", 21.49, false)]
    [TestCase("""{ "price": "$5" }""", "Starter USD $5", 19.99, false)]
    [TestCase("<html>", "Starter USD $19.99", 19.99, true)]
    [TestCase("", "Starter USD $19.99", 19.99, true)]
    public void ThePlatformsStoreKnowsBetter(string information, string expected, double price, bool isPlaceholder)
    {
        Starter.Update(information);
        Assert.That($"{Starter.Title} {Starter.Currency} {Starter.PriceText}", Is.EqualTo(expected));
        Assert.That((Starter.Price, Starter.IsPlaceholder), Is.EqualTo((price, isPlaceholder)));
    }

    [TestCase(null)]
    [TestCase("garbage")]
    [TestCase("""{ "QMG_ACQUIRE_PRODUCT_INFO_SUCCESSES_KEY": ["starter", "nothing"], "QMG_ACQUIRE_PRODUCT_INFO_FAILURES_KEY": ["x"] }""")]
    public void ProductInformationForgetsTheSessionsPurchases(string? payload)
    {
        _peer.notification_purchase_success(_peer.ProductIds[0]);
        Assert.That(_peer.PurchaseStatus, Is.All.True);
        // Whatever the payload, even null or garbage, the purchase marks of this session are
        // cleared. Naming "starter" as a success brings no details with it, so the product stays a
        // placeholder.
        _peer.notification_product_info(payload);
        Assert.That(_peer.PurchaseStatus, Is.All.False);
        Assert.That(Starter.IsPlaceholder);
    }
}
