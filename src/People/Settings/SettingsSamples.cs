/*
 * Opens the settings screens in chosen states. Several samples go through Show, which prepares a
 * guest session before it spawns the dialog; MyData and Subscription log in through FriendSamples
 * instead, and LogOut shows a lone cell without any login.
 */
using Brisko.Core.Tasks;

namespace Lexaloo.People;

internal static class SettingsSamples
{
    [Sample]
    public static Task Guest(ModelRoot root) => Show<SettingsScreenViewModel>(root);

    /// <summary>The end of the list.</summary>
    [Sample]
    public static async Task Account(ModelRoot root)
    {
        await Show<SettingsScreenViewModel>(root, SettingsListSectionType.Account, 0);
        // One second outlasts the half second the screen waits before it scrolls.
        await TaskUtil.Delay(TimeSpan.FromSeconds(1));
    }

    /// <summary>Whom an address brings back has it in place of the address.</summary>
    [Sample]
    public static void LogOut(ModelRoot root)
    {
        var cell = root.Plenk.Get<IProtoDatabase>().GetDataByTypeAndId<ProtoSettingsCell>("LogoutCell")!;
        // The cell is initialized by hand with its data, its index and its section. The section
        // has this cell alone, so it is both first and last.
        DesignScreen
            .Show(Content.Load<SceneObject>("people/SettingsLogoutCell").WaitInPlace()!)
            .Get<SettingsLogoutButtonCellViewModel>()!
            .Initialize(cell, 0, new SettingsSectionModel(SettingsListSectionType.Account, [cell]));
    }

    [Sample]
    public static async Task Languages(ModelRoot root)
    {
        await Show<SettingsEditLanguagesScreenViewModel>(root);
        // PT is enabled after the screen has been spawned, so the change reaches a screen that is
        // already open.
        root.SettingsManager.SetLocaleEnabled(LocaleCode.PT, true);
        root.SettingsManager.SaveAndNotify();
    }

    [Sample]
    public static Task NewLanguages(ModelRoot root) => Show<EnabledLanguageScreenViewModel>(root);

    [Sample]
    public static async Task MyData(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        // Fetched first, as SettingsUIManager also does before it opens this dialog.
        await root.ComplianceManager.FetchPin();
        root.DialogManager.SpawnDialogWithData<SettingsPersonalDataRequestViewModel>();
    }

    [Sample]
    public static async Task Subscription(ModelRoot root)
    {
        await FriendSamples.LogIn(root);
        // Put into the user's data by hand, before the dialog is spawned and can read it.
        root.UserManager.CurrentUser!.UserData.Subscription = new()
        {
            State = new(SubscriptionsState.Active),
            ExpiresAt = "2027-01-11T14:10:58Z",
        };
        root.DialogManager.SpawnDialogWithData<SubscriptionSettingsScreenViewModel>();
    }

    [Sample]
    public static Task Delete(ModelRoot root) => Show<SettingsDeleteAccountDialogViewModel>(root);

    private static async Task Show<T>(ModelRoot root, params object[] data)
        where T : ViewModelBase
    {
        // The order matters: the session is authenticated before the guest login, and the profile
        // has arrived before the dialog is spawned.
        await root.SettingsManager.WhenInitialized;
        await root.PlenkSession.Authenticate();
        await root.LoginManager.LoginAsGuest();
        await root.UserManager.WhenCurrentUserProfile;
        root.DialogManager.SpawnDialogWithData<T>(data);
    }
}
