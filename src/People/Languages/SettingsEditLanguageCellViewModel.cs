using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.People;

/// <summary>A language in which the player may play.</summary>
public sealed class SettingsEditLanguageCellViewModel : ViewModelBase, IEventSubscriber<SettingsUpdatedEvent>
{
    private LocaleCode _locale;
    private EventHandle<SettingsUpdatedEvent>? _settingsUpdated;

    public string LanguageName => LocUtils.GetOwnLanguageName(_locale);

    public bool IsEnabled => ModelRoot.SettingsManager.GetIsLocaleEnabled(_locale);

    public bool IsDefault => ModelRoot.SettingsManager.GetDefaultLocale() == _locale;

    public bool ShowSetDefaultButton => IsEnabled && !IsDefault;

    /// <summary>Says that one language has to stay.</summary>
    public TooltipData WarningTooltip { get; private set; } = TooltipData.Hide;

    public void OnCellSelect()
    {
        if (WarningTooltip == TooltipData.Show)
            ShowWarning(TooltipData.Hide);
        else if (ModelRoot.SettingsManager.SetLocaleEnabled(_locale, !IsEnabled))
            ModelRoot.SettingsManager.SaveAndNotify();
        else
            ShowWarning(TooltipData.Show);
    }

    public void HideTooltip(SceneObject tooltip) => ShowWarning(TooltipData.Hide);

    public void OnDefaultSelect() => ModelRoot.SettingsManager.SetDefaultLocale(_locale);

    public void OnEvent(SettingsUpdatedEvent eventData) => Refresh();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _locale = (LocaleCode)data[0]!;
        base.InitializeInternal(parent, data);
        if (_settingsUpdated is null)
            GameEventBus.Instance.Subscribe(this, ref _settingsUpdated);
        NotifyPropertyChanged(nameof(LanguageName));
        Refresh();
    }

    protected override void OnDestroyed()
    {
        GameEventBus.Instance.Unsubscribe(ref _settingsUpdated);
        base.OnDestroyed();
    }

    private void ShowWarning(TooltipData data)
    {
        WarningTooltip = data;
        NotifyPropertyChanged(nameof(WarningTooltip));
    }

    private void Refresh()
    {
        NotifyPropertyChanged(nameof(IsEnabled));
        NotifyPropertyChanged(nameof(IsDefault));
        NotifyPropertyChanged(nameof(ShowSetDefaultButton));
    }
}
