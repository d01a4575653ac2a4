namespace Brisko.Payments.IAP;

public sealed class PurchaseWarningEventArgs(string productId, PurchaseRequestInfo? requestInfo, string warningMessage)
    : PurchaseEventArgs(productId, requestInfo)
{
    public string WarningMessage { get; } = warningMessage;
}
