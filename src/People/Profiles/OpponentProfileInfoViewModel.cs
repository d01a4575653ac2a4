namespace Lexaloo.People;

/// <summary>Who another player is, and the way to a game with them.</summary>
public sealed class OpponentProfileInfoViewModel : ViewModelBase
{
    public UserModel? UserModel { get; private set; }

    public string DisplayName => UserModel?.DisplayName ?? "";

    public string Username => UserModel?.Handle ?? "";

    public string PlayingSince => ProfileUtils.GetJoinDay(UserModel?.Profile);

    public string Location => ProfileUtils.GetLocation(UserModel?.Profile?.Location, isCurrentUser: false);

    public string Details =>
        string.Join(" · ", ((string[])[Username, PlayingSince, Location]).Where(static text => text != ""));

    public IEnumerable<LocaleCode> EnabledLocales => UserModel?.GetEnabledLocales() ?? [];

    public bool HasLocales => EnabledLocales.Any();

    public bool CanPlay => UserModel is { } user && ModelRoot.UserManager.CanReach(user.HqxId);

    public bool MayShowStreak => ModelRoot.StreaksUIManager.ShouldShowOnOpponentProfile;

    public void OnStartGamePressed()
    {
        if (Object.Above<OpponentProfileViewModel>() is { Accept: { } accept } profile)
        {
            profile.Close();
            accept();
        }
        else if (UserModel is { } user)
            ModelRoot.Find<IPlayerScreens>()?.ShowCreateGameDialog(user, GameCreateType.Profile);
    }

    public void OnProfilePhotoPressed()
    {
        if (UserModel is not { } user)
            return;
        ProfileTaxonomy.TrackOpponentProfilePicPress(user.BriskoAccountId);
        ModelRoot.DialogManager.SpawnDialogWithData<OpponentProfileOverlayViewModel>(user);
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out UserModel user))
            return;
        UserModel = user;
        base.InitializeInternal(parent, data);
        Events.Add<UsersUpdatedEvent>(() => NotifyPropertyChanged(nameof(CanPlay)));
        NotifyEverything();
    }
}
