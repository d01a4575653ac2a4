using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Asks the player for the new address of his account.</summary>
internal sealed class PromptEmailChangeCommand() : AccountCommandBase(IdentityErrorCategory.EmailUpdate)
{
    protected override async Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        if (Settings.AuthFlowCallbacksLegacy is not { } callbacks)
            return Error(IdentityError.Preconditions, "The app's callbacks can't ask for a changed address.");
        var flow = new BriskoAccountLoginFlow(
            AuthenticationMethod.BriskoEmailUnverified,
            Tracking.EmailEditAction,
            login => Launch(new UpdateEmailCommand(login))
        );
        Tracking.EmailEditAction(TrackPromptAction.View);
        callbacks.OnPromptEmailChange(flow);
        return await flow.CompletionTask;
    }
}
