/*
 * Turns what happens around logins into analytics events. Plain counts go through Counters.Count
 * with fixed leading strings, while events that tie a device, player or vrid to the build go to
 * the analytics manager reached through the model root. The methods share one static field, the
 * last dialog type seen or chosen, which the account conflict event reads later, so the view or
 * choice has to be tracked before the conflict it leads to. Names of dialogs come from a table
 * that is indexed by the numeric value of the dialog type.
 */
using Brisko.Authentication;
using Brisko.Core.Platform;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;

namespace Lexaloo.Game;

/// <summary>What is counted of logins.</summary>
public static class LoginTaxonomy
{
    private const string IrvoAuth = "irvo_auth";
    private const string GuestAuth = "guest_auth";
    private const string TitleScreen = "title_screen";

    // With whom the event says that the dialog's source was, and the group that some sources need besides.
    private static readonly (string Name, string? Long, string? Clazz)[] Dialogs =
    [
        (TitleScreen, null, null),
        ("login_confirm", null, null),
        ("game_cap", null, null),
        ("coin_wallet", null, "nonpayer"),
        ("coin_wallet", null, "payer"),
        ("login_reminder", null, null),
        ("chat_enable", "chat_enable_pvp", "pvp"),
        ("chat_enable", "chat_enable_clubs", "clubs"),
        ("private_clubs", null, null),
        ("profile", null, null),
        ("settings_screen", null, null),
        ("edit_profile", null, null),
    ];

    /// <summary>The last one that was seen or chosen.</summary>
    private static GuestAuthDialogType _lastUsedDialogType;

    /// <summary>
    /// Null while there is no model root. Callers use it with "?.", so the associate event is then
    /// skipped and its arguments aren't evaluated.
    /// </summary>
    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    private static DeviceInfoBase? Device => ModelRoot.Instance?.Plenk.Get<DeviceInfoBase>();

    private static string? BuildVersion => ModelRoot.Instance?.Plenk.Get<QSRServiceSettings>().BundleVersion;

    /// <summary>
    /// Takes no dialog type: it names the one remembered by the last view or choice. After a view
    /// of the entry with "chat_enable" and "pvp", clazz is "chat_enable_pvp".
    /// </summary>
    public static void TrackGuestAuthAccountConflictDialog(string action) =>
        Counters.Count("account_conflict", action, clazz: LongName(_lastUsedDialogType));

    /// <param name="loginOption">What the player chose, for actions that begin with "signup".</param>
    public static void TrackGuestAuthDialog(string action, GuestAuthDialogType dialogType, string? loginOption = null)
    {
        // Other actions leave the remembered dialog as it is, so a conflict is put down to the
        // dialog that was last viewed, or chosen elsewhere in this class.
        if (action == "view")
            _lastUsedDialogType = dialogType;
        // Signup actions need the last argument for the login option. The group that otherwise
        // stands there has to move into the name, which is why they use the long one.
        var isSignup = action.StartsWith("signup", StringComparison.Ordinal);
        // The cast makes the order of the table part of the contract: a new dialog type needs its
        // entry at the same position, and a value beyond the table throws
        // IndexOutOfRangeException.
        var (name, _, clazz) = Dialogs[(int)dialogType];
        // For type 6, "view" counts "chat_enable" with "pvp", but "signup_x" with option "email"
        // counts "chat_enable_pvp" with "email". Both coin_wallet entries have no long name, so a
        // signup from either counts "coin_wallet".
        Counters.Count(GuestAuth, action, isSignup ? LongName(dialogType) : name, isSignup ? loginOption : clazz);
    }

    public static void TrackGuestAuthDialogConfirmation(string action, GuestAuthDialogType dialogType) =>
        Counters.Count(GuestAuth, action, "confirmation_screen", LongName(dialogType));

    public static void TrackGuestAuthGameCapLimitReached() =>
        Counters.Count(GuestAuth, "limit_reached", clazz: "game_cap");

    public static void TrackGuestAuthCoinCapLimitReached() =>
        Counters.Count(GuestAuth, "limit_reached", clazz: "coin_wallet");

    /// <param name="step">"viewed", "submit", "success", "forgot" or "cancel".</param>
    public static void TrackPassword(string step) => Counters.Count(IrvoAuth, "email", "password", step);

    /// <summary>
    /// Extends the sequence of TrackPassword with the step "fail" and adds the reason as one more
    /// level.
    /// </summary>
    public static void TrackPasswordFail(string reason) =>
        Counters.Count(IrvoAuth, "email", "password", "fail", reason);

    public static void TrackPlayerSeesPasswordScreenWhileLoggingIn() =>
        Counters.Count(IrvoAuth, "password", clazz: "view");

    public static void TrackNavigateToPasswordFromAuthCodeScreen() =>
        Counters.Count("irvo_kickbox", "click", "password", "from_auth_code");

    public static void TrackAnonSessionCreateAttempt(AuthenticationMethod method, Pid player) =>
        Counters.Count(IrvoAuth, BuildVersion, method.ToString(), "auth_anon", genus: player.ToString());

    /// <summary>
    /// Passes the title screen as source, so this also makes the title screen the remembered
    /// dialog.
    /// </summary>
    public static void TrackGuestAuthPlayAsGuest() => TrackGuestAuthSignInWith("guest_login", TitleScreen);

    public static void TrackGuestAuthSignInWith(string signInOption, string source)
    {
        // Only the title screen is remembered here, as a source is plain text that doesn't map
        // back to a dialog type. Callers with another source set the field themselves, as
        // TrackGuestAuthSettingsOptions does.
        if (source == TitleScreen)
            _lastUsedDialogType = GuestAuthDialogType.GuestAuthTitleScreen;
        Counters.Count(IrvoAuth, "signup", signInOption, "submit", source);
    }

    /// <param name="viewedOrClicked">"viewed" or "clicked".</param>
    public static void TrackGuestAuthSettingsOptions(
        GuestAuthDialogType dialogType,
        string viewedOrClicked,
        string option
    )
    {
        // Each type other than the settings one is counted as "edit_profile", so callers should
        // pass only these two.
        var source = dialogType == GuestAuthDialogType.GuestAuthSettings ? "settings" : "edit_profile";
        var isClicked = viewedOrClicked == "clicked";
        if (isClicked)
        {
            // Has to be set here, because the call below gets "settings" or "edit_profile" as its
            // source and so leaves the field alone.
            _lastUsedDialogType = dialogType;
            TrackGuestAuthSignInWith(option, source);
        }
        // A click counts twice, once as a signup above and once here with its option. A view
        // counts only here, with null in place of the option, so that views aren't split by
        // option.
        Counters.Count("flows", source, "login", isClicked ? option : null, viewedOrClicked);
    }

    public static void TrackGuestAuthProfileOptions(string viewedOrClicked) =>
        Counters.Count("flows", "profiles", "connect_account", viewedOrClicked);

    public static void TrackGuestAuthPostTitleLoginStat(bool isGuest) =>
        Counters.Count("session_stats", "login_type", isGuest ? "guest" : "authenticated");

    /// <param name="problem">Null for none.</param>
    public static void TrackFacebookConnect(LoginError? problem) =>
        Counters.Count(
            "session_stats",
            "facebook",
            "connect",
            problem is null ? "success" : "failure",
            value: (long?)problem
        );

    /// <summary>
    /// Ties this device to a player on another network: the network's number goes into value2 and
    /// the player's id into value3. Without device info the phylum and value1 are null, and clazz
    /// is a single space.
    /// </summary>
    public static void TrackSocialNetworkIdMapping(Snid mappedSnid, long mappedPid) =>
        Analytics?.LogAssociateEvent(
            "snuid_device_mapping",
            Snid.Brisko,
            kingdom: BuildVersion,
            phylum: Device?.OperatingSystemVersion?.ToString(),
            clazz: $"{Device?.Manufacturer} {Device?.DeviceModel}",
            value1: Device?.DeviceUniqueIdentifier,
            value2: (int)mappedSnid,
            value3: mappedPid
        );

    /// <summary>
    /// The flag only chooses the phylum: true gives "pre_auth_player", false gives "guest_player".
    /// The vrid must be read before the login changes it, since this method only passes on what it
    /// gets.
    /// </summary>
    public static void TrackGuestAuthAssociateLoginWithVridChange(long? preLoginVrid, bool fromLoginScreen) =>
        Analytics?.LogAssociateEvent(
            "pre_auth_vrid_mapping_login",
            kingdom: BuildVersion,
            phylum: fromLoginScreen ? "pre_auth_player" : "guest_player",
            value2: preLoginVrid
        );

    public static void TrackGuestAuthAssociateLogoutWithVridChange(long? preLogoutVrid) =>
        Analytics?.LogAssociateEvent("pre_auth_vrid_mapping_logout", kingdom: BuildVersion, value2: preLogoutVrid);

    public static void TrackGuestAuthAssociateGuestLoginWithVridChange() =>
        Analytics?.LogAssociateEvent("lxo_guest_auth", kingdom: "login_as_guest", phylum: BuildVersion);

    /// <param name="type">How an earlier app's player is looked for.</param>
    public static void TrackAuthRecoveryFlow(string type, string state, string? failureReason = null) =>
        Counters.Count("auth_migration_tracking", type, state, failureReason, Device?.DeviceUniqueIdentifier);

    /// <summary>
    /// Falls back to the short name where the table has no long one: type 7 gives
    /// "chat_enable_clubs", type 0 gives "title_screen".
    /// </summary>
    private static string LongName(GuestAuthDialogType type) => Dialogs[(int)type].Long ?? Dialogs[(int)type].Name;
}
