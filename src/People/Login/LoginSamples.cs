using Brisko.Authentication;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Identity;
using Lexaloo.App;
using Lexaloo.Ui;
using Lightbox;

namespace Lexaloo.People;

internal static class LoginSamples
{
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
    public static void Code(ModelRoot root) =>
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
}
