/*
 * Decides a section's offer code, and for subscriptions its primary package.
 */
namespace Lexaloo.Store;

public enum StorePackageSectionType
{
    Default,
    Offer,
    Subscription,
    QStore,
    TapjoyOfferwall,
}
