using Brisko.Core.QLogger;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.Board;

/// <summary>A helper that shows something on the board, and more for coins.</summary>
public abstract class RevealingButtonViewModel
    : PowerupButtonBaseViewModel,
        IEventSubscriber<WordClueVisibilityChangedEvent>,
        IEventSubscriber<WordRadarVisibilityChangedEvent>
{
    private EventHandle<WordClueVisibilityChangedEvent>? _clueChanged;
    private EventHandle<WordRadarVisibilityChangedEvent>? _radarChanged;

    /// <summary>Offers to hide what shows, or to show more.</summary>
    public TooltipData SelectorTooltip { get; private set; } = TooltipData.Hide;

    public abstract string UpgradeKey { get; }

    public IReadOnlyDictionary<string, object?> UpgradeReplacements =>
        new Dictionary<string, object?> { ["price"] = CoinCost };

    public string ToggleKey => IsShown ? "gb_helper_hide" : "gb_helper_show";

    /// <summary>Of what more there is to see.</summary>
    public override int CoinCost =>
        ShowPowerupPlusAvailableArrow ? ModelRoot.PowerupManager.GetUpgradeCost(UpgradePackage) : base.CoinCost;

    protected abstract string UpgradePackage { get; }

    public void OnUpgradeClicked()
    {
        SetSelector(TooltipData.Hide);
        Use(Upgrade).DoNotAwait(Log<RevealingButtonViewModel>.Instance);
    }

    public void OnToggleClicked()
    {
        SetSelector(TooltipData.Hide);
        Toggle();
    }

    public void OnEvent(WordClueVisibilityChangedEvent eventData) => NotifyProperties();

    public void OnEvent(WordRadarVisibilityChangedEvent eventData) => NotifyProperties();

    protected abstract Task<PowerupUse> Reveal();

    protected abstract Task<PowerupUse> Upgrade();

    protected abstract void Toggle();

    protected override void HandleTap()
    {
        if (ShowPowerupPlusAvailableArrow)
            SetSelector(TooltipData.Show);
        else if (ShowActivatedArrow)
            Toggle();
        else
            Use(Reveal).DoNotAwait(Log<RevealingButtonViewModel>.Instance);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Unsubscribe();
        GameEventBus.Instance.Subscribe(this, ref _clueChanged);
        GameEventBus.Instance.Subscribe(this, ref _radarChanged);
    }

    protected override void OnDestroyed()
    {
        Unsubscribe();
        base.OnDestroyed();
    }

    private void SetSelector(TooltipData state)
    {
        SelectorTooltip = state;
        NotifyPropertyChanged(nameof(SelectorTooltip));
    }

    private void Unsubscribe()
    {
        GameEventBus.Instance.Unsubscribe(ref _clueChanged);
        GameEventBus.Instance.Unsubscribe(ref _radarChanged);
    }
}
