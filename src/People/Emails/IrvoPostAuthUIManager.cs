/*
 * Hears PromptAuthCodeEvent and decides how the player is asked for a code. While
 * IrvoPostAuthManager has an address pending, he is first asked whether he wants to confirm it
 * now; for a mere verification the code screen opens at once; other prompts are left alone. Both
 * ways lead to AskForCode, which gives the flow to AuthCodeUIManager, opens the screen and waits
 * for the flow to end. The static methods show banners, of which only the verified one is used by
 * this class itself.
 */
using Brisko.Authentication;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.People;

/// <summary>Asks a player who is logged in for the codes that prove his address.</summary>
public sealed class IrvoPostAuthUIManager : InjectableBase, IEventSubscriber<PromptAuthCodeEvent>
{
    private readonly NavigationManager _navigation;
    private readonly DialogManager _dialogs;
    private readonly AuthCodeUIManager _authCodes;
    private readonly IrvoPostAuthManager _emails;

    public IrvoPostAuthUIManager(
        NavigationManager navigation,
        DialogManager dialogs,
        AuthCodeUIManager authCodes,
        IrvoPostAuthManager emails
    )
    {
        _navigation = navigation;
        _dialogs = dialogs;
        _authCodes = authCodes;
        _emails = emails;
        Init(navigation, dialogs, authCodes, emails);
    }

    public void OnEvent(PromptAuthCodeEvent prompt)
    {
        var flow = prompt.AuthCodeFlow;
        // Tested first, so a prompt during a change gets the question whatever its AuthContext is.
        if (_emails.IsAddOrUpdateEmailPending)
            PromptToConfirmVerifyAsync(flow).DoNotAwait(Log<IrvoPostAuthUIManager>.Instance);
        else if (flow.AuthContext == AuthContext.Verify)
            AskForCode(flow).DoNotAwait(Log<IrvoPostAuthUIManager>.Instance);
    }

    /// <summary>Ends when the player has read it.</summary>
    public Task ShowCheckEmailDialog(string emailAddress) =>
        _dialogs.Ask("CheckEmailDialog", ("email", emailAddress), ("emailLink", emailAddress));

    public static void ShowAccountUpdatedInlineNotification() => ShowInlineNotification("irvo_inline_account_updated");

    public static void ShowAccountVerifiedInlineNotification() =>
        ShowInlineNotification("irvo_inline_account_verified");

    public static void ShowAccountUpdatedAndVerifiedInlineNotification() =>
        ShowInlineNotification("irvo_inline_account_updated_verified");

    public static void ShowAccountUpdatedWithErrorsInlineNotification() =>
        ShowInlineNotification("irvo_inline_account_updated_errors");

    protected override void InitializeInternal() => Events.Add<PromptAuthCodeEvent>(this);

    private static void ShowInlineNotification(string message) =>
        new StandardInlineNotificationConfig
        {
            MessageLocKey = message,
            Icon = AssetRef.Of("icons/check-circle"),
            Rank = BannerRank.Answer,
            FeatureKey = InlineNotificationFeatureKey.IrvoPostAuth,
        }.Show();

    /// <summary>A new address stays as it was typed only if the player confirms it now.</summary>
    private async Task PromptToConfirmVerifyAsync(BriskoAccountAuthCodeFlow flow)
    {
        // The task is awaited only after the count below, so the step is counted when the question
        // is put and not when it is answered.
        var answer = _dialogs.Ask("IrvoVerifyEmailDialog", ("email", flow.Identifier));
        IrvoPostAuthTaxonomy.TrackEmailSubmitSuccess(hasEmail: true);
        // Only a clear yes goes on to the code; any other answer gives the change up.
        if (await answer == true)
        {
            await AskForCode(flow);
            return;
        }
        IrvoPostAuthTaxonomy.TrackEmailEditCancel(hasEmail: true);
        // Listeners hear that the address is reverted before the flow is cancelled.
        GameEventBus.Instance.Dispatch(PostAuthUpdateEmailRevertedEvent.Instance);
        flow.Cancel();
    }

    private async Task AskForCode(BriskoAccountAuthCodeFlow flow)
    {
        // Set before the navigation, so that AuthCodeUIManager already has the flow when the
        // screen opens.
        _authCodes.SetAuthCodeContext(flow);
        var parameters = new LoginNavigationRouteParameters { AuthCodeFlow = flow };
        // Without the screen nobody could enter a code, so the flow is cancelled instead of being
        // left to wait.
        if (!await _navigation.NavigateToAsync(NavigationRoute.PostAuthPromptAuthCode, parameters))
            _authCodes.CancelAuthCodeFlow();
        // A flow that ends with null gets neither the request to close the code dialog nor a
        // banner.
        if (await flow.CompletionTask == null)
            return;
        GameEventBus.Instance.Dispatch(new RequestAuthCodeDialogCloseEvent());
        // A change of address also passes here, but in another context it gets no banner from this
        // method.
        if (flow.AuthContext == AuthContext.Verify)
            ShowAccountVerifiedInlineNotification();
    }
}
