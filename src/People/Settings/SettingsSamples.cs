using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Ui;

namespace Lexaloo.People;

internal static class SettingsSamples
{
    [Sample]
    public static Task Guest(ModelRoot root) => Show<SettingsScreenViewModel>(root);

    [Sample]
    public static Task Languages(ModelRoot root) => Show<SettingsEditLanguagesScreenViewModel>(root);

    [Sample]
    public static Task NewLanguages(ModelRoot root) => Show<EnabledLanguageScreenViewModel>(root);

    [Sample]
    public static Task MyData(ModelRoot root) => Show<SettingsPersonalDataRequestViewModel>(root);

    [Sample]
    public static Task Delete(ModelRoot root) => Show<SettingsDeleteAccountDialogViewModel>(root);

    private static async Task Show<T>(ModelRoot root)
        where T : ViewModelBase
    {
        await root.SettingsManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUserProfile;
        root.DialogManager.SpawnDialogWithData<T>();
    }
}
