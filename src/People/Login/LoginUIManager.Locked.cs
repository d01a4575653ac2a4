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
            ShowSuspended(eventData.Pid);
        });

    public void OnEvent(AccountBlockedEvent eventData) =>
        Lock(() =>
        {
            ComplianceTaxonomy.TrackDeleteDialogViewed();
            ShowLocked("AccountBlockedDialog", () =>
            {
                ComplianceTaxonomy.TrackDeleteDialogClicked();
                return _portal()?.OpenPortalURL(eventData.Pid) ?? Task.CompletedTask;
            });
        });

    public void OnEvent(AccountDeletedEvent eventData) => Lock(() => ShowLocked("AccountDeletedDialog"));

    public void OnEvent(AccountBannedEvent eventData) => Lock(() => ShowBanned(eventData.Pid));

    public void OnEvent(AccountBannedCtaPressedEvent eventData)
    {
        PlayerSafetyTaxonomy.TrackPlayerSafetyBannedPlayerDialogContinue();
        LeaveBanned(eventData).DoNotAwait(Log<LoginUIManager>.Instance);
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

    private void ShowBanned(Pid player) => _dialogs.SpawnDialogWithData<AccountBannedDialogViewModel>(player);

    private async Task LeaveBanned(AccountBannedCtaPressedEvent answer)
    {
        // Whoever has come back from the terms is there already.
        if (IsLocked)
            await CloseAndReturnToLoginAsync();
        if (!answer.WantsTerms)
            return;
        await _dialogs.ShowTermsOfService(_config()).UntilClosed();
        // His number stands there.
        if (!_login.IsLoggedIn.Value)
            ShowBanned(answer.Pid);
    }

    private void ShowSuspended(Pid player) => ShowLocked("AccountSuspendedDialog", () => Help(player), player);

    private async Task Help(Pid player)
    {
        if (_support() is not { } support)
            return;
        await support.ShowFAQ();
        // His number stands there.
        if (!_login.IsLoggedIn.Value)
            ShowSuspended(player);
    }

    /// <param name="help">Where the main button leads, once the title screen stands.</param>
    private void ShowLocked(string dialogId, Func<Task>? help = null, Pid player = default) =>
        TellAndLeave(dialogId, help, player).DoNotAwait(Log<LoginUIManager>.Instance);

    private async Task TellAndLeave(string dialogId, Func<Task>? help, Pid player)
    {
        var answer = await _dialogs.Ask(dialogId, ("vrid", player));
        // Whoever has come back from the help is there already.
        if (IsLocked)
            await CloseAndReturnToLoginAsync();
        if (answer == true && help is not null)
            await help();
    }
}
