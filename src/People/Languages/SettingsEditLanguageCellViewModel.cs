/*
 * Shows one locale in the settings and lets the player switch it on or off or make it the default.
 * The state is read from SettingsManager each time, and SettingsUpdatedEvent makes the view read
 * it again. Only the warning is kept here.
 */
namespace Lexaloo.People;

/// <summary>A language in which the player may play.</summary>
public sealed class SettingsEditLanguageCellViewModel : ViewModelBase
{
    private LocaleCode _locale;

    public string LanguageName => LocUtils.GetOwnLanguageName(_locale);

    public bool IsEnabled => ModelRoot.SettingsManager.GetIsLocaleEnabled(_locale);

    public bool IsDefault => ModelRoot.SettingsManager.GetDefaultLocale() == _locale;

    /// <summary>
    /// A locale has to be enabled before it can become the default, and the present default needs
    /// no button.
    /// </summary>
    public bool ShowSetDefaultButton => IsEnabled && !IsDefault;

    /// <summary>Says that one language has to stay.</summary>
    public TooltipData WarningTooltip { get; private set; } = TooltipData.Hide;

    /// <summary>
    /// While the warning shows, a press only hides it. Otherwise it tries to toggle the locale, and
    /// if SetLocaleEnabled answers false the warning appears instead.
    /// </summary>
    public void OnCellSelect()
    {
        if (WarningTooltip.TooltipAction == TooltipAction.Show)
            ShowWarning(TooltipData.Hide);
        else if (ModelRoot.SettingsManager.SetLocaleEnabled(_locale, !IsEnabled))
        {
            // At once: the page may be open on another device too, whose next choice would undo this one.
            ModelRoot.SettingsManager.UpdateLocalesForUser();
            ModelRoot.SettingsManager.SaveAndNotify();
        }
        else
            ShowWarning(TooltipData.Show());
    }

    public void HideTooltip(SceneObject tooltip) => ShowWarning(TooltipData.Hide);

    public void OnDefaultSelect() => ModelRoot.SettingsManager.SetDefaultLocale(_locale);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Set before the subscription and the first Refresh, because the properties they announce
        // depend on it.
        _locale = (LocaleCode)data[0]!;
        base.InitializeInternal(parent, data);
        Events.Add<SettingsUpdatedEvent>(Refresh);
        NotifyPropertyChanged(nameof(LanguageName));
        Refresh();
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
