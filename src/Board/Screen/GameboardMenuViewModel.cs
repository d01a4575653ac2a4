namespace Lexaloo.Board;

/// <summary>What is done seldom on the board. Each choice ends the menu, but for the switch of the word meter.</summary>
public sealed class GameboardMenuViewModel
    : DialogViewModelBase,
        IEventSubscriber<CustomTileButtonPressedWithNoTileStylesEvent>,
        IEventSubscriber<SimulationChangedEvent>
{
    private GameboardViewModel? _gameboardViewModel;

    [Set, RequireField]
    public Box Panel { get; set; } = null!;

    public bool ShouldShowSwapMenu => _gameboardViewModel?.IsSwapEnabled == true;
    public bool ShouldShowPassMenu => _gameboardViewModel?.IsPassEnabled == true;

    /// <summary>On a board that takes one word, nothing comes out of it any more.</summary>
    public bool ShouldShowBagMenu => _gameboardViewModel?.Mode.MaySkipTurn == true;

    public bool ShouldShowResignMenu =>
        _gameboardViewModel is { Simulation: { } simulation } board && board.Mode.MayResign(simulation);

    public bool ShouldShowDictionaryMenu =>
        _gameboardViewModel?.Simulation?.LocLanguage.LanguageCode is LocaleCode.EN or LocaleCode.GB
        && ModelRoot.DictionaryUIManager.Pane is null;

    public bool ShouldShowCustomTilesMenu => _gameboardViewModel?.MaySeeTileStyles == true;

    /// <inheritdoc cref="GameboardViewModel.HasNewTileStyle"/>
    public bool HasNewTileStyle => _gameboardViewModel?.HasNewTileStyle == true;

    /// <summary>How tile styles are won, for who has nothing to choose from.</summary>
    public TooltipData NoTileStylesTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>Where the player's coins show, they lead there.</summary>
    public bool ShouldShowStoreMenu =>
        _gameboardViewModel is { ShouldShowCoinWalletInMoveInfoBar: false } && ModelRoot.Find<IMiniStore>() is not null;

    public bool ShouldShowExplanationMenu => _gameboardViewModel?.Mode.Explain is not null;

    public bool ShouldWordStrengthMenuVisible => Meter.IsActive;
    public string WordStrengthKey => Meter.IsHidden ? "gb_meter_show" : "gb_meter_hide";

    private static WordStrengthManager Meter => ModelRoot.WordStrengthManager;

    public void OnSwapClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuSwapClick();
        _gameboardViewModel?.CountTap(GameboardTap.MenuSwap);
        Choose(static board => board.OpenSwapRack("more_menu"));
    }

    public void OnPassClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuPassClick();
        Choose(static board => board.OnPassClicked());
    }

    public void OnResignClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuResignClick();
        Choose(static board => board.OnResignClicked());
    }

    public void OnTileBagClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuTileBagClick();
        _gameboardViewModel?.CountTap(GameboardTap.MenuTileBag);
        Choose(static board => board.OnTileBagClicked());
    }

    public void OnTileStylesClicked()
    {
        if (ModelRoot.CustomTilesManager.ShouldShowNoTilesTooltip)
            GameEventBus.Instance.Dispatch(CustomTileButtonPressedWithNoTileStylesEvent.Instance);
        else
            Choose(static board => ModelRoot.Find<ITileStylesMenu>()?.ShowTileStyles(board.Game!.Id!.Value));
    }

    public void OnEvent(CustomTileButtonPressedWithNoTileStylesEvent eventData)
    {
        NoTileStylesTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(NoTileStylesTooltip));
    }

    /// <summary>The opponent has moved, and the player may do other things now.</summary>
    public void OnEvent(SimulationChangedEvent eventData) => NotifyEverything();

    public void OnDictionaryClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuDictionaryClick();
        Choose(static _ => ModelRoot.DictionaryUIManager.ShowDictionaryScreen());
    }

    public void OnStoreClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuStoreClick();
        Choose(static _ =>
            ModelRoot
                .Find<IMiniStore>()
                ?.Show("gameboard", "gb_menu", EconomyManager.StoreCoinProductId, shouldShowFullStoreButton: true)
        );
    }

    public void OnExplanationClicked() => Choose(static board => board.Mode.Explain?.Invoke());

    public void OnWordStrengthClicked()
    {
        GameboardTaxonomy.TrackHamburgerMenuWordStrengthClick();
        Meter.IsHidden = !Meter.IsHidden;
        NotifyPropertyChanged(nameof(WordStrengthKey));
    }

    /// <summary>From now on it grows upward only: what can be done in another turn moves nothing under the finger.</summary>
    public override void TweenInComplete()
    {
        base.TweenInComplete();
        Panel.SetPivotKeepPosition(new(Panel.Pivot.X, 0));
    }

    public override void WillClose()
    {
        PlaySlide();
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _gameboardViewModel = parent as GameboardViewModel;
        Events.Add<CustomTileButtonPressedWithNoTileStylesEvent>(this);
        Events.Add<SimulationChangedEvent>(this);
        PlaySlide();
    }

    private static void PlaySlide() => ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("menuSlide");

    private void Choose(Action<GameboardViewModel> option)
    {
        Close();
        if (_gameboardViewModel is { } board)
            option(board);
    }
}
