/*
 * Decides which rows the settings screen shows and what a tap on a row without a route opens.
 * GetSections filters the stored cells through IsOffered and groups them, afresh on each call, so
 * a changed login or feature state shows only when the screen asks again. OnNavigationPress takes
 * the item of a tapped row and starts Open, which opens what belongs to it and counts the tap for
 * some items. Managers that may be absent or are made later are held as functions and looked up at
 * the moment of use.
 */
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Knows which rows the settings screen has for the player, and where they lead.</summary>
public sealed class SettingsUIManager : InjectableBase
{
    private readonly IProtoDatabase _rows;
    /// <summary>
    /// Splits the rows by login: a guest gets the email button and no logout, other players the
    /// reverse.
    /// </summary>
    private readonly LoginManager _login;
    /// <summary>
    /// Only asked whether it knows a route. A cell that no other rule covers is offered if it has
    /// no route or if its route is found here.
    /// </summary>
    private readonly NavigationManager _navigation;
    private readonly DialogManager _dialogs;
    /// <summary>
    /// Decides whether the Ccpa row is offered, and fetches the PIN before two of the screens open.
    /// </summary>
    private readonly ComplianceManager _compliance;
    private readonly Func<PlayerSafetyUIManager> _safety;
    /// <summary>
    /// Only handed on, to the dialogs for the terms and the privacy policy.
    /// </summary>
    private readonly ConfigManager _config;
    private readonly Func<ICustomerSupport?> _support;
    /// <summary>
    /// Null counts as not supported, and the DesktopNotifs row is left out.
    /// </summary>
    private readonly Func<BriskoPushNotification?> _notices;
    /// <summary>
    /// Decides about two rows. DeluxeTileAnimations needs both an owned deluxe style and tiles that
    /// aren't simplified.
    /// </summary>
    private readonly CustomTilesManager _tiles;
    /// <summary>
    /// Null counts as not subscribed, so the row is left out.
    /// </summary>
    private readonly Func<SubscriptionsManager?> _subscriptions;
    private readonly Func<AdsManager?> _ads;
    /// <summary>
    /// Its ChatEnabled shows or hides ChatNotifs and GlobalChatSettings together.
    /// </summary>
    private readonly PlayerSafetyManager _talks;
    /// <summary>
    /// The PersonalizationSettings row needs both a manager from here and an Offerwall on it.
    /// </summary>
    private readonly Func<TapjoyOfferwallManager?> _offers;

    /// <param name="safety">Made later.</param>
    public SettingsUIManager(
        IProtoDatabase rows,
        LoginManager login,
        NavigationManager navigation,
        DialogManager dialogs,
        ComplianceManager compliance,
        Func<PlayerSafetyUIManager> safety,
        ConfigManager config,
        Func<ICustomerSupport?> support,
        Func<BriskoPushNotification?> notices,
        CustomTilesManager tiles,
        Func<SubscriptionsManager?> subscriptions,
        Func<AdsManager?> ads,
        PlayerSafetyManager talks,
        Func<TapjoyOfferwallManager?> offers
    )
    {
        (_talks, _offers) = (talks, offers);
        (_rows, _login, _navigation, _dialogs) = (rows, login, navigation, dialogs);
        (_compliance, _safety, _config, _support) = (compliance, safety, config, support);
        (_notices, _tiles, _subscriptions, _ads) = (notices, tiles, subscriptions, ads);
        Init(compliance, talks);
    }

    /// <returns>Those with at least one row.</returns>
    public IReadOnlyList<SettingsSectionModel> GetSections()
    {
        if (_login.IsGuestUser)
            LoginTaxonomy.TrackGuestAuthSettingsOptions(GuestAuthDialogType.GuestAuthSettings, "viewed", "");
        // Cells are sorted by Place before they are grouped, and GroupBy keeps that order within
        // each group. Cells with places 3, 1, 2 in sections B, A, B give A with 1, then B with 2
        // and 3, if A sorts before B. A section whose cells are all filtered out forms no group,
        // so none is empty.
        return
        [
            .. _rows
                .GetDataByType<ProtoSettingsCell>()
                .Values.Where(IsOffered)
                .OrderBy(static cell => cell.Place)
                .GroupBy(static cell => cell.Section)
                .OrderBy(static section => section.Key)
                .Select(static section => new SettingsSectionModel(section.Key, [.. section])),
        ];
    }

    /// <summary>
    /// Returns without waiting for Open, so the caller can't tell when the screen is there.
    /// </summary>
    public void OnNavigationPress(SettingsListItem item) => Open(item).DoNotAwait(Log<SettingsUIManager>.Instance);

    /// <summary>
    /// An item without a case here opens nothing and isn't counted.
    /// </summary>
    private async Task Open(SettingsListItem item)
    {
        switch (item)
        {
            case SettingsListItem.GlobalChatSettings:
                PlayerSafetyTaxonomy.TrackGoToGlobalChatFromSettings();
                _dialogs.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();
                break;
            case SettingsListItem.BlockList:
                SettingsTaxonomy.TrackBlockListCellPress();
                await _safety().UnblockUserFlow();
                break;
            case SettingsListItem.PersonalDataRequest:
                SettingsTaxonomy.TrackClickedPersonalDataRequest();
                // The wait covers the fetch alone, as the using holds just this one statement; it
                // has ended by the time the dialog is spawned.
                using (_dialogs.Waits.Begin())
                    await _compliance.FetchPin();
                _dialogs.SpawnDialogWithData<SettingsPersonalDataRequestViewModel>();
                break;
            case SettingsListItem.Ccpa:
                // Read before the portal opens, so the state counted is the one the player came
                // with.
                SettingsTaxonomy.TrackClickedCcpa(_compliance.CcpaOptInStatus == CCPAStatus.OptedIn);
                // The address of the portal is asked for only after this fetch has ended.
                await _compliance.FetchPin();
                var page = _dialogs.ShowSettingsWebviewScreen(
                    LocMain.SettingsCompliancePortal,
                    _compliance.GetCCPAUrl(),
                    asPlayer: true
                );
                // The choice may change while the page is open, so the state is fetched again only
                // once it is closed.
                await page.UntilClosed();
                await _compliance.FetchCcpaOptimization();
                break;
            case SettingsListItem.TermsOfService:
                _dialogs.ShowTermsOfService(_config);
                break;
            case SettingsListItem.PrivacyPolicy:
                _dialogs.ShowPrivacyPolicy(_config);
                break;
            case SettingsListItem.CMPPrivacy:
                // This dialog starts the ads manager's consent settings itself and closes when
                // they are done.
                _dialogs.SpawnDialogWithData<SettingsAdsViewModel>();
                break;
            case SettingsListItem.DesktopNotifs:
                _dialogs.SpawnDialogWithData<NotificationSettingsScreenViewModel>();
                break;
            case SettingsListItem.Subscriptions:
                _dialogs.SpawnDialogWithData<SubscriptionSettingsScreenViewModel>();
                break;
            case SettingsListItem.Help:
                SettingsTaxonomy.TrackClickedHelp();
                // Without a support manager nothing opens, though the tap has been counted.
                _support()?.ShowFAQ();
                break;
            case SettingsListItem.Languages:
                SettingsTaxonomy.TrackLanguageSelectorView();
                _dialogs.SpawnDialogWithData<SettingsEditLanguagesScreenViewModel>();
                break;
        }
    }

    /// <summary>A guest can keep their games, whom an address brings back can log out.</summary>
    private bool IsOffered(ProtoSettingsCell cell) =>
        cell.CellType switch
        {
            SettingsCellType.GuestAuthLoginEmailButton => _login.IsGuestUser,
            SettingsCellType.LogoutButton => !_login.IsGuestUser,
            SettingsCellType.FacebookConnectButton => _login.HasFacebook,
            _ when cell.Item == nameof(SettingsListItem.DesktopNotifs) => _notices()?.AreSupported == true,
            _ when cell.Item is nameof(SettingsListItem.ChatNotifs) or nameof(SettingsListItem.GlobalChatSettings) =>
                _talks.ChatEnabled,
            _ when cell.Item == nameof(SettingsListItem.WordOfTheDayNotifs) => LocUtils.IsEnglishLocale(),
            _ when cell.Item == nameof(SettingsListItem.DisplayTileStyles) => _tiles.IsCustomTilesExvoEnabled,
            _ when cell.Item == nameof(SettingsListItem.DeluxeTileAnimations) => _tiles.OwnsDeluxeTileStyle
                && !_tiles.IsDeluxeTilesSimplified,
            _ when cell.Item == nameof(SettingsListItem.Subscriptions) => _subscriptions()?.IsSubscribed == true,
            _ when cell.Item == nameof(SettingsListItem.CMPPrivacy) => _ads()?.IsCmpEnabled == true,
            // Nobody else chooses ads by what is known of the player.
            _ when cell.Item == nameof(SettingsListItem.PersonalizationSettings) => _offers()?.Offerwall is not null,
            _ when cell.Item == nameof(SettingsListItem.Ccpa) => _compliance.ShouldShowCcpaCell,
            _ => cell.Route == NavigationRoute.None || _navigation.GetProtoNavigationRoute(cell.Route) is not null,
        };
}
