/*
 * Shows a balance as text and reads it again when coins, inventory or the first fetch report a
 * change. Derived classes can count something else through Owned, and the limit and formatting
 * still hold for them.
 */
namespace Lexaloo.Board;

/// <summary>How many the player has of something. There is no number before one is told.</summary>
public class CounterViewModel
    : ViewModelBase,
        IEventSubscriber<CoinBalanceUpdatedEvent>,
        IEventSubscriber<InventoryBalanceUpdatedEvent>
{
    /// <summary>Coins, if a template names nothing else.</summary>
    [Set]
    public string Product { get; set; } = EconomyManager.StoreCoinProductId;

    /// <summary>More are written as "99+".</summary>
    [Set]
    public int Most { get; set; } = int.MaxValue;

    /// <summary>
    /// Empty rather than 0 until the inventory has been fetched, so that nobody takes the unknown
    /// for nothing.
    /// </summary>
    public string Count => Economy.HasFetchedInventorySinceColdLaunch.IsAwaited ? "" : Write(Owned);

    protected virtual int Owned =>
        Product == EconomyManager.StoreCoinProductId ? Economy.CoinBalance : Economy.GetRemainingUses(Product);

    private static EconomyManager Economy => ModelRoot.EconomyManager;

    public virtual void OnEvent(CoinBalanceUpdatedEvent eventData) => ShowCount();

    public void OnEvent(InventoryBalanceUpdatedEvent eventData) => ShowCount();

    protected override void HandleModelRootReady() => Initialize();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CoinBalanceUpdatedEvent>(this);
        Events.Add<InventoryBalanceUpdatedEvent>(this);
        // The end of the fetch has to be heard too, or the text could stay empty when no balance
        // changes.
        Events.Add(ShowCount, Economy.HasFetchedInventorySinceColdLaunch);
        NotifyEverything();
    }

    /// <summary>
    /// With Most at 99, 99 is still written in full and 100 is the first to be cut.
    /// </summary>
    private string Write(int count) =>
        count > Most ? $"{StringFormatUtility.FormatLong(Most)}+" : StringFormatUtility.FormatLong(count);

    private void ShowCount() => NotifyPropertyChanged(nameof(Count));
}
