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

    private static IAnalyticsManager? Analytics => ModelRoot.Instance?.Find<IAnalyticsManager>();

    private static DeviceInfoBase? Device => ModelRoot.Instance?.Plenk.Get<DeviceInfoBase>();

    private static string? BuildVersion => ModelRoot.Instance?.Plenk.Get<QSRServiceSettings>().BundleVersion;

    public static void TrackGuestAuthAccountConflictDialog(string action) =>
        Analytics?.LogCounterEvent("account_conflict", kingdom: action, clazz: LongName(_lastUsedDialogType));

    /// <param name="loginOption">What the player chose, for actions that begin with "signup".</param>
    public static void TrackGuestAuthDialog(string action, GuestAuthDialogType dialogType, string? loginOption = null)
    {
        if (action == "view")
            _lastUsedDialogType = dialogType;
        var isSignup = action.StartsWith("signup", StringComparison.Ordinal);
        var (name, _, clazz) = Dialogs[(int)dialogType];
        Analytics?.LogCounterEvent(
            GuestAuth,
            kingdom: action,
            phylum: isSignup ? LongName(dialogType) : name,
            clazz: isSignup ? loginOption : clazz
        );
    }

    public static void TrackGuestAuthDialogConfirmation(string action, GuestAuthDialogType dialogType) =>
        Analytics?.LogCounterEvent(
            GuestAuth,
            kingdom: action,
            phylum: "confirmation_screen",
            clazz: LongName(dialogType)
        );

    public static void TrackGuestAuthGameCapLimitReached() =>
        Analytics?.LogCounterEvent(GuestAuth, kingdom: "limit_reached", clazz: "game_cap");

    public static void TrackGuestAuthCoinCapLimitReached() =>
        Analytics?.LogCounterEvent(GuestAuth, kingdom: "limit_reached", clazz: "coin_wallet");

    /// <param name="step">"viewed", "submit", "success", "forgot" or "cancel".</param>
    public static void TrackPassword(string step) =>
        Analytics?.LogCounterEvent(IrvoAuth, kingdom: "email", phylum: "password", clazz: step);

    public static void TrackPasswordFail(string reason) =>
        Analytics?.LogCounterEvent(IrvoAuth, kingdom: "email", phylum: "password", clazz: "fail", family: reason);

    public static void TrackPlayerSeesPasswordScreenWhileLoggingIn() =>
        Analytics?.LogCounterEvent(IrvoAuth, kingdom: "password", clazz: "view");

    public static void TrackNavigateToPasswordFromAuthCodeScreen() =>
        Analytics?.LogCounterEvent("irvo_kickbox", kingdom: "click", phylum: "password", clazz: "from_auth_code");

    public static void TrackAnonSessionCreateAttempt(AuthenticationMethod method, Pid player) =>
        Analytics?.LogCounterEvent(
            IrvoAuth,
            kingdom: BuildVersion,
            phylum: method.ToString(),
            clazz: "auth_anon",
            genus: player.ToString()
        );

    public static void TrackGuestAuthPlayAsGuest() => TrackGuestAuthSignInWith("guest_login", TitleScreen);

    public static void TrackGuestAuthSignInWith(string signInOption, string source)
    {
        if (source == TitleScreen)
            _lastUsedDialogType = GuestAuthDialogType.GuestAuthTitleScreen;
        Analytics?.LogCounterEvent(IrvoAuth, kingdom: "signup", phylum: signInOption, clazz: "submit", family: source);
    }

    /// <param name="viewedOrClicked">"viewed" or "clicked".</param>
    public static void TrackGuestAuthSettingsOptions(
        GuestAuthDialogType dialogType,
        string viewedOrClicked,
        string option
    )
    {
        var source = dialogType == GuestAuthDialogType.GuestAuthSettings ? "settings" : "edit_profile";
        var isClicked = viewedOrClicked == "clicked";
        if (isClicked)
        {
            _lastUsedDialogType = dialogType;
            TrackGuestAuthSignInWith(option, source);
        }
        Analytics?.LogCounterEvent(
            "flows",
            kingdom: source,
            phylum: "login",
            clazz: isClicked ? option : null,
            family: viewedOrClicked
        );
    }

    public static void TrackGuestAuthProfileOptions(string viewedOrClicked) =>
        Analytics?.LogCounterEvent("flows", kingdom: "profiles", phylum: "connect_account", clazz: viewedOrClicked);

    public static void TrackGuestAuthPostTitleLoginStat(bool isGuest) =>
        Analytics?.LogCounterEvent("session_stats", kingdom: "login_type", phylum: isGuest ? "guest" : "authenticated");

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
        Analytics?.LogCounterEvent(
            "auth_migration_tracking",
            kingdom: type,
            phylum: state,
            clazz: failureReason,
            family: Device?.DeviceUniqueIdentifier
        );

    private static string LongName(GuestAuthDialogType type) => Dialogs[(int)type].Long ?? Dialogs[(int)type].Name;
}
