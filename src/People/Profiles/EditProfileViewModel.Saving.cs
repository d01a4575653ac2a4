using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.Identity;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Lexaloo.People;

// The profile goes to the game's back end, and an address to the accounts' service.
public sealed partial class EditProfileViewModel
{
    public bool IsCurrentlySaving { get; private set; }

    /// <summary>As the form began, or was last saved. The profile itself may have changed since, by an earlier form.</summary>
    private Dictionary<string, object?> _saved = [];

    /// <summary>Under the back end's names.</summary>
    private Dictionary<string, object?> Entries =>
        new()
        {
            ["username"] = UserName,
            ["first_name"] = FirstNameField.Text.Trim(),
            ["last_name"] = LastNameField.Text.Trim(),
            ["zip"] = ZipField.Text.Trim(),
            ["country_code"] = Country ?? "",
            ["gender"] = Gender,
            ["age"] = Age,
        };

    private Dictionary<string, object?> Changes
    {
        get
        {
            var changes = Entries
                .Where(entry => !Equals(entry.Value, _saved.GetValueOrDefault(entry.Key)))
                .ToDictionary();
            if (_photo is not null)
                changes["image"] = new { type = "image/jpg", content = Convert.ToBase64String(_photo) };
            if (PasswordField.Text is { Length: > 0 } password)
                changes["password"] = new { newPassword = password };
            return changes;
        }
    }

    private static IrvoPostAuthManager Emails => ModelRoot.IrvoPostAuthManager;

    public void OnSaveButtonPressed()
    {
        if (IsSaveEnabled)
            Begin(SaveProfileAsync);
    }

    public void OnVerifyButtonPressed()
    {
        IrvoPostAuthTaxonomy.TrackEmailVerifySubmit();
        Begin(() => GoTo(VerifyEmailAsync));
    }

    public void OnGuestAuthConnectPressed() =>
        Begin(() =>
            GoTo(static () =>
            {
                ModelRoot.LoginUIManager.ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthEditProfile);
                return Task.CompletedTask;
            })
        );

    /// <summary>One thing at a time.</summary>
    private void Begin(Func<Task> work)
    {
        if (!IsCurrentlySaving)
            Run(work).DoNotAwait(Log<EditProfileViewModel>.Instance);
    }

    private async Task Run(Func<Task> work)
    {
        SetSaving(true);
        try
        {
            await work();
        }
        finally
        {
            if (this.IsAlive())
                SetSaving(false);
        }
    }

    /// <summary>The next page takes the place of this form, so what he has typed is saved first.</summary>
    private async Task GoTo(Func<Task> page)
    {
        if ((!IsProfileValid || await SaveProfileDataAsync()) && this.IsAlive())
            await page();
    }

    private async Task SaveProfileAsync()
    {
        var (changesProfile, changesEmail) = (Changes.Count > 0, IsEmailChanged);
        if (!await SaveProfileDataAsync())
            return;
        var isSaved = await SaveEmailAsync();
        // Whoever takes the address back has saved the rest.
        if (changesProfile && (!changesEmail || !isSaved && !IsEmailChanged))
            IrvoPostAuthUIManager.ShowAccountUpdatedInlineNotification();
        else if (changesProfile && !isSaved)
            IrvoPostAuthUIManager.ShowAccountUpdatedWithErrorsInlineNotification();
        if (isSaved || changesProfile && !IsEmailChanged)
            await CloseForm(changesEmail);
    }

    /// <param name="changesEmail">The way back from the code leads to this form then, or to a new one.</param>
    private async Task CloseForm(bool changesEmail)
    {
        if (!changesEmail)
        {
            if (this.IsAlive())
                Close();
            return;
        }
        var navigation = ModelRoot.NavigationManager;
        await navigation.WhenNotNavigating;
        if (navigation.CurrentRoute.Value?.RouteName != NavigationRoute.EditProfile)
            navigation.Forget(NavigationRoute.EditProfile);
        ModelRoot.DialogManager.DialogStack.GetDialog<EditProfileViewModel>()?.Close();
    }

    private void SetSaving(bool isSaving)
    {
        IsCurrentlySaving = isSaving;
        NotifyEverything();
    }

    /// <returns>Whether the player can go on.</returns>
    private async Task<bool> SaveProfileDataAsync()
    {
        if (Changes is not { Count: > 0 } changes || UserModel is not { Profile: { } profile } self)
            return true;
        var entries = Entries;
        if (changes.ContainsKey("gender"))
            EditProfileTaxonomy.TrackGenderChangeSaved(Gender);
        EditProfileTaxonomy.TrackProfileEditedFields(changes.Keys);
        if (
            await ModelRoot.ProfileManager.UpdateProfile(profile, changes, answer => HandleRefusal(answer, changes))
            is null
        )
        {
            // His profile has shown what is refused.
            GameEventBus.Instance.Dispatch(new UsersUpdatedEvent(new HashSet<Pid> { self.BriskoAccountId }));
            if (ModelRoot.ProfileManager.IsOnItsWay(changes))
                await LeaveOnItsWay();
            return false;
        }
        EditProfileTaxonomy.TrackProfileSaveSuccess();
        if (changes.TryGetValue("username", out var name))
            ModelRoot.ProfileManager.OwnChanges.Make(() => self.Name = (string?)name);
        if (_photo is not null && Uri.TryCreate(profile.Image, UriKind.Absolute, out var address))
            ModelRoot.ExternalAssetManager.Keep(address, _photo);
        // The name that others see is made of it.
        self.Profile = profile;
        _photo = null;
        _saved = entries;
        GameEventBus.Instance.Dispatch(new UsersUpdatedEvent(new HashSet<Pid> { self.BriskoAccountId }));
        GameEventBus.Instance.Dispatch(new UsersRenamedEvent(new HashSet<Pid> { self.BriskoAccountId }));
        return true;
    }

    private async Task LeaveOnItsWay()
    {
        var dialog = ModelRoot.DialogManager.SpawnVerdictDialog(Verdict.Open);
        await dialog.UntilClosed();
        // An address that he has written too is still to be saved.
        if (!IsEmailChanged)
            await CloseForm(changesEmail: false);
    }

    private void HandleRefusal(string? answer, Dictionary<string, object?> changes)
    {
        if (IsNameTaken(answer))
        {
            EditProfileTaxonomy.TrackProfileSaveFailure("username");
            _takenName = changes.GetValueOrDefault("username") as string;
            // The form says it beside the name, unless he has left it.
            if (!this.IsAlive())
                ModelRoot.DialogManager.SpawnStandardDialog(
                    ModelRoot.DialogManager.GetStandardDialogDataForProtoId("ErrorDialogSaveProfile") with
                    {
                        BodyText = "edit_profile_name_taken",
                    }
                );
            return;
        }
        Log<EditProfileViewModel>.Error("The profile wasn't saved: {0}", answer);
        EditProfileTaxonomy.TrackProfileSaveFailure("unknown");
        ModelRoot.DialogManager.SpawnStandardDialog("ErrorDialogSaveProfile");
    }

    private static bool IsNameTaken(string? answer)
    {
        try
        {
            return answer is not null && JToken.Parse(answer) is JObject refusal && refusal.ContainsKey("username");
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <returns>Whether the player can go on.</returns>
    private async Task<bool> SaveEmailAsync()
    {
        if (!IsEmailChanged)
            return true;
        var (email, hadEmail) = (EmailField.Text.Trim(), Emails.HasIrvoEmail);
        // Players of other games may have this address too.
        if (hadEmail && !Emails.IsIrvoEmailVerified && await Emails.DoesAccountHaveMultipleBriskoGameAccountsAsync())
            return await VerifyExistingEmailAsync();
        if (!hadEmail)
            IrvoPostAuthTaxonomy.TrackAddEmailSavePress();
        IrvoPostAuthTaxonomy.TrackEmailEditSubmit(hadEmail);
        var answer = hadEmail ? await Emails.UpdateEmailAsync(email) : await Emails.AddEmailAsync(email);
        if (!answer.IsSuccessful)
        {
            HandleEmailRefusal(
                answer.ErrorValue?.Match(static _ => LoginError.Unknown, static error => error.LoginError)
                    ?? LoginError.Unknown,
                hadEmail
            );
            return false;
        }
        IrvoPostAuthTaxonomy.TrackEmailSubmitSuccess(hadEmail);
        if (hadEmail)
        {
            IrvoPostAuthTaxonomy.TrackEmailVerificationQuaSuccess();
            IrvoPostAuthUIManager.ShowAccountUpdatedAndVerifiedInlineNotification();
            return true;
        }
        IrvoPostAuthTaxonomy.TrackAddEmailAttachedToQua(OptInChoice.NoChoice);
        IrvoPostAuthTaxonomy.TrackAddEmailConfirmation();
        if (await VerifyEmailAsync())
            IrvoPostAuthTaxonomy.TrackAddEmailVerificationDialogCta();
        IrvoPostAuthUIManager.ShowAccountUpdatedInlineNotification();
        return true;
    }

    private void HandleEmailRefusal(LoginError error, bool hadEmail)
    {
        switch (error)
        {
            case LoginError.SecuringCanceledLogin:
                EmailField.Text = KnownEmail;
                EmailFieldState = GetKnownEmailState();
                return;
            case LoginError.InvalidEmailAddress:
                EmailFieldState = EmailFieldState.CantReach;
                break;
            case LoginError.AuthMethodAlreadyAttached:
                EmailFieldState = EmailFieldState.AlreadyInUse;
                IrvoPostAuthTaxonomy.TrackEmailAlreadyExistsError();
                return;
            case LoginError.RequestDenied:
                ModelRoot.DialogManager.SpawnStandardDialog("ErrorDialogTooManyCodes");
                break;
            default:
                ModelRoot.DialogManager.SpawnStandardDialog("ErrorDialogSaveProfile");
                break;
        }
        IrvoPostAuthTaxonomy.TrackEmailEditFailed($"{error}", hadEmail);
    }

    private async Task<bool> VerifyExistingEmailAsync()
    {
        var isWanted = false;
        IrvoPostAuthTaxonomy.TrackViewVerifyCurrentEmail();
        var dialog = ModelRoot.DialogManager.SpawnDialogWithData<IrvoVerifyEmailDialogViewModel>(() => isWanted = true);
        await dialog.UntilClosed();
        if (isWanted)
        {
            IrvoPostAuthTaxonomy.TrackPressVerifyCurrentEmail();
            return await VerifyEmailAsync();
        }
        EmailField.Text = KnownEmail;
        return false;
    }

    /// <returns>Whether a letter is on its way.</returns>
    private static async Task<bool> VerifyEmailAsync()
    {
        var answer = await Emails.SendVerificationEmailAsync();
        if (!answer.IsSuccessful)
        {
            var error = answer.ErrorInfo.Error.Error;
            if (error == VerifyError.RequestDenied)
                ModelRoot.DialogManager.SpawnStandardDialog("ErrorDialogTooManyCodes");
            else if (error != VerifyError.Cancelled)
                ModelRoot.DialogManager.SpawnStandardErrorDialog();
            return false;
        }
        await ModelRoot.IrvoPostAuthUIManager.ShowCheckEmailDialog(Emails.IrvoUserAccount?.Email?.Id ?? "");
        return true;
    }
}
