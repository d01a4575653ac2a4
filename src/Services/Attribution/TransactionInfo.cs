namespace Brisko.Metrics.UserAcquisition;

public sealed record TransactionInfo(
    string TransactionId,
    string ReceiptData,
    string ReceiptSignature = "",
    string? ProductId = null,
    bool IsFree = false
)
{
    // The receipt is worth money and stays out of the log.
    public override string ToString() => $"{TransactionId} {ProductId}";
}
