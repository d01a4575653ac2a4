namespace Lexaloo.People;

/// <summary>Asks what is wrong with somebody's profile: the name or the picture.</summary>
public sealed class ChatSettingsReportAbuseViewModel : DialogViewModelBase
{
    private UserModel _user = null!;

    public string UserDisplayName => _user.DisplayName;

    public void ReportProfileName() => Report(ReportServiceType.Profile, "profile_name");

    /// <summary>Who has none of his own can't be blamed for it.</summary>
    public void ReportProfilePhoto()
    {
        if (_user.HasPhoto)
        {
            Report(ReportServiceType.Image, "profile_photo");
            return;
        }
        ReportingTaxonomy.TrackPlayerReportProfileImageError(_user.BriskoAccountId);
        ModelRoot.DialogManager.SpawnStandardDialog("DSADefaultImageErrorDialog", parent: this);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (ValidateArguments(data, out _user))
            base.InitializeInternal(parent, data);
    }

    private void Report(ReportServiceType type, string name)
    {
        ReportingTaxonomy.TrackPlayerClickOnReportAbuse(_user.BriskoAccountId, name);
        ModelRoot.ReportingUIManager.ShowReport(_user, type);
        Close();
    }
}
