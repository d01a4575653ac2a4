using Brisko.Authentication;

namespace Lexaloo.People;

// What a guest is asked before he leaves his games, and where he may keep them.
public sealed partial class LoginUIManager : IEventSubscriber<GuestAuthSurfaceGameCapDialogEvent>, IPopupSource
{
    private AddressUse _addressUse;

    /// <summary>The one for which somebody chose that, until he ends the login himself.</summary>
    private string? _newAddress;

    public IEnumerable<PopupConfig> Popups =>
        [
            new("GuestAuthCoinCapDialog", ShouldShowGuestAuthCoinCapDialog, ShowGuestAuthCoinCapDialog),
            new("GuestAuthReminderDialog", ShouldShowReminderDialog, () =>
                ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthReminderPrompt)
            ),
        ];

    private bool ShouldShowPlayAsGuestConfirmationDialog => IsEnabled("guest_auth_first_login_prompt");

    private bool ShouldShowReminderOptimization => IsEnabled("login_reminder");

    /// <summary>Offers a guest to keep his games.</summary>
    /// <param name="afterLogin">Leads back to what he wanted to do. It isn't called if he goes on as another player.</param>
    public DialogController? ShowGuestAuthDialog(GuestAuthDialogType type, Action? afterLogin = null)
    {
        LoginTaxonomy.TrackGuestAuthDialog("click", type);
        return _dialogs.SpawnDialogWithData<GuestAuthLoginDialogViewModel>(
            new GuestAuthLoginDialogViewModel.Parameters(type, afterLogin)
        );
    }

    /// <summary>The guest gets no more coins before he gives an address.</summary>
    public async Task<bool> ShouldShowGuestAuthCoinCapDialog()
    {
        await WhenInitialized;
        return _login.IsGuestUser && _economy().CoinBalance >= _economy().GetCoinCap();
    }

    public DialogController? ShowGuestAuthCoinCapDialog() =>
        ShowGuestAuthDialog(
            _users.CurrentUser?.UserData.ShouldShowCoinCap == true
                ? GuestAuthDialogType.GuestAuthCoinWallet
                : GuestAuthDialogType.GuestAuthCoinWalletPayer
        );

    public async Task<bool> ShouldShowReminderDialog()
    {
        await WhenInitialized;
        return _login.IsGuestUser && ShouldShowReminderOptimization;
    }

    /// <summary>The back end lets a guest begin no more games.</summary>
    public void OnEvent(GuestAuthSurfaceGameCapDialogEvent eventData)
    {
        LoginTaxonomy.TrackGuestAuthGameCapLimitReached();
        ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthGameCap);
    }

    private bool IsEnabled(string variable) => _experiments.IsOn(ExvoOptimizations.GuestAuth, variable);

    /// <summary>Asks what becomes of the games of a guest who has played.</summary>
    /// <param name="login">Nothing is asked any more when another one has taken its place.</param>
    /// <returns>Whether to go on with the address.</returns>
    private async Task<bool> MayLeaveGuest(string email, BriskoAccountLoginFlow? login)
    {
        // He needn't choose again when only the answer got lost.
        _addressUse = !_login.IsLoggedIn.Value && email == _newAddress ? AddressUse.OwnAccount : AddressUse.Attach;
        if (_addressUse == AddressUse.OwnAccount || !_login.IsGuestUser)
            return true;
        var isInUse = await _login.IsEmailInUse(email);
        // A guest who plays keeps his games on purpose.
        if (isInUse == false && _login.IsLoggedIn.Value)
            return true;
        var hasPlayed = await _hasPlayed;
        if (login != _pendingLoginFlow)
            return false;
        if (isInUse is null || hasPlayed is null)
        {
            ShowNoConnection();
            return false;
        }
        if (!isInUse.Value)
            return !hasPlayed.Value || await AskWhetherHeWasGuest(email);
        // Who plays sends first what waits.
        _addressUse = _login.IsLoggedIn.Value ? AddressUse.Conflict : AddressUse.OwnAccount;
        return !hasPlayed.Value || await MayGoOnAsOwner(email);
    }

    /// <summary>Whoever has a player under another address must hear that this one has none.</summary>
    private async Task<bool> BeginsPlayer(string email) =>
        !_login.IsLoggedIn.Value
        && await _login.IsEmailInUse(email) == false
        && (email == _newAddress || await _hasPlayed == false);

    private async Task<bool> MayGoOnAsOwner(string email)
    {
        while (true)
        {
            if (!await AskAboutEmailInUse(email))
                return false;
            // On the title screen nobody is in the middle of a game.
            if (!_login.IsLoggedIn.Value || await _dialogs.Ask("GuestAuthOverwriteDialog", ("email", email)) == true)
                return true;
        }
    }

    private async Task<bool> AskAboutEmailInUse(string email)
    {
        var goesOn = false;
        var dialog = _dialogs.SpawnDialogWithData<GuestAuthEmailInUseDialogViewModel>(
            new GuestAuthEmailInUseDialogViewModel.Parameters(email, () => goesOn = true)
        );
        await dialog.UntilClosed();
        LoginTaxonomy.TrackGuestAuthAccountConflictDialog(goesOn ? "click" : "cancel");
        return goesOn;
    }

    /// <summary>Whoever comes to the title screen with a new address may be the guest of this device, or somebody else.</summary>
    private async Task<bool> AskWhetherHeWasGuest(string email)
    {
        var keepsGames = await _dialogs.Ask("GuestAuthPlayedDialog", ("email", email));
        (_addressUse, _newAddress) = keepsGames == false ? (AddressUse.OwnAccount, email) : (AddressUse.Attach, null);
        return keepsGames != null;
    }

    /// <summary>Asks a guest who goes on as another player, when something of his can't be sent.</summary>
    private async Task<bool> MayLoseUnsent()
    {
        if (await _dialogs.Ask("GuestAuthUnsentDialog") == true)
            return true;
        // The screens of the login have nothing more to ask.
        _dialogs.CloseAllEligibleDialogs(animateOut: true);
        return false;
    }
}
