using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.Board;

/// <summary>A helper that shows something on the board, and more for coins.</summary>
public abstract class RevealingButtonViewModel
    : PowerupButtonBaseViewModel,
        IEventSubscriber<WordClueVisibilityChangedEvent>,
        IEventSubscriber<WordRadarVisibilityChangedEvent>,
        IEventSubscriber<GameboardUIStateChangedEvent>
{
    private readonly EventSubscriptions _events = new();

    private Tween? _offer;

    /// <summary>In this position.</summary>
    private bool _hasShownByItself;

    /// <summary>The player was offered more without a tap.</summary>
    private bool _isOfferUnasked;

    /// <summary>Offers to hide what shows, or to show more.</summary>
    public TooltipData SelectorTooltip { get; private set; } = TooltipData.Hide;

    public override bool IsOffering => SelectorTooltip.TooltipAction == TooltipAction.Show;

    public abstract string UpgradeKey { get; }

    public IReadOnlyDictionary<string, object?> UpgradeReplacements =>
        new Dictionary<string, object?> { ["price"] = CoinCost };

    public string ToggleKey => IsShown ? "gb_helper_hide" : "gb_helper_show";

    /// <summary>Of what more there is to see.</summary>
    public override int CoinCost =>
        ShowPowerupPlusAvailableArrow ? ModelRoot.PowerupManager.GetUpgradeCost(UpgradePackage) : base.CoinCost;

    protected abstract string UpgradePackage { get; }

    /// <summary>For how many seconds the player looks before he is offered more.</summary>
    protected abstract float OfferDelay { get; }

    public void OnUpgradeClicked()
    {
        SetSelector(TooltipData.Hide);
        UIManager.HandleUpgraded();
        TrackOffer("upgrade");
        Use(Upgrade).DoNotAwait(Log<RevealingButtonViewModel>.Instance);
    }

    /// <summary>Whoever has chosen nothing doesn't want what was offered.</summary>
    public void OnSelectorHidden(SceneObject selector)
    {
        if (!IsOffering)
            return;
        TrackOffer("dismiss");
        SelectorTooltip = TooltipData.Hide;
        NotifyPropertyChanged(nameof(IsOffering));
    }

    public void OnToggleClicked()
    {
        SetSelector(TooltipData.Hide);
        HelperTaxonomy.TrackSelector(PowerupType, IsShown ? "turn_off" : "turn_on");
        ToggleForGood();
    }

    public void OnEvent(WordClueVisibilityChangedEvent eventData) => HandleChange();

    public void OnEvent(WordRadarVisibilityChangedEvent eventData) => HandleChange();

    public void OnEvent(GameboardUIStateChangedEvent eventData) => ShowByItself();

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
        if (ShowPowerupPlusAvailableArrow)
        {
            HelperTaxonomy.TrackSelector(PowerupType, "view");
            _isOfferUnasked = false;
            SetSelector(TooltipData.Show);
        }
        else if (ShowActivatedArrow)
        {
            HelperTaxonomy.TrackToggle(PowerupType, isOn: !IsShown);
            ToggleForGood();
        }
        else
        {
            ModelRoot.TimedPowerUpManager.UpdateTimedPowerUpEnabled(PowerupType, isEnabled: true);
            RevealAndOfferMore().DoNotAwait(Log<RevealingButtonViewModel>.Instance);
        }
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Unsubscribe();
        _events.Add<WordClueVisibilityChangedEvent>(this);
        _events.Add<WordRadarVisibilityChangedEvent>(this);
        _events.Add<GameboardUIStateChangedEvent>(this);
        _hasShownByItself = false;
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        _offer?.Kill();
        base.OnDestroyed();
    }

    /// <summary>The squares light up first.</summary>
    private async Task RevealAndOfferMore()
    {
        await Use(Reveal);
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
            || ParentViewModel is not GameboardViewModel { IsMoveStaged: false, Board.IsZoomedIn: false }
            || !UIManager.TakeUpgradeOffer(GameboardState!.GameType)
        )
            return;
        _isOfferUnasked = true;
        SetSelector(TooltipData.Show);
    }

    private void HandleChange()
    {
        NotifyProperties();
        ShowByItself();
    }

    /// <summary>While it costs nothing, the player also says what he wants in his next turns.</summary>
    private void ToggleForGood()
    {
        if (!IsShown || !ModelRoot.TimedPowerUpManager.ShouldConfirmSwitchOff(PowerupType))
        {
            ToggleConfirmed();
            return;
        }
        var answer = "dismiss";
        HelperTaxonomy.TrackSwitchOff(PowerupType, "view");
        ModelRoot.DialogManager.SpawnStandardDialog(
            "TimedWordRadarDisableConfirmation",
            () =>
            {
                answer = "click";
                ToggleConfirmed();
            },
            onCloseCallback: () => HelperTaxonomy.TrackSwitchOff(PowerupType, answer)
        );
    }

    private void ToggleConfirmed()
    {
        Toggle();
        if (IsShown)
            HelperTaxonomy.TrackActivated(PowerupType, isReuse: true);
        ModelRoot.TimedPowerUpManager.UpdateTimedPowerUpEnabled(PowerupType, IsShown);
    }

    /// <summary>What costs nothing needs no tap, once the board is at rest and no tile of the player lies on it.</summary>
    private void ShowByItself()
    {
        if (
            _hasShownByItself
            || !IsEnabled
            || GameboardState != ModelRoot.GameboardManager.GameboardState
            || ParentViewModel is not GameboardViewModel { CurrentState: GameboardUIState.Idle, IsMoveStaged: false }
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

    private void TrackOffer(string answer)
    {
        if (_isOfferUnasked)
            HelperTaxonomy.TrackAutoPrompt(PowerupType, answer);
        else
            HelperTaxonomy.TrackSelector(PowerupType, answer);
    }

    private void SetSelector(TooltipData state)
    {
        SelectorTooltip = state;
        NotifyPropertyChanged(nameof(SelectorTooltip));
        NotifyPropertyChanged(nameof(IsOffering));
    }

    private void Unsubscribe()
    {
        _events.End();
    }
}
