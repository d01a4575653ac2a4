/*
 * Turns the steps of adding, changing and confirming an address into calls of Count, which comes
 * from Counters through the static using. The first name separates the two cases: Auth for a first
 * address, Update for work on one that exists. Where a step occurs in both, CountEdit chooses by
 * hasEmail. The strings are the keys of the counts, so a changed string starts a new count.
 */
using Brisko.Plenk.Services.Identity;
using static Lexaloo.App.Counters;

namespace Lexaloo.People;

/// <summary>What is counted when a player who is logged in adds, changes or confirms an address.</summary>
/// <remarks>A first address counts as another way to log in; each later one as an update.</remarks>
public static class IrvoPostAuthTaxonomy
{
    private const string Auth = "irvo_auth";
    private const string Update = "irvo_update";
    private const string SettingsPage = "settings_page";

    public static void TrackViewEmailUpdateScreen() => Count(Update, "email_edit", "update", "view");

    public static void TrackEmailEditSubmit(bool hasEmail) => CountEdit("submit", hasEmail);

    public static void TrackEmailEditCancel(bool hasEmail) => CountEdit("cancel", hasEmail);

    public static void TrackEmailSubmitSuccess(bool hasEmail) => CountEdit("success", hasEmail);

    public static void TrackEmailEditFailed(string errorCode, bool hasEmail) => CountEdit("fail", hasEmail, errorCode);

    /// <summary>
    /// The last step under "email_updated"; the prompt for the code counts there as "view" and the
    /// sending of it as "submit".
    /// </summary>
    public static void TrackEmailVerificationQuaSuccess() => Count(Update, "email_edit", "email_updated", "success");

    public static void TrackEmailAlreadyExistsError() => Count(Update, "email_edit", "account_exists", "view");

    public static void TrackViewAuthCodePrompt() => Count(Update, "email_edit", "email_updated", "view");

    public static void TrackSubmitAuthCode() => Count(Update, "email_edit", "email_updated", "submit");

    public static void TrackViewVerifyCurrentEmail() => Count(Update, "email_link", "manual_verification", "view");

    /// <summary>
    /// "success" stands for the press alone, whatever becomes of the confirmation afterwards.
    /// </summary>
    public static void TrackPressVerifyCurrentEmail() => Count(Update, "email_link", "manual_verification", "success");

    public static void TrackAddEmailSavePress() => Count(Auth, "signup", "email", "submit", SettingsPage);

    /// <summary>
    /// Only Yes and No have names of their own; any other value is counted as "na".
    /// </summary>
    public static void TrackAddEmailAttachedToQua(OptInChoice optInStatus) =>
        Count(
            Auth,
            "email",
            "create",
            "success",
            optInStatus switch
            {
                OptInChoice.Yes => "optin",
                OptInChoice.No => "optout",
                _ => "na",
            }
        );

    public static void TrackAddEmailConfirmation() => Count(Auth, "email_link", "verification", "view", SettingsPage);

    public static void TrackAddEmailVerificationDialogCta() =>
        Count(Auth, "email_link", "verification", "success", SettingsPage);

    public static void TrackEmailVerifySubmit() => Count(Update, "settings_manage", "email_verify", "submit");

    /// <summary>
    /// TrackEmailEditFailed("taken", true) counts "irvo_update", "email_edit", "update", "fail",
    /// "taken". With false it counts "irvo_auth", "email", "connect", "fail", "taken".
    /// </summary>
    private static void CountEdit(string step, bool hasEmail, string? errorCode = null)
    {
        // Without an error code an update passes null as the last name, while a first address
        // passes "settings_page"; an error code takes the place of either.
        if (hasEmail)
            Count(Update, "email_edit", "update", step, errorCode);
        else
            Count(Auth, "email", "connect", step, errorCode ?? SettingsPage);
    }
}
