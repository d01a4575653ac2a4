namespace Lexaloo.People;

// What a guest is asked before he leaves his games, and where he may keep them.
public sealed partial class LoginUIManager : IEventSubscriber<GuestAuthSurfaceGameCapDialogEvent>, IPopupSource
{
    private Action? _afterLogin;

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
    public void ShowGuestAuthDialog(GuestAuthDialogType type, Action? afterLogin = null)
    {
        _afterLogin = afterLogin;
        _dialogs.SpawnDialogWithData<GuestAuthLoginDialogViewModel>(new GuestAuthLoginDialogViewModel.Parameters(type));
        LoginTaxonomy.TrackGuestAuthDialog("click", type);
    }

    /// <summary>The guest gets no more coins before he gives an address.</summary>
    public async Task<bool> ShouldShowGuestAuthCoinCapDialog()
    {
        await WhenInitialized;
        return _login.IsGuestUser && _economy().CoinBalance >= _economy().GetCoinCap();
    }

    public void ShowGuestAuthCoinCapDialog() =>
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

    private bool IsEnabled(string variable) =>
        _experiments.GetOptimization(ExvoOptimizations.GuestAuth)?.GetOrDefaultVariable(variable, false) == true;

    private async Task GoOnAfterLogin()
    {
        if (_afterLogin is not { } goOn)
            return;
        _afterLogin = null;
        // The screens of the login lead back first.
        await _navigation.WhenNotNavigating;
        goOn();
    }

    /// <summary>Asks a guest who has played whether he wants to go on as the player of that address.</summary>
    private async Task<bool> MayLeaveGuest(string email)
    {
        if (!_login.IsGuestUser || !await _login.IsEmailInUse(email) || !await _login.CheckSessionVridExistsOnHqx())
            return true;
        while (true)
        {
            if (!await AskAboutEmailInUse(email))
                return false;
            // On the title screen nobody is in the middle of a game.
            if (!_login.IsLoggedIn.Value || await AskAboutOverwriting(email))
                return true;
        }
    }

    private async Task<bool> AskAboutEmailInUse(string email)
    {
        var goesOn = false;
        var dialog = _dialogs.SpawnDialogWithData<GuestAuthEmailInUseDialogViewModel>(
            new GuestAuthEmailInUseDialogViewModel.Parameters(email, () => goesOn = true)
        );
        await (dialog?.WhenClosed ?? Task.CompletedTask);
        LoginTaxonomy.TrackGuestAuthAccountConflictDialog(goesOn ? "click" : "cancel");
        return goesOn;
    }

    private async Task<bool> AskAboutOverwriting(string email)
    {
        var goesOn = false;
        var dialog = _dialogs.SpawnStandardDialog(
            _dialogs.GetStandardDialogDataForProtoId("GuestAuthOverwriteDialog") with
            {
                LocReplacements = new Dictionary<string, object?> { ["email"] = email },
                PrimaryCta = () => goesOn = true,
            }
        );
        await (dialog?.WhenClosed ?? Task.CompletedTask);
        return goesOn;
    }
}
