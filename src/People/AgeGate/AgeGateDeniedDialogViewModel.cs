using Lexaloo.Common.Time;

namespace Lexaloo.People;

/// <summary>Tells who is too young that he can't play yet, and when he may answer again.</summary>
public sealed class AgeGateDeniedDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    private const int MostParts = 3;

    public static string UserId => ModelRoot.LoginManager.Pid.ToString();

    /// <summary>In seconds.</summary>
    [Observe(ObserveFrequency.Second)]
    public int UpdateAvailableTime =>
        Math.Max(0, (int)(ModelRoot.AgeGateManager.UpdateAvailableTime - TimeUtils.ServerDateTime()).TotalSeconds);

    [Observe(ObserveFrequency.Second)]
    public bool IsOnCooldown => UpdateAvailableTime > 0;

    [Observe(ObserveFrequency.Second)]
    public bool CanUpdate => !IsOnCooldown;

    protected override bool SupportsObserveAttribute => true;

    public bool OnBackButton() => true;

    public static void OnTOSPress(string link)
    {
        AgeGateTaxonomy.TrackDeniedDialogClick("tos");
        ModelRoot.ShowTermsOfService();
    }

    public static void OnPrivacyPolicyPress(string link)
    {
        AgeGateTaxonomy.TrackDeniedDialogClick("privacy");
        ModelRoot.ShowPrivacyPolicy();
    }

    public static void OnCustomerSupportPress()
    {
        AgeGateTaxonomy.TrackDeniedDialogClick("support");
        ModelRoot.Find<ICustomerSupport>()?.ShowFAQ();
    }

    public void OnButtonPress()
    {
        if (IsOnCooldown)
            return;
        AgeGateTaxonomy.TrackDeniedDialogClick("update_age");
        ModelRoot.DialogManager.SpawnDialogWithData<AgeGateDialogViewModel>();
        Close();
    }

    public static void OnDeletePress()
    {
        AgeGateTaxonomy.TrackDeniedDialogClick("delete");
        ModelRoot.DialogManager.SpawnDialogWithData<SettingsDeleteAccountDialogViewModel>();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        AgeGateTaxonomy.TrackDeniedDialogView(
            LocTimeUtils.SecondsAsFormattedString(UpdateAvailableTime, MostParts) ?? ""
        );
    }
}
