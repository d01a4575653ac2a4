namespace Lexaloo.People;

/// <summary>Shows the player as others will see him, and sends them a link to a game with him.</summary>
public sealed class MyProfileShareViewModel : DialogViewModelBase
{
    private const string Campaign = "profile_share";

    public UserModel? UserModel { get; private set; }

    public string DisplayName => UserModel?.Name ?? "";

    public string Status =>
        string.IsNullOrEmpty(UserModel?.Profile?.Location?.CountryCode)
            ? ProfileUtils.GetJoinYear(UserModel?.Profile)
            : ProfileUtils.GetLocationAndJoinDate(UserModel.Profile, UserModel.Profile.Location);

    public IEnumerable<LocaleCode> EnabledLocales => UserModel?.GetEnabledLocales() ?? [];

    public void OnEmailButtonPressed() => Share(ShareMethod.Mail, "email");

    public void OnMoreButtonPressed() => Share(ShareMethod.More, "os_share");

    public override void WillClose()
    {
        ProfileTaxonomy.TrackProfileShareDialogClose();
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out UserModel user))
            return;
        UserModel = user;
        base.InitializeInternal(parent, data);
        ProfileTaxonomy.TrackProfileShareDialogView();
        NotifyEverything();
    }

    private void Share(ShareMethod method, string channel)
    {
        ProfileTaxonomy.TrackProfileShareDialogClick(channel);
        ModelRoot
            .SharingManager.ShareLinkToPlayer(
                method,
                Campaign,
                LocMain.Text("profile_share_dialog_message", DisplayName),
                LocMain.Text("profile_share_dialog_subject")
            )
            .DoNotAwait(Log<MyProfileShareViewModel>.Instance);
    }
}
