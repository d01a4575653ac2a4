using Brisko.Core.Util;

namespace Lexaloo.People;

// What the player sees when the back end lets his account play no more. Each way on leads to the title screen.
public sealed partial class LoginUIManager
    : IEventSubscriber<AccountSuspendedEvent>,
        IEventSubscriber<AccountBlockedEvent>,
        IEventSubscriber<AccountDeletedEvent>,
        IEventSubscriber<AccountBannedEvent>,
        IEventSubscriber<AccountBannedCtaPressedEvent>
{
    private bool IsLocked => _login.CurrentState.Value == LoginState.Locked;

    public void OnEvent(AccountSuspendedEvent eventData) =>
        Lock(() =>
        {
            ComplianceTaxonomy.TrackSuspendDialogViewed();
            ShowLocked("AccountSuspendedDialog", () => _support()?.ShowFAQ(), eventData.Pid);
        });

    public void OnEvent(AccountBlockedEvent eventData) =>
        Lock(() =>
        {
            ComplianceTaxonomy.TrackDeleteDialogViewed();
            ShowLocked("AccountBlockedDialog", () =>
            {
                ComplianceTaxonomy.TrackDeleteDialogClicked();
                _portal()?.OpenPortalURL(eventData.Pid).DoNotAwait(Log<LoginUIManager>.Instance);
            });
        });

    public void OnEvent(AccountDeletedEvent eventData) => Lock(() => ShowLocked("AccountDeletedDialog"));

    public void OnEvent(AccountBannedEvent eventData) =>
        Lock(() => _dialogs.SpawnDialogWithData<AccountBannedDialogViewModel>(eventData.Pid));

    public void OnEvent(AccountBannedCtaPressedEvent eventData)
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyBannedPlayerDialogContinue();
        LeaveBanned(eventData.WantsTerms).DoNotAwait(Log<LoginUIManager>.Instance);
    }

    public async Task CloseAndReturnToLoginAsync()
    {
        _dialogs.CloseAllEligibleDialogs(animateOut: true);
        await _navigation.WhenNotNavigating;
        await _login.Logout();
    }

    /// <summary>What he reads then comes first: no other dialog opens for somebody who is locked out.</summary>
    private void Lock(Action tell)
    {
        if (IsLocked)
            return;
        // The page for the code waits for the login that ends here, and would keep the message behind it.
        GameEventBus.Instance.Dispatch(new RequestAuthCodeDialogCloseEvent());
        tell();
        _login.Lock();
    }

    private async Task LeaveBanned(bool wantsTerms)
    {
        await CloseAndReturnToLoginAsync();
        if (wantsTerms)
            _dialogs.ShowTermsOfService(_config());
    }

    /// <param name="help">Where the main button leads, once the title screen stands.</param>
    private void ShowLocked(string dialogId, Action? help = null, Pid player = default) =>
        TellAndLeave(dialogId, help, player).DoNotAwait(Log<LoginUIManager>.Instance);

    private async Task TellAndLeave(string dialogId, Action? help, Pid player)
    {
        var answer = await _dialogs.Ask(dialogId, ("vrid", player));
        await CloseAndReturnToLoginAsync();
        if (answer == true)
            help?.Invoke();
    }
}
