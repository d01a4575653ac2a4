using Brisko.ObservableFramework;
using Lexaloo.Common.Localisation;

namespace Lexaloo.Game;

public sealed class SettingsManagerModel
{
    /// <summary>What is missing is off.</summary>
    public Dictionary<SettingsListItem, Observable<bool>> SettingsState { get; } = [];

    /// <summary>Whether the player plays in each language.</summary>
    public Dictionary<LocaleCode, bool> LocaleState { get; } =
        SettingsManager.OrderedSupportedLocales.ToDictionary(locale => locale, _ => false);

    public LocaleCode DefaultLocale { get; set; }

    /// <summary>The day on which the settings were last counted.</summary>
    public DateTime LastRecordedSessionTaxonomyDate { get; set; }

    /// <summary>What the player changed and the back end hasn't answered.</summary>
    public UnsentSettings? Unsent { get; set; }
}
