/*
 * Reports a canceled purchase with nothing beyond the base class's data.
 */
namespace Brisko.Payments.IAP;

public sealed class PurchaseCanceledEventArgs(string productId, PurchaseRequestInfo? requestInfo)
    : PurchaseEventArgs(productId, requestInfo);
