using Lexaloo.Common.Players;
using Lexaloo.Store;

namespace Lexaloo.People;

/// <summary>Who the player is, and what can be done about it.</summary>
public sealed class MyProfileInfoViewModel : ViewModelBase
{
    public UserModel? UserModel { get; private set; }

    public string DisplayName =>
        PersonName.Full(
            Profiles.LastWritten("first_name", UserModel?.Profile?.FirstName),
            Profiles.LastWritten("last_name", UserModel?.Profile?.LastName),
            Profiles.LastWritten("username", UserModel?.Name)
        );

    public string Details =>
        string.Join(
            '\n',
            (
                (string[])[UserModel?.Handle ?? "", ProfileUtils.GetLocationAndJoinDate(UserModel?.Profile, Location)]
            ).Where(static line => line != "")
        );

    public IEnumerable<LocaleCode> EnabledLocales => UserModel?.GetEnabledLocales() ?? [];

    /// <summary>Without an account the player can lose everything.</summary>
    public bool IsGuestUser => ModelRoot.LoginManager.IsGuestUser;

    public bool ShouldShowShareButton => ModelRoot.Find<SharingManager>() is { CanShareLinks: true };

    /// <summary>Of old friends who are back.</summary>
    public int FriendsBadge =>
        ModelRoot.RedBadgeManager.IsBadgeLocationEnabled(RedBadgeLocation.SocialNewAndReact)
            ? ModelRoot.Find<FriendsScreenManager>()?.BadgeCount ?? 0
            : 0;

    public bool HasFriendsBadge => FriendsBadge > 0;

    private static ProfileManager Profiles => ModelRoot.ProfileManager;

    /// <summary>The state that is known isn’t one of a new country.</summary>
    private Location? Location =>
        UserModel?.Profile?.Location is var known
        && Profiles.LastWritten("country_code", known?.CountryCode) is var country
        && country == known?.CountryCode
            ? known
            : new Location { CountryCode = country };

    public void OnProfilePhotoPressed()
    {
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ProfileFrames);
        InventoryTaxonomy.TrackProfileScreenAvatarClicked();
    }

    public void OnProfileInfoPressed() => ModelRoot.NavigationManager.NavigateTo(NavigationRoute.EditProfile);

    public void OnLanguagesPressed() => ModelRoot.SettingsUIManager.OnNavigationPress(SettingsListItem.Languages);

    public void OnProfileSharePressed()
    {
        ProfileTaxonomy.TrackProfileShareButtonClicked();
        ModelRoot.DialogManager.SpawnDialogWithData<MyProfileShareViewModel>(UserModel);
    }

    public void OnFindFriendsPressed()
    {
        ProfileTaxonomy.TrackFriendsButtonClicks();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Friends);
    }

    public void OnGuestAuthConnectPressed()
    {
        LoginTaxonomy.TrackGuestAuthProfileOptions("clicked");
        ModelRoot.LoginUIManager.ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthProfile);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out UserModel user))
            return;
        UserModel = user;
        base.InitializeInternal(parent, data);
        Events.Add<UserLocaleChangedEvent>(() => NotifyPropertyChanged(nameof(EnabledLocales)));
        NotifyEverything();
    }
}
