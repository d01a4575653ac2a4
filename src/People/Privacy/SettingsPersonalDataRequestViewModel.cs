namespace Lexaloo.People;

/// <summary>Says by what the player is known, and leads to what is stored about him.</summary>
public sealed class SettingsPersonalDataRequestViewModel : DialogViewModelBase
{
    public static string Pid => ModelRoot.LoginManager.Pid.ToString();

    /// <summary>Empty when none has come.</summary>
    public static string Pin => ModelRoot.ComplianceManager.Pin;

    /// <summary>Opens also for somebody else who has both, so it doesn't need to know who asks.</summary>
    public static void OnRequestPressed() =>
        ModelRoot.DialogManager.ShowSettingsWebviewScreen(
            LocMain.SettingsCompliancePortal,
            ModelRoot.ComplianceManager.GetPortalUrl(ModelRoot.LoginManager.Pid),
            asPlayer: false
        );
}
