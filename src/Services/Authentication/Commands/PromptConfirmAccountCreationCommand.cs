using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Asks whether to make an account for the address, and whether the player wants e-mails.</summary>
internal sealed class PromptConfirmAccountCreationCommand(LoginCredentials login, ConsentSettings consent)
    : IdentityCommandBase<OptInChoice>(IdentityErrorCategory.AccountCreation)
{
    protected override async Task<Result<OptInChoice, IdentityErrorInfo>> OnExecute()
    {
        var address = login.Identifier!;
        var showConsent = consent.DisplayOptIn;
        var context = showConsent ? "optin_requested" : "na";
        Tracking.FlowStep(login.Type, TrackFlowState.CreateConfirm, TrackPromptAction.View, context);
        var answer = await CallbackMapper.OnConfirmCreateAccount(address, consent);
        if (!answer.Confirmed)
        {
            Tracking.FlowStep(login.Type, TrackFlowState.CreateConfirm, TrackPromptAction.Cancel, context);
            return Error(IdentityError.Canceled, "User doesn't confirm creating account with email.", login);
        }

        var choice = showConsent ? answer.OptInChoice : OptInChoice.NoChoice;
        Tracking.FlowStep(
            login.Type,
            TrackFlowState.CreateConfirm,
            TrackPromptAction.Submit,
            AuthenticationFlowTracking.OptInDecisionContext(choice)
        );
        return Success(choice);
    }
}
