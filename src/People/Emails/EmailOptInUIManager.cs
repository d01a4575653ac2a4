/*
 * Offers the question about news by mail as a popup and carries the answer to the messaging
 * service. IsConsentNeeded is the condition of the popup; the dialog then calls
 * SetEmailOptInStatus and learns whether the service took the answer.
 */
using Brisko.Plenk.Services.Messaging;

namespace Lexaloo.People;

/// <summary>Asks players with an address whether they want news by mail, if the messaging service wants to know.</summary>
public sealed class EmailOptInUIManager : InjectableBase, IPopupSource
{
    private readonly ExvoManager _experiments;
    private readonly MessagingServiceBase _mail;
    private readonly UserManager _users;
    private readonly DialogManager _dialogs;

    public EmailOptInUIManager(
        ExvoManager experiments,
        MessagingServiceBase mail,
        UserManager users,
        DialogManager dialogs
    )
    {
        (_experiments, _mail, _users, _dialogs) = (experiments, mail, users, dialogs);
        Init(experiments, users, dialogs);
    }

    public IEnumerable<PopupConfig> Popups =>
        [new("EmailOptin", IsConsentNeeded, () => _dialogs.SpawnDialogWithData<EmailOptInDialogViewModel>())];

    /// <summary>
    /// Without a current user the result is false and the service isn't called; the dialog shows
    /// that like a failed request.
    /// </summary>
    public async Task<bool> SetEmailOptInStatus(bool hasUserOptedIn) =>
        _users.CurrentUser is not null
        && (await _mail.SetOptInStatus(hasUserOptedIn, OptOutStatusInputType.GameFlow)).IsSuccessful;

    /// <summary>
    /// The order matters: the service is asked only inside the experiment and with an address that
    /// isn't empty. A request that fails counts as no need to ask.
    /// </summary>
    private async Task<bool> IsConsentNeeded() =>
        _experiments.IsOn(ExvoOptimizations.EmailOptIn)
        && _users.CurrentUserProfile.Value?.Email is { Length: > 0 } address
        && await _mail.ShouldShowConsentPrompt(address, null, checkForDoubleOptIn: false)
            is { IsSuccessful: true, SuccessValue.ShowConsent: true };
}
