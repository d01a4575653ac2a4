namespace Lexaloo.Board;

/// <summary>What the player has, above the topmost dialog that is about it.</summary>
public sealed class DialogInventoryHUDViewModel
    : ViewModelBase,
        IEventSubscriber<ShowInventoryHUDEvent>,
        IEventSubscriber<HideInventoryHUDEvent>,
        IEventSubscriber<InventoryUpdatedEvent>,
        IEventSubscriber<CoinBalanceUpdatedEvent>
{
    private readonly Dictionary<DialogBase, InventoryBarType> _wishes = [];

    [Set, RequireField]
    public InventoryHUDTweenController Bar { get; set; } = null!;

    /// <summary>Fly to the counter when the player gets some.</summary>
    [Set, RequireField]
    public DooberingParticleSystem Coins { get; set; } = null!;

    public InventoryBarType InventoryBarType { get; private set; }

    /// <summary>Those that run for a while have no number, and ice only counts while there are games with it.</summary>
    public IEnumerable<InventoryItemModel> PowerupItems =>
        InventoryBarType switch
        {
            InventoryBarType.Full or InventoryBarType.GuildsCoinsFull =>
                ModelRoot.EconomyManager.PowerupInventoryItemModels.Where(static item =>
                    !EconomyManager.IsProductTimedPowerup(item.ProductIdentifier)
                    && (
                        item.ProductIdentifier != EconomyManager.StoreTileFreezeProductId
                        || ModelRoot.Find<TileFreezeManager>() is { IsEnabled: true }
                    )
                ),
            InventoryBarType.GuildsDailyPuzzlePowerups or InventoryBarType.GuildsCoinsGuildsDailyPuzzlePowerups =>
                ModelRoot.EconomyManager.DailyPuzzlePowerupInventoryItemModels,
            _ => [],
        };

    private bool ShowsCoins =>
        InventoryBarType
            is InventoryBarType.Full
                or InventoryBarType.Energy
                or InventoryBarType.CoinsOnly
                or InventoryBarType.GuildsDailyPuzzlePowerups;

    public void OnEvent(ShowInventoryHUDEvent eventData)
    {
        if (ModelRoot.DialogManager.DialogStack.FirstDialog() is { } dialog)
            _wishes[dialog] = eventData.BarType;
        Update();
    }

    public void OnEvent(HideInventoryHUDEvent eventData)
    {
        // The last dialog may go with the app.
        if (ModelRoot is not null)
            Update();
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        if (eventData.HasChanged)
            NotifyPropertyChanged(nameof(PowerupItems));
    }

    public void OnEvent(CoinBalanceUpdatedEvent eventData)
    {
        if (Bar.IsShown && ShowsCoins && eventData.NewBalance > eventData.OldBalance)
            Coins.SetupParticleSystem();
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<ShowInventoryHUDEvent>(this);
        Events.Add<HideInventoryHUDEvent>(this);
        Events.Add(Update, ModelRoot.DialogManager.DialogStack.AllDialogs);
        Events.Add<InventoryUpdatedEvent>(this);
        Events.Add<CoinBalanceUpdatedEvent>(this);
        Initialize();
    }

    private void Update()
    {
        var open = ModelRoot.DialogManager.DialogStack.OpenDialogs().ToList();
        foreach (var closed in _wishes.Keys.Except(open).ToArray())
            _wishes.Remove(closed);
        // What lies below a full screen has no say: its head stands where the bar would.
        var screen = open.FindIndex(static dialog => dialog is { CanSeeThrough: false, IsSidePanel: false });
        var wish = open.Take(screen < 0 ? open.Count : screen + 1)
            .Select(dialog => _wishes.GetValueOrDefault(dialog))
            .FirstOrDefault(static type => type != 0);
        // While the bar goes, it shows what it did.
        if (wish != InventoryBarType.None)
        {
            InventoryBarType = wish;
            NotifyPropertyChanged(nameof(PowerupItems));
            NotifyPropertyChanged(nameof(InventoryBarType));
        }
        Bar.SetShown(wish != InventoryBarType.None);
    }
}
