namespace Lexaloo.Board;

/// <summary>A helper that shows something on the board, and more for coins.</summary>
public abstract class RevealingButtonViewModel
    : PowerupButtonBaseViewModel,
        IEventSubscriber<WordClueVisibilityChangedEvent>,
        IEventSubscriber<WordRadarVisibilityChangedEvent>,
        IEventSubscriber<HelperSelectorEvent>
{
    private Tween? _offer;

    /// <summary>In this position.</summary>
    private bool _hasShownByItself;

    /// <summary>The player was offered more without a tap.</summary>
    private bool _isOfferUnasked;

    /// <summary>Offers to hide what shows, or to show more.</summary>
    public TooltipData SelectorTooltip { get; private set; } = TooltipData.Hide;

    public override bool IsOffering => SelectorTooltip.TooltipAction == TooltipAction.Show;

    /// <summary>Who has left the board while he paid has it still.</summary>
    public string UpgradeKey => CoinCost > 0 ? OfferKey : $"{OfferKey}_paid";

    protected abstract string OfferKey { get; }

    public IReadOnlyDictionary<string, object?> UpgradeReplacements =>
        new Dictionary<string, object?> { ["price"] = CoinCost };

    /// <summary>Who was offered something unasked can refuse it, and keeps what he sees.</summary>
    public string ToggleKey =>
        _isOfferUnasked ? "gb_helper_no_thanks"
        : IsShown ? "gb_helper_hide"
        : "gb_helper_show";

    /// <summary>Of what more there is to see.</summary>
    public override int CoinCost =>
        ShowPowerupPlusAvailableArrow ? ModelRoot.PowerupManager.GetUpgradeCost(UpgradePackage) : base.CoinCost;

    /// <summary>A price beside nothing would look like that of what was paid for already.</summary>
    protected override bool ShowsPriceOfMore => ShowPowerupPlusAvailableArrow && IsShown;

    protected abstract string? UpgradePackage { get; }

    /// <summary>For how many seconds the player looks before he is offered more.</summary>
    protected abstract float OfferDelay { get; }

    public void OnUpgradeClicked()
    {
        SetSelector(TooltipData.Hide);
        BuyMore(CoinCost, _isOfferUnasked).DoNotAwait(Log<RevealingButtonViewModel>.Instance);
    }

    /// <summary>Whoever has chosen nothing doesn't want what was offered.</summary>
    public void OnSelectorHidden(SceneObject selector)
    {
        if (!IsOffering)
            return;
        TrackOffer("dismiss", _isOfferUnasked);
        SelectorTooltip = TooltipData.Hide;
        NotifyPropertyChanged(nameof(IsOffering));
    }

    public void OnToggleClicked()
    {
        SetSelector(TooltipData.Hide);
        if (_isOfferUnasked)
            TrackOffer("dismiss", isUnasked: true);
        else
            ToggleForGood(isInSelector: true);
    }

    public void OnEvent(WordClueVisibilityChangedEvent eventData) =>
        HandleChange(isShown: eventData.WordClueModel is not null);

    public void OnEvent(WordRadarVisibilityChangedEvent eventData) =>
        HandleChange(isShown: eventData.WordRadarModel is not null);

    public void OnEvent(HelperSelectorEvent eventData)
    {
        if (eventData.Type == PowerupType)
            RevealAndShowSelector().DoNotAwait(Log<RevealingButtonViewModel>.Instance);
    }

    public override void OnEvent(SimulationChangedEvent eventData)
    {
        _hasShownByItself = false;
        base.OnEvent(eventData);
    }

    protected abstract Task<PowerupUse> Reveal();

    protected abstract Task<PowerupUse> Upgrade();

    protected abstract void Toggle();

    protected override void HandleTap()
    {
        if (ShowsPriceOfMore)
        {
            TrackReuse();
            ShowSelector();
        }
        else if (ShowActivatedArrow)
        {
            TrackReuse();
            ToggleForGood(isInSelector: false);
        }
        else
        {
            ModelRoot.TimedPowerUpManager.UpdateTimedPowerUpEnabled(PowerupType, isEnabled: true);
            RevealAndOfferMore().DoNotAwait(Log<RevealingButtonViewModel>.Instance);
        }
    }

    /// <summary>What shows already isn't hidden by that.</summary>
    protected override void Try()
    {
        if (!IsShown || ShowsPriceOfMore)
            HandleTap();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        _offer?.Kill();
        Events.Add<WordClueVisibilityChangedEvent>(this);
        Events.Add<WordRadarVisibilityChangedEvent>(this);
        Events.Add<GameboardUIStateChangedEvent>(eventData =>
        {
            if (eventData.IsAtRest && eventData.Board == GameboardState)
                ShowByItself();
        });
        Events.Add<HelperSelectorEvent>(this);
        // Another device of the player may have paid for it in this turn.
        Events.Add<GamesUpdatedEvent>(eventData =>
        {
            if (ModelRoot.GameboardManager.Game is { } game && eventData.Games.Contains(game))
                NotifyProperties();
        });
        _hasShownByItself = false;
    }

    protected override void OnDestroyed()
    {
        _offer?.Kill();
        base.OnDestroyed();
    }

    /// <summary>What was offered costs something now.</summary>
    protected override void HandleExpired()
    {
        base.HandleExpired();
        if (IsOffering)
            SetSelector(TooltipData.Hide);
    }

    /// <summary>The player taps what he has used in this turn already.</summary>
    protected virtual void TrackReuse() { }

    /// <param name="what">"view", "dismiss", "upgrade", "turn_on" or "turn_off".</param>
    protected virtual void TrackSelector(string what, int? cost = null) =>
        HelperTaxonomy.TrackSelector(PowerupType, what, cost);

    protected virtual void TrackToggle() => HelperTaxonomy.TrackToggle(PowerupType, isOn: !IsShown);

    private void ShowSelector()
    {
        TrackSelector("view");
        _isOfferUnasked = false;
        SetSelector(TooltipData.Show());
    }

    /// <summary>What costs nothing may not show yet.</summary>
    private async Task RevealAndShowSelector()
    {
        if (IsEnabled && !ShowActivatedArrow)
            await Use(Reveal);
        if (ShowPowerupPlusAvailableArrow && !IsOffering)
            ShowSelector();
    }

    private async Task BuyMore(int cost, bool isUnasked)
    {
        if (await Use(Upgrade) is not (PowerupUse.Used or PowerupUse.Kept))
        {
            TrackOffer("dismiss", isUnasked);
            return;
        }
        // The player may have left the board meanwhile.
        if (this.IsAlive())
            PulseCount();
        TrackOffer("upgrade", isUnasked, cost);
        if (isUnasked)
            UIManager.HandleUpgraded(GameboardState!.GameType);
    }

    /// <summary>The squares light up first. Who uses it for the first time isn't asked for coins.</summary>
    private async Task RevealAndOfferMore()
    {
        if (await Use(Reveal) == PowerupUse.Used && UIManager.TakeHint("first_use"))
            return;
        _offer?.Kill();
        _offer = Tweens.Call(OfferDelay, OfferMore);
    }

    /// <summary>Unless he lays tiles already.</summary>
    private void OfferMore()
    {
        if (
            GameboardState != ModelRoot.GameboardManager.GameboardState
            || !IsShown
            || !ShowPowerupPlusAvailableArrow
            || IsOffering
            || ModelRoot.ActiveTooltipManager.HasSceneAnActiveTooltip()
            || ParentViewModel is not GameboardViewModel { IsMoveStaged: false, Board.IsZoomedIn: false }
            || !UIManager.TakeUpgradeOffer(GameboardState!.GameType)
        )
            return;
        HelperTaxonomy.TrackAutoPrompt(PowerupType, "view");
        _isOfferUnasked = true;
        SetSelector(TooltipData.Show());
    }

    /// <param name="isShown">The player sees this helper or another, which has to stay then.</param>
    private void HandleChange(bool isShown)
    {
        _hasShownByItself |= isShown;
        NotifyProperties();
        ShowByItself();
    }

    /// <summary>While it costs nothing, the player also says what he wants in his next turns.</summary>
    private void ToggleForGood(bool isInSelector)
    {
        if (!IsShown || !ModelRoot.TimedPowerUpManager.ShouldConfirmSwitchOff(PowerupType))
        {
            ToggleConfirmed(isInSelector);
            return;
        }
        var answer = "dismiss";
        TimedPowerupTaxonomy.TrackDisableConfirmationDialog(PowerupType, "view");
        ModelRoot.DialogManager.SpawnStandardDialog(
            "TimedWordRadarDisableConfirmation",
            () =>
            {
                answer = "click";
                ToggleConfirmed(isInSelector);
            },
            onCloseCallback: () => TimedPowerupTaxonomy.TrackDisableConfirmationDialog(PowerupType, answer)
        );
    }

    private void ToggleConfirmed(bool isInSelector)
    {
        if (isInSelector)
            TrackSelector(IsShown ? "turn_off" : "turn_on");
        else
            TrackToggle();
        Toggle();
        ModelRoot.TimedPowerUpManager.UpdateTimedPowerUpEnabled(PowerupType, IsShown);
    }

    /// <summary>What costs nothing needs no tap, once the board is at rest and the player has chosen no tiles.</summary>
    private void ShowByItself()
    {
        if (
            _hasShownByItself
            || !IsEnabled
            || GameboardState != ModelRoot.GameboardManager.GameboardState
            || ParentViewModel
                is not GameboardViewModel
                {
                    CurrentState: GameboardUIState.Idle,
                    IsMoveStaged: false,
                    IsSwapping: false
                }
            || !ModelRoot.TimedPowerUpManager.IsTimedPowerUpEnabled(PowerupType)
        )
            return;
        _hasShownByItself = true;
        if (IsShown)
            return;
        if (ShowActivatedArrow)
            Toggle();
        else
            Reveal().DoNotAwait(Log<RevealingButtonViewModel>.Instance);
    }

    private void TrackOffer(string answer, bool isUnasked, int? cost = null)
    {
        if (isUnasked)
            HelperTaxonomy.TrackAutoPrompt(PowerupType, answer);
        else
            TrackSelector(answer, cost);
    }

    private void SetSelector(TooltipData state)
    {
        SelectorTooltip = state;
        NotifyPropertyChanged(nameof(SelectorTooltip));
        NotifyPropertyChanged(nameof(IsOffering));
    }
}
