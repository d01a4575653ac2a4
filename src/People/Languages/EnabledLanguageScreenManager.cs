/*
 * Compares the language version in the configuration with the last one saved for the player, and
 * offers a popup while the saved one is lower. Popups hands out the check and the opening. The
 * dialog calls MarkLanguageSelectionDialogSeen when it initializes and gives its choice back
 * through UpdateSelectedLocales. DoLogin marks the current version as seen for accounts that
 * aren't quite new and have none saved.
 */
using System.Globalization;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Tells players once that the game has learnt new languages.</summary>
public sealed class EnabledLanguageScreenManager
    : InjectableBaseWithModel<EnabledLanguageScreenManagerModel>,
        IPopupSource
{
    private const long AccountAgeCheckInMinutes = 1;

    private readonly ConfigManager _config;
    private readonly UserManager _users;
    private readonly LoginManager _login;
    private readonly SettingsManager _settings;
    private readonly DialogManager _dialogs;
    private readonly IReadOnlyObservable<bool> _isOnline;

    public EnabledLanguageScreenManager(
        ConfigManager config,
        UserManager users,
        LoginManager login,
        SettingsManager settings,
        DialogManager dialogs,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_config, _users, _login, _settings) = (config, users, login, settings);
        (_dialogs, _isOnline) = (dialogs, isOnline);
        Init(config, users, login, settings);
    }

    public IEnumerable<PopupConfig> Popups => [new("LocLSD", ShouldShowEventDialogAsync, ShowNews)];

    /// <summary>
    /// A saved 1 against a configured 2 is true, and false once 2 is marked as seen. Without a
    /// readable version the comparison with null is false.
    /// </summary>
    public bool NewLanguageAvailable => Model.LastSeenVersion < CurrentVersion;

    /// <summary>The player has switched on more than the back end knows.</summary>
    public bool HasLocalChanges
    {
        get
        {
            // With EN and FR here and only EN there the result is true. Equal sets give false, and
            // so does a locale that only the back end has. Without a user the other set is empty,
            // so one enabled locale is enough.
            var here = SettingsManager.OrderedSupportedLocales.Where(_settings.GetIsLocaleEnabled).ToHashSet();
            var there = _users.CurrentUser?.EnabledLocales.Select(static locale => locale.Value).ToHashSet() ?? [];
            return there.IsProperSubsetOf(here);
        }
    }

    // Without a number there are no new languages.
    private double? CurrentVersion =>
        double.TryParse(
            _config.CurrentConfiguration.LastLanguageUpdateVersion,
            NumberStyles.Float | NumberStyles.AllowThousands,
            CultureInfo.InvariantCulture,
            out var version
        )
            ? version
            : null;

    public async Task<bool> ShouldShowEventDialogAsync()
    {
        await WhenInitialized;
        return _login.IsLoggedIn.Value
            && _isOnline.Value
            && _settings.GetDefaultLocale() != LocaleCode.EN
            && !HasLocalChanges
            && NewLanguageAvailable;
    }

    public DialogController? SpawnDialog() => _dialogs.SpawnDialogWithData<EnabledLanguageScreenViewModel>();

    private ShownPopup? ShowNews()
    {
        // Read before the dialog opens, because its initialization overwrites the number. The
        // callback puts the old one back, and the news counts as unseen again.
        var before = Model.LastSeenVersion;
        return SpawnDialog() is { } dialog ? new(dialog, () => Save(model => model.LastSeenVersion = before)) : null;
    }

    public void MarkLanguageSelectionDialogSeen()
    {
        // Without a readable version nothing is saved, and the last one stays.
        if (CurrentVersion is not { } version)
            return;
        Model.LastSeenVersion = version;
        Save();
    }

    /// <param name="locales">The default one stays, whether it is among them or not.</param>
    public void UpdateSelectedLocales(IReadOnlySet<LocaleCode> locales)
    {
        foreach (var locale in SettingsManager.OrderedSupportedLocales)
            if (locale != _settings.GetDefaultLocale())
                _settings.SetLocaleEnabled(locale, locales.Contains(locale));
        // Once after the loop, so that the whole choice goes out together and not locale by
        // locale.
        _settings.UpdateLocalesForUser();
    }

    /// <summary>
    /// Lets the next DoLogin look at the account's age again.
    /// </summary>
    protected override void DoLogout() => Model.CheckFirstTimeUser = false;

    // To players who come from another device, the languages aren't new.
    protected override async Task DoLogin()
    {
        if (Model.CheckFirstTimeUser)
            return;
        // The age can't be told before the user is there.
        await _users.WhenCurrentUser;
        if (
            Model.LastSeenVersion == 0
            && _users.CurrentUser?.CreatedAtTimestamp is { } created
            && (TimeUtils.ServerUnix() - created) / 60 > AccountAgeCheckInMinutes
        )
            MarkLanguageSelectionDialogSeen();
        // Set for new accounts too. Otherwise a later check in the same login could find the
        // account old enough and mark languages as seen that the player was never shown.
        Model.CheckFirstTimeUser = true;
        Save();
    }
}
