namespace Lexaloo.Board;

/// <summary>A helper in the bar below the board: how many the player has, or what one costs.</summary>
public abstract partial class PowerupButtonBaseViewModel
    : ViewModelBase,
        IEventSubscriber<InventoryBalanceUpdatedEvent>,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<MoveSendSuccessfulEvent>,
        IEventSubscriber<HelperFtueEvent>
{
    private const float SecondsToRead = 1;

    private int _lastRemainingUses;
    private HelperFtueEvent? _hint;
    private double _hintSince;
    private Sequence? _pulse;

    /// <summary>Moves when the number changes.</summary>
    [Set]
    public Placement? PowerupCountIcon { get; set; }

    public PowerupButtonState ButtonState =>
        IsFree ? PowerupButtonState.TimedPowerup
        : ShowWatchToEarnBadge ? PowerupButtonState.OfferWatchToEarn
        : ShowsPriceOfMore ? PowerupButtonState.SuperChargeAvailable
        : ShowActivatedArrow ? PowerupButtonState.SuperChargeActivated
        : RemainingUses > 0 ? PowerupButtonState.PowerupAvailable
        : CoinCost >= 0 ? PowerupButtonState.OutOfPowerup
        : PowerupButtonState.None;

    public string Uses => ModelRoot.PowerupManager.GetUsesText(RemainingUses);

    public virtual int CoinCost => ModelRoot.PowerupManager.GetPowerupCost(PowerupType);

    /// <summary>It can do something in this turn.</summary>
    public abstract bool IsEnabled { get; }

    /// <summary>In a moment it knows whether it can. Until then the button stays as it is.</summary>
    protected virtual bool IsUndecided => false;

    /// <summary>What it found shows on the board.</summary>
    public virtual bool IsShown => false;

    /// <summary>The player gets one for a scene.</summary>
    public virtual bool ShowWatchToEarnBadge => false;

    /// <summary>The player is asked whether he wants more of it.</summary>
    public virtual bool IsOffering => false;

    /// <summary>It was used in this turn. A tap only shows and hides what it found.</summary>
    public virtual bool ShowActivatedArrow => false;

    /// <summary>It was used in this turn, and there is more for coins.</summary>
    public virtual bool ShowPowerupPlusAvailableArrow => false;

    protected virtual bool ShowsPriceOfMore => ShowPowerupPlusAvailableArrow;

    /// <summary>Says why nothing happens.</summary>
    public TooltipData UnavailableTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>Says what it does, before the first time.</summary>
    public TooltipData FtueTooltip { get; private set; } = TooltipData.Hide;

    public string NameKey => ModelRoot.PowerupManager.GetProductId(PowerupType) ?? "";

    public string DescriptionKey => _hint?.HintKey ?? FtueKey;

    /// <summary>Of the hint that says what it does.</summary>
    protected virtual string FtueKey => $"{NameKey}_description";

    /// <summary>Of the button that tries it. Who has none pays at once.</summary>
    public virtual string TryKey => RemainingUses > 0 || IsFree ? "gb_helper_try" : "gb_helper_try_price";

    public bool TriesForCoins => TryKey == "gb_helper_try_price";

    public virtual string UnavailableKey => IsPlayersTurn ? "no_moves_available_title" : "gb_helper_not_your_turn";

    public virtual IReadOnlyDictionary<string, object?> UnavailableReplacements => new Dictionary<string, object?>();

    protected GameboardState? GameboardState { get; private set; }

    protected bool IsPlayersTurn => GameboardState is { Simulation.IsLocalPlayersTurn: true, IsDone: false };

    protected abstract PowerupType PowerupType { get; }

    protected abstract HelperUIManager UIManager { get; }

    /// <summary>As the rows name it.</summary>
    protected virtual string ErrorDialog => "HelperError";

    protected virtual int RemainingUses => ModelRoot.PowerupManager.GetRemainingUses(PowerupType);

    public void OnClicked()
    {
        // What cost nothing a second ago isn't paid unseen.
        if (HasJustExpired)
        {
            NotifyProperties();
            return;
        }
        if (IsEnabled)
        {
            TrackPress();
            if (FtueTooltip.TooltipAction == TooltipAction.Show)
            {
                // Whoever taps just as it comes by itself hasn't read it.
                if (Clock.Now - _hintSince >= SecondsToRead)
                    OnFtueCtaPressed();
            }
            else if (!ShowActivatedArrow && !ShowWatchToEarnBadge && UIManager.CanShowFtue)
                UIManager.ShowFtueTooltip();
            else
                HandleTap();
            return;
        }
        // On a board that is being left nothing can be used, and nothing is wrong.
        if (
            GameboardState is { Simulation.IsGameOver: false } state
            && state == ModelRoot.GameboardManager.GameboardState
        )
            HandleUnavailable();
    }

    public void OnFtueCtaPressed()
    {
        TrackHint("click");
        FtueTooltip = TooltipData.Hide;
        NotifyPropertyChanged(nameof(FtueTooltip));
        if (IsEnabled && !HasJustExpired)
            Try();
        HandleHint(isOpen: false);
    }

    /// <summary>Whoever hasn't tried it by then doesn't want to.</summary>
    public void OnFtueHidden(SceneObject hint)
    {
        if (FtueTooltip.TooltipAction != TooltipAction.Show)
            return;
        TrackHint("dismiss");
        FtueTooltip = TooltipData.Hide;
        HandleHint(isOpen: false);
    }

    public void OnEvent(HelperFtueEvent eventData)
    {
        // The board before may still be there, and its hint would take the place of this one's.
        if (eventData.Type != PowerupType || GameboardState != ModelRoot.GameboardManager.GameboardState)
            return;
        (_hint, _hintSince) = (eventData, Clock.Now);
        TrackHint("view");
        // The bar is away while the board is near.
        (ParentViewModel as GameboardViewModel)?.Board!.ZoomOut(force: false);
        FtueTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(FtueTooltip));
        HandleHint(isOpen: true);
    }

    public void OnEvent(InventoryBalanceUpdatedEvent eventData)
    {
        if (RemainingUses != _lastRemainingUses)
            PulseCount();
        NotifyProperties();
    }

    public virtual void OnEvent(SimulationChangedEvent eventData) => NotifyProperties();

    /// <summary>Some helpers wait for the back end to know the opponent's move.</summary>
    public void OnEvent(MoveSendSuccessfulEvent eventData) => NotifyProperties();

    protected virtual void TrackPress() { }

    protected abstract void HandleTap();

    /// <summary>The player has read what it does, and wants to see that.</summary>
    protected virtual void Try() => HandleTap();

    /// <summary>The player reads what it does, or has read it.</summary>
    protected virtual void HandleHint(bool isOpen) { }

    /// <summary>Says why it can't help now.</summary>
    protected virtual void HandleUnavailable()
    {
        UnavailableTooltip = TooltipData.Show();
        NotifyPropertyChanged(nameof(UnavailableTooltip));
    }

    /// <summary>Says so when it can't be had.</summary>
    protected async Task<PowerupUse> Use(Func<Task<PowerupUse>> use)
    {
        var result = await use();
        ModelRoot.DialogManager.SpawnVerdictDialog(result.Verdict, refused: ErrorDialog);
        return result;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments<GameboardState>(data, out var state))
            return;
        GameboardState = state;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryBalanceUpdatedEvent>(this);
        Events.Add<SimulationChangedEvent>(this);
        Events.Add<MoveSendSuccessfulEvent>(this);
        Events.Add<HelperFtueEvent>(this);
        NotifyProperties();
    }

    protected override void OnDestroyed()
    {
        _pulse?.Kill();
        _moments?.Dispose();
        base.OnDestroyed();
    }

    protected void NotifyProperties()
    {
        // The managers are at the next board already, which is about to come over this one.
        if (GameboardState != ModelRoot.GameboardManager.GameboardState)
            return;
        _lastRemainingUses = RemainingUses;
        NotifyPropertyChanged(nameof(ButtonState));
        NotifyPropertyChanged(nameof(Uses));
        NotifyPropertyChanged(nameof(CoinCost));
        if (!IsUndecided)
            NotifyPropertyChanged(nameof(IsEnabled));
        NotifyPropertyChanged(nameof(IsShown));
        NotifyTimeLeft();
    }

    private void TrackHint(string what) => _hint?.Track?.Invoke(PowerupType, what);

    protected void PulseCount() =>
        _pulse ??= new Sequence()
            .Append(PowerupCountIcon!.ScaleTo(1.2f, 0.2f))
            .Append(PowerupCountIcon!.ScaleTo(1, 0.2f))
            .WhenKilled(() => _pulse = null);
}
