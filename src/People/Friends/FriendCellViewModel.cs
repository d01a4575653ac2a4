namespace Lexaloo.People;

/// <summary>Somebody in a list, a tap away from a game.</summary>
public sealed class FriendCellViewModel : ViewModelBase, IEventSubscriber<UsersPresenceInfoUpdatedEvent>
{
    private const int MaxFlagsToDisplay = 3;

    /// <summary>None for somebody who was searched.</summary>
    private string? _section;

    private int _index;

    public UserModel? UserModel { get; private set; }

    public string PlayerName => UserModel?.DisplayName ?? "";

    /// <summary>Of a suggestion why it is one, of all others when they were last there.</summary>
    public string Subtitle =>
        UserModel is not { } user ? ""
        : _section == FriendsSections.Discover ? ModelRoot.DiscoverManager.GetSubtitleForDiscoverCard(user)
        : PresenceTexts.Of(user, ModelRoot.PresenceManager, isShort: true);

    /// <inheritdoc cref="PresenceTexts.SecondsAway"/>
    public long SecondsAway => PresenceTexts.SecondsAway(UserModel, ModelRoot.PresenceManager);

    /// <summary>
    /// The main one first. Beside more than that there is only room for the few words that somebody is there. A practice
    /// partner plays the player's.
    /// </summary>
    public IEnumerable<LocaleCode> LocaleCodes =>
        UserModel is not { } user ? []
        : user.IsBot ? ModelRoot.PracticePartnersManager.BotEnabledLocales
        : user.PlayedLocales.Take(SaysOnlyOnline(user) ? MaxFlagsToDisplay : 1);

    private bool SaysOnlyOnline(UserModel user) =>
        _section != FriendsSections.Discover && ModelRoot.PresenceManager.IsOnline(user.HqxId);

    private GameCreateType CreateType =>
        _section switch
        {
            null => GameCreateType.AlphaSearch,
            FriendsSections.NewAndReact => GameCreateType.NewAndReturned,
            FriendsSections.Discover => DiscoverManager.GetDiscoverBaseCreateType(UserModel!.SourceSet.Value),
            _ => GameCreateType.Alpha,
        };

    public void HandleCellClicked()
    {
        if (UserModel is not { } user)
            return;
        var screen = Object.Above<UserSearchResultsViewModel>()?.FeatureName ?? "social";
        SocialTaxonomy.TrackFriendCellClick(user, ModelRoot.PresenceManager, screen, _section, _index);
        ModelRoot.Find<IPlayerScreens>()?.ShowCreateGameDialog(user, CreateType);
    }

    public void OnAvatarClick()
    {
        if (UserModel is { } user)
            ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(
                user.HqxId,
                (PlayerCardModel[])[new(user, "non_discover")]
            );
    }

    public void OnEvent(UsersPresenceInfoUpdatedEvent eventData)
    {
        if (UserModel is { } user && eventData.UpdatedUsers.Contains(user.HqxId))
        {
            NotifyPropertyChanged(nameof(Subtitle));
            NotifyPropertyChanged(nameof(LocaleCodes));
        }
    }

    /// <param name="data">The player, the place in the list, and the section of a list that has some.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        UserModel = (UserModel)data[0]!;
        _index = (int)data[1]!;
        _section = (data.ElementAtOrDefault(2) as FriendsSectionModel)?.CellType;
        base.InitializeInternal(parent, data);
        Events.Add<UsersPresenceInfoUpdatedEvent>(this);
        NotifyEverything();
    }
}
