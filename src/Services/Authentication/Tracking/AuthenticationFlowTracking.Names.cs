using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

// What the events call things. The names of an enumeration stand in the order of its values; who reads the events knows
// them with their misspellings.
public sealed partial class AuthenticationFlowTracking
{
    private static readonly string[] MethodNames =
    [
        "sso",
        "email",
        "email",
        "email",
        "phone",
        "facebook_auth",
        "apple_auth",
        "google_auth",
        "draft5_anon",
        "siwa_auth",
        "google_auth",
        "line",
        "web_session",
        "linking_session",
        "steam_auth",
        "email",
        "snuid",
        "install_credentials",
    ];

    /// <summary>With the number of the first step that a player sees of each.</summary>
    private static readonly (string Name, int FirstStep)[] FlowStates =
    [
        ("refresh", 0),
        ("connect", 3),
        ("connect_frictionless", 3),
        ("create_confirm", 6),
        ("frictionless_choice", 6),
        ("create", 9),
        ("recover_with_creds", 12),
        ("account_recovery", 12),
        ("logout", 15),
        ("verify", 18),
        ("attribution_complete", 21),
    ];

    private static readonly string[] ActionNames =
    [
        "view",
        "cancel",
        "submit",
        "success",
        "fail",
        "resend",
        "confirm",
        "udpate",
    ];

    private static readonly string[] AuthCodeReasonNames =
    [
        "verification",
        "verification_existing",
        "security_challenge",
        "email_update",
        "verification_required",
        "email_attribution",
    ];

    private static readonly string[] AccountNames = ["game_account", "user_account"];

    private static readonly string[] SecurityMethodNames = ["facebook_auth", "auth_code", "password", "captcha"];

    private static readonly string[] PromptSourceNames =
    [
        "title_screen",
        "settings_page",
        "friends_list",
        "inbox",
        "interstitial",
        "level_leaderboard",
        "ftue",
        "reauthentication",
    ];

    private static readonly string[] SettingsActionNames =
    [
        "logout",
        "fb_disconnect",
        "email_verify",
        "email_update",
        "password_change",
        "email_attribute",
    ];

    private static string Name(AuthenticationMethod method)
    {
        if (Enum.IsDefined(method))
            return MethodNames[(int)method];
        Log<AuthenticationFlowTracking>.Error("Unexpected AuthenticationMethod: {0}", method);
        return "unknown_auth";
    }

    private static string Name(TrackFlowState state) => FlowStates[(int)state].Name;

    private static string Name(TrackPromptAction action) => ActionNames[(int)action];

    private static string Name(TrackAuthCodeReason reason) => AuthCodeReasonNames[(int)reason];

    private static string Name(TrackIrvoAccount account) => AccountNames[(int)account];

    private static string Name(SecurityMethodChoice choice) => SecurityMethodNames[(int)choice];

    private static string Name(TrackAuthenticationPromptSource source) => PromptSourceNames[(int)source];

    private static string Name(TrackSettingsAction action) => SettingsActionNames[(int)action];

    private static string Step(TrackFlowState state, TrackPromptAction action) =>
        StringUtil.ToStringInvariant(
            FlowStates[(int)state].FirstStep
                + action switch
                {
                    TrackPromptAction.View => 0,
                    TrackPromptAction.Cancel or TrackPromptAction.Submit => 1,
                    _ => 2,
                }
        );

    private static string EmailEditStep(TrackPromptAction action) =>
        action switch
        {
            TrackPromptAction.View => "1",
            TrackPromptAction.Success or TrackPromptAction.Fail => "3",
            _ => "2",
        };
}
