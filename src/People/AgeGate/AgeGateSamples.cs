/*
 * Opens the question for a player's age, or the dialog of denial, on its own; both first await
 * authentication and then a guest login.
 */
namespace Lexaloo.People;

internal static class AgeGateSamples
{
    [Sample]
    public static async Task Question(ModelRoot root)
    {
        _ = root.AgeGateManager;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        // Without this wait the question could open before the network data of ExvoManager is
        // there.
        await root.ExvoManager.WhenNetworkDataAvailable;
        root.DialogManager.SpawnDialogWithData<AgeGateDialogViewModel>();
    }

    [Sample]
    public static async Task Denied(ModelRoot root)
    {
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        root.DialogManager.SpawnDialogWithData<AgeGateDeniedDialogViewModel>();
    }
}
