/*
 * Common base of the purchase events, holding the product and its request.
 */
namespace Brisko.Payments.IAP;

/// <param name="requestInfo">Null when nobody remembers the request.</param>
public abstract class PurchaseEventArgs(string productId, PurchaseRequestInfo? requestInfo) : EventArgs
{
    public string ProductId { get; } = productId;

    public PurchaseRequestInfo? PurchaseRequestInfo { get; } = requestInfo;

    /// <summary>
    /// Derived events put their own fields after this text.
    /// </summary>
    public override string ToString() => $"ProductId: {ProductId}, PurchaseRequestInfo: {PurchaseRequestInfo}";
}
