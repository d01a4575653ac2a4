/*
 * Opens the screens and dialogs of a login one by one with made-up data, without going through a
 * login. Most samples only spawn a dialog with the parameters that its view model expects, and the
 * private helpers share what differs in a single value. OldAddress is the exception: it
 * authenticates and changes the stored account first.
 */
using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;

namespace Lexaloo.People;

internal static class LoginSamples
{
    /// <summary>
    /// Used for each address shown here, so that no sample needs a real one.
    /// </summary>
    private const string Address = "ann@example.com";

    [Sample]
    public static void Title(ModelRoot root) =>
        Stage.Current.OpenScene(Content.Load<SceneObject>("scenes/Login").WaitInPlace()!);

    [Sample]
    public static void Email(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<LoginEmailViewModel>(
            new LoginNavigationRouteParameters { Email = Address }
        );

    [Sample]
    public static void Code(ModelRoot root) => ShowCode(root, beginsPlayer: false);

    [Sample]
    public static void CodeForNewPlayer(ModelRoot root) => ShowCode(root, beginsPlayer: true);

    /// <summary>
    /// Both callbacks of the flow succeed at once and ask no server. The context Recover is neither
    /// a change nor a check of an address, so the screen offers another address and asks whether a
    /// password will do.
    /// </summary>
    private static void ShowCode(ModelRoot root, bool beginsPlayer) =>
        root.DialogManager.SpawnDialogWithData<LoginPromptAuthCodeViewModel>(
            new LoginNavigationRouteParameters
            {
                AuthCodeFlow = new BriskoAccountAuthCodeFlow(
                    AuthenticationMethod.EmailToken,
                    root.Plenk.Get<AuthenticationFlowTracking>(),
                    Address,
                    AuthContext.Recover,
                    credentials => Task.FromResult(Result<LoginCredentials, IdentityErrorInfo>.Success(credentials)),
                    () => Task.FromResult(Result<IdentityErrorInfo>.Success())
                ),
                BeginsPlayer = beginsPlayer,
            }
        );

    [Sample]
    public static void Password(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<LoginEmailPasswordViewModel>(
            new LoginNavigationRouteParameters { Email = Address }
        );

    [Sample]
    public static void EmailInUse(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<GuestAuthEmailInUseDialogViewModel>(
            new GuestAuthEmailInUseDialogViewModel.Parameters(Address, () => { })
        );

    [Sample]
    public static void GuestHasPlayed(ModelRoot root) => ShowQuestion(root, "GuestAuthPlayedDialog");

    [Sample]
    public static void NotSent(ModelRoot root) => ShowQuestion(root, "GuestAuthUnsentDialog");

    [Sample]
    public static void KeepGames(ModelRoot root) => ShowGuestDialog(root, GuestAuthDialogType.GuestAuthProfile);

    /// <summary>
    /// The one type for which CanPlayAsGuest is true.
    /// </summary>
    [Sample]
    public static void FirstQuestion(ModelRoot root) => ShowGuestDialog(root, GuestAuthDialogType.GuestAuthLoginDialog);

    [Sample]
    public static void Banned(ModelRoot root) =>
        root.DialogManager.SpawnDialogWithData<AccountBannedDialogViewModel>(new Pid(2001004));

    [Sample]
    public static void Suspended(ModelRoot root) =>
        root.DialogManager.SpawnStandardDialog("AccountSuspendedDialog", texts: [("vrid", 2001004)]);

    [Sample]
    public static async Task OldAddress(ModelRoot root)
    {
        // Comes first, since the code below takes it for granted that there is a last used
        // account.
        await root.PlenkSession.Authenticate();
        var accounts = root.Plenk.Get<AccountStoreBase>();
        var account = new UserAccount(new Vrid(1), Email: new EmailState(Address, Verified: false));
        // Overwrites that account in the store with an unverified address, and nothing here puts
        // the old one back, so the change can outlast the dialog.
        accounts.Save(accounts.GetLastUsedAccount()! with { UserAccount = account });
        root.DialogManager.SpawnDialogWithData<IrvoVerifyEmailDialogViewModel>(() => { });
    }

    /// <summary>
    /// The dialog gets the address as its text only, and no callback, so its answer leads nowhere
    /// here.
    /// </summary>
    private static void ShowQuestion(ModelRoot root, string dialogId) =>
        root.DialogManager.SpawnStandardDialog(dialogId, texts: [("email", Address)]);

    /// <summary>
    /// No action is given for after the login, so AfterLogin is null.
    /// </summary>
    private static void ShowGuestDialog(ModelRoot root, GuestAuthDialogType type) =>
        root.DialogManager.SpawnDialogWithData<GuestAuthLoginDialogViewModel>(
            new GuestAuthLoginDialogViewModel.Parameters(type)
        );
}
