using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

// What a guest is asked before he leaves his games, and where he may keep them.
public sealed partial class LoginUIManager
{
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
