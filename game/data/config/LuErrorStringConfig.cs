/*
 * Holds the messages for failed or finished actions around profiles, purchases, promo codes and
 * videos, so that their wording can be configured. Each field starts with an English text that is
 * complete in itself: none has a placeholder, so there is no slot for details such as a product
 * name. The constructors differ in what they fill in for the caller: the file name, the folder or
 * the checks.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Texts of errors and states, each with its English default.</summary>
public sealed class LuErrorStringConfig : ZoClientConfigFile
{
    public readonly ZoDisplayString ErrorDialogTitle = new("Error");
    public readonly ZoDisplayString ProfileSelectionFailed = new("Profile selection failed.  Please try again.");
    public readonly ZoDisplayString OptionsCannotEditProfileOffline = new("Cannot edit profile while offline");
    public readonly ZoDisplayString OptionsCannotLogoutOffline = new("Cannot log out while offline.");
    public readonly ZoDisplayString OptionsLoginFailed = new("Login failed, please try again.");
    public readonly ZoDisplayString OptionsLogoutFailed = new("Log out failed, please try again.");
    /// <summary>
    /// The purchase texts keep the outcomes apart. IapPurchaseUnknown is the only one that reports
    /// a failure without naming a cause.
    /// </summary>
    public readonly ZoDisplayString IapPurchaseSuccess = new("Purchase succeeded");
    public readonly ZoDisplayString IapPurchaseUnknown = new("An error occurred");
    public readonly ZoDisplayString IapPurchaseOffline = new("Unable to purchase while offline");
    public readonly ZoDisplayString IapPurchaseStoreNotAvailable = new("Store is not available");
    public readonly ZoDisplayString IapPurchaseStoreNotReady = new("Store is not ready");
    public readonly ZoDisplayString IapPurchaseCancelled = new("Purchase was cancelled");
    public readonly ZoDisplayString IapPurchaseProductCannotBePurchased = new("The product cannot be purchase at this time");
    public readonly ZoDisplayString IapPurchaseProductIdNotFound = new("The product ID was not found");
    public readonly ZoDisplayString IapPurchasePurchaseInProgress = new("A purchase is already in progress");
    public readonly ZoDisplayString PromoCodeOffline = new("Promo codes cannot be redeemed while offline.");
    public readonly ZoDisplayString PromoCodeNotLoggedIn = new("Promo codes cannot be redeemed unless you are logged in.");
    public readonly ZoDisplayString PromoCodeServiceProblem = new("There was a problem with the promo code service. Please try again later.");
    public readonly ZoDisplayString PromoCodeTimedOut = new("The request timed out. Please check your connection and try again.");
    /// <summary>
    /// Covers two causes in one text, so a player can't tell from it whether the code never existed
    /// or was already used.
    /// </summary>
    public readonly ZoDisplayString PromoCodeInvalid = new("That promo code does not exist or has already been redeemed.");
    public readonly ZoDisplayString MiscVideoLoadFailed = new("The video could not be loaded. Please try again.");

    public LuErrorStringConfig(string fileName, ZoValidityChecks checks, string folderName) : base(fileName, checks, folderName)
    {
    }

    /// <summary>
    /// Uses the default checks, whereas the constructor that takes only a file name uses the
    /// optional ones. Adding or dropping the folder argument therefore also changes how the file is
    /// checked.
    /// </summary>
    public LuErrorStringConfig(string fileName, string folderName) : this(fileName, ZoValidityChecks.Default, folderName)
    {
    }

    public LuErrorStringConfig(string fileName) : this(fileName, ZoValidityChecks.Optional, ClientConfigFolderName)
    {
    }

    /// <summary>
    /// The only constructor that fixes the file name. The caller chooses just the checks.
    /// </summary>
    public LuErrorStringConfig(ZoValidityChecks checks) : this("ErrorStrings", checks, ClientConfigFolderName)
    {
    }
}
