namespace Brisko.Payments.IAP;

/// <param name="restoredProductIds">Null when there are none, or the store didn't answer.</param>
public sealed class PurchaseRestoredEventArgs(bool restored, IReadOnlyList<PurchaseRestored>? restoredProductIds)
    : EventArgs
{
    /// <summary>Whether the store has told all.</summary>
    public bool Restored { get; } = restored;

    public IReadOnlyList<PurchaseRestored>? RestoredProductIds { get; } = restoredProductIds;
}
