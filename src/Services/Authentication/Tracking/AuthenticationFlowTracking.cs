using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Brisko.Plenk.Services.Track;

namespace Brisko.Authentication;

/// <summary>Counts each step of a login. A context is a short text that names no player and holds no secret.</summary>
public sealed partial class AuthenticationFlowTracking(TrackServiceBase trackService)
{
    private const string CounterAuth = "irvo_auth";
    private const string CounterUpdate = "irvo_update";

    private int _sessionCounter = 1;

    public void FlowStep(
        AuthenticationMethod authMethod,
        TrackFlowState flowState,
        TrackPromptAction promptAction,
        string? contextOrError = null
    ) => FlowStep(Name(authMethod), flowState, promptAction, contextOrError);

    public void FlowStep(
        TrackIrvoAccount irvoAccount,
        TrackFlowState flowState,
        TrackPromptAction promptAction,
        string? contextOrError = null
    ) => FlowStep(Name(irvoAccount), flowState, promptAction, contextOrError);

    public void AuthCode(TrackAuthCodeReason reason, TrackPromptAction promptAction, string? contextOrError = null) =>
        Count(CounterAuth, "auth_code", Name(reason), Name(promptAction), contextOrError);

    public void EmailLink() => Count(CounterAuth, "email_link", "send", "success", null, "8");

    public void RecoverPrompt(IdentityErrorInfo error, TrackPromptAction promptAction, string? contextOrError = null)
    {
        if (error is { IdentityError: IdentityError.AttachConflict, LoginCredentials: { } login })
            Count(CounterAuth, Name(login.Type), "confirmation_switch_existing", Name(promptAction), contextOrError);
    }

    public void SecurityChallengePrompt(
        TrackPromptAction promptAction,
        SecurityMethodChoice? choice = null,
        string? contextOrError = null
    ) =>
        Count(
            CounterAuth,
            "security_challenge",
            "todo_reason",
            Name(promptAction),
            choice is { } method ? Name(method) : contextOrError,
            choice == null ? null : contextOrError
        );

    public void CaptchaChallengePrompt(TrackPromptAction promptAction, CaptchaChallengeFlowError? error = null)
    {
        var number = error is { } value ? StringUtil.ToStringInvariant((int)value) : null;
        Count(CounterAuth, "captcha", null, Name(promptAction), number, number);
    }

    public void AuthenticationPrompt(TrackAuthenticationPromptSource promptSource) =>
        Count(CounterAuth, "signup", null, "view", Name(promptSource), "2");

    /// <param name="authMethod">Null for a guest.</param>
    public void AuthenticationPrompt(TrackAuthenticationPromptSource promptSource, AuthenticationMethod? authMethod) =>
        Count(
            CounterAuth,
            "signup",
            authMethod is { } method ? Name(method) : "guest_login",
            "submit",
            Name(promptSource),
            "2"
        );

    public void SettingsAction(
        TrackSettingsAction settingsAction,
        TrackPromptAction promptAction = TrackPromptAction.Submit,
        string? contextOrError = null
    ) => Count(CounterUpdate, "settings_manage", Name(settingsAction), Name(promptAction), contextOrError, "2");

    public void EmailEditAction(TrackPromptAction action, string? contextOrError = null) =>
        Count(CounterUpdate, "email_edit", "update", Name(action), contextOrError, EmailEditStep(action));

    public void EmailEditVerifyAction(TrackPromptAction action, string? contextOrError = null) =>
        Count(CounterUpdate, "email_edit", "email_updated", Name(action), contextOrError, "4");

    public void EmailAttributionAction(TrackPromptAction action, string? contextOrError = null) =>
        Count(CounterUpdate, "email_attribution", "attribution", Name(action), contextOrError);

    public void EmailAttributionConfirmationAction(TrackPromptAction action, string? contextOrError = null) =>
        Count(CounterUpdate, "email_attribution", "attribution_confirmation", Name(action), contextOrError);

    /// <summary>Says that a guest went on as the player who is logged in now.</summary>
    public void AssociateAnonymousAccount(Pid anonymousAccountId) =>
        _ = trackService.LogAssociate(
            CounterAuth,
            "",
            new Taxonomy("anonymous_account", "associate", anonymousAccountId.ToString(), "")
        );

    public static string OptInDecisionContext(OptInChoice choice) =>
        choice switch
        {
            OptInChoice.No => "optout",
            OptInChoice.Yes => "optin",
            _ => "na",
        };

    private void FlowStep(
        string account,
        TrackFlowState flowState,
        TrackPromptAction promptAction,
        string? contextOrError
    ) =>
        Count(CounterAuth, account, Name(flowState), Name(promptAction), contextOrError, Step(flowState, promptAction));

    /// <summary>Events carry their number since the start of the app.</summary>
    private void Count(
        string counter,
        string? kingdom,
        string? phylum,
        string? clazz,
        string? family = null,
        string? genus = null
    ) => _ = trackService.LogCount(counter, _sessionCounter++, new Taxonomy(kingdom, phylum, clazz, family, genus));
}
