using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Brisko.Authentication;

/// <summary>Asks the player for the new address of his account.</summary>
internal sealed class PromptEmailChangeCommand() : AccountCommandBase(IdentityErrorCategory.EmailUpdate)
{
    protected override Task<Result<AccountDetails, IdentityErrorInfo>> OnExecute()
    {
        var flow = new BriskoAccountLoginFlow(
            AuthenticationMethod.BriskoEmailUnverified,
            Tracking.EmailEditAction,
            login => Launch(new UpdateEmailCommand(login))
        );
        Tracking.EmailEditAction(TrackPromptAction.View);
        Settings.Callbacks.OnPromptEmailChange(flow);
        return flow.CompletionTask;
    }
}
