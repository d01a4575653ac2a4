using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

internal static class SettingsSamples
{
    [Sample]
    public static async Task Guest(ModelRoot root)
    {
        await root.SettingsManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUser;
        root.DialogManager.SpawnDialogWithData<SettingsScreenViewModel>();
    }
}
