namespace Brisko.Payments.IAP;

public static class Transaction
{
    private const int LongestProductId = 45;

    public enum TransactionState
    {
        Unknown = 0,
        Failed = 1,
        Pending = 2,
        PendingApproval = 3,
        Cancelled = 4,
        Warning = 5,
        Completed = 6,
    }

    /// <summary>As events carry it: what tells products apart stands first, so that it survives the cut.</summary>
    public static string? GetSanitizedProductId(string? productId)
    {
        if (productId == null)
            return null;
        var reversed = string.Join('.', productId.Split('.').Reverse());
        return reversed.Length > LongestProductId ? reversed[..LongestProductId] : reversed;
    }
}
