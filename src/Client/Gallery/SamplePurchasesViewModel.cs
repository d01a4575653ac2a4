/*
 * Sells items and keeps a log of what the purchase kit reports. Open subscribes to the kit's
 * events, initialises the view, starts the counting of coins and waits until there are items. Call
 * it once, since each call adds the handlers again.
 */
using Brisko.Payments.IAP;
using Lexaloo.App;
using Lexaloo.Ui;

namespace Lexaloo.Client.Gallery;

/// <summary>Sells, and says what the purchase kit tells and how many coins the back end counts.</summary>
public sealed class SamplePurchasesViewModel : ViewModelBase
{
    private const int LinesShown = 8;

    private readonly List<string> _events = [];

    public IReadOnlyList<PurchasableItem> Items => Purchaser.PurchasableItems;

    /// <summary>
    /// The list keeps all events, but only the newest are shown, oldest first.
    /// </summary>
    public string Happened => string.Join('\n', _events.TakeLast(LinesShown));

    public int Coins { get; private set; }

    private static InAppPurchaserBase Purchaser => ModelRoot.Plenk.Get<InAppPurchaserBase>();

    /// <returns>Ends when there is something to buy.</returns>
    public async Task Open()
    {
        var whenSelling = new TaskCompletionSource();
        // Subscribed before Items is checked, so that a catalogue arriving in between isn't
        // missed. It may be updated more than once, hence TrySetResult, as SetResult would throw
        // the second time.
        Purchaser.CatalogUpdated += (_, _) =>
        {
            NotifyPropertyChanged(nameof(Items));
            whenSelling.TrySetResult();
        };
        Purchaser.PurchaseCompleted += (_, e) => Tell("completed", e);
        Purchaser.PurchaseFailed += (_, e) => Tell("failed", e, $"{e.Error}");
        Purchaser.PurchaseCancelled += (_, e) => Tell("cancelled", e);
        Purchaser.PurchasePending += (_, e) => Tell("pending", e);
        Purchaser.PurchaseWarningOccurred += (_, e) => Tell("warning", e, e.WarningMessage);
        Purchaser.PurchaseRestored += (_, e) => Tell($"restored: {e.RestoredProductIds?.Count ?? 0}");
        Initialize();
        StartRoutine(CountEverySecond());
        // With items already there, no further update need come, so waiting could last forever.
        if (Items.Count == 0)
            await whenSelling.Task;
    }

    public void Buy(PurchasableItem item) => _ = Purchaser.Purchase(new PurchaseRequest(item));

    public void Restore() => Purchaser.RestorePurchases();

    private void Tell(string outcome, PurchaseEventArgs purchase, string detail = "") =>
        Tell($"{purchase.ProductId.Split('.')[^1]} {outcome} {detail}");

    private void Tell(string text)
    {
        _events.Add(text);
        NotifyPropertyChanged(nameof(Happened));
    }

    private IEnumerator<object?> CountEverySecond()
    {
        while (true)
        {
            // Not awaited, so that a slow answer doesn't hold up the next count.
            _ = CountCoins();
            yield return Lightbox.Wait.Seconds(1);
        }
    }

    private async Task CountCoins()
    {
        // Asks the back end afresh instead of reading the balance that the managers hold. When
        // that fails, Coins keeps its last value.
        var balance = await new EconomyService(ModelRoot.Plenk.Get<IQSRService>()).FetchCoinBalance();
        if (!balance.IsSuccessful)
            return;
        Coins = balance.ResponseValue!.Coins;
        NotifyPropertyChanged(nameof(Coins));
    }
}
