using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>A player in lists, cells and headers.</summary>
public sealed class UserViewModel
    : ViewModelBase,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<ConversationUnreadMessagesCountUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    /// <summary>None for a player who isn't known.</summary>
    public UserModel? UserModel { get; private set; }

    public string DisplayName => UserModel?.DisplayName ?? "";

    /// <summary>That the player himself is there, and computer opponents always are, says nothing.</summary>
    public bool IsOnline =>
        UserModel is { IsCurrentUser: false, IsBot: false, IsDeleted: false } user
        && ModelRoot.PresenceManager.IsOnline(user.HqxId);

    /// <summary>A computer player, the guest of the week too.</summary>
    public bool IsPartner =>
        UserModel is { IsPartner: true } or { IsCelebribot: true }
        && ModelRoot.Find<OpenPracticePartnersManager>()?.ShowGameListIcon == true;

    public AssetRef<object>? ProfileFrame => ModelRoot.Find<ProfileFramesManager>()?.GetFrameImage(UserModel);

    public bool HasProfileFrame => ProfileFrame is not null;

    public bool IsFramed => HasProfileFrame || HasLevelFrame;

    /// <summary>A frame takes a part of the place.</summary>
    public float FaceScale => IsFramed ? 0.875f : 1;

    /// <summary>Of the achievements; none for who has none.</summary>
    public int? Level => UserModel?.Level;

    /// <summary>Of his level, in place of one that he has put on.</summary>
    [Set]
    public bool ShowsLevel { get; set; }

    public bool HasLevelFrame => ShowsLevel && !HasProfileFrame && LevelFrame is not null;

    public AssetRef<object>? LevelFrame => ModelRoot.Find<ProfileFramesManager>()?.GetLevelFrame(Level);

    public AssetRef<object>? LevelEmblem => ModelRoot.Find<ProfileFramesManager>()?.GetLevelEmblem(Level);

    public string NumUnreadMessages => UnreadMessages.Write(ModelRoot.CountUnreadMessages(UserModel));

    public bool ShouldShowUnreadMessagesBubble => ModelRoot.HasWritten(UserModel);

    /// <summary>Of who only invites him the player first sees the profile, with all that could stop her.</summary>
    public bool CanReadMessages => ShouldShowUnreadMessagesBubble && GameWithTalk is not null;

    /// <summary>Whether the player has given a heart to this one.</summary>
    public bool IsFavorite =>
        UserModel is { } user
        && ModelRoot.Find<FavoriteFriendsManager>() is { FavoriteFriendsEnabled: true } favorites
        && favorites.IsPlayerFavorite(user);

    private GameModel? GameWithTalk => ModelRoot.Find<GameUIManager>()?.FindGameToTalk(UserModel);

    /// <summary>To the player's own profile.</summary>
    public void OnProfilePress()
    {
        if (!ModelRoot.NavigationManager.IsNavigating.Value)
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.MyProfile);
    }

    public void OnOpponentProfilePress()
    {
        if (UserModel is not { IsCurrentUser: false } user)
            return;
        if (ModelRoot.NavigationManager.IsOnGameboardRoute)
            GameboardTaxonomy.TrackOpponentProfileClick();
        else
            ProfileTaxonomy.TrackProfileClicked(user);
        ModelRoot.DialogManager.SpawnDialogWithData<OpponentProfileViewModel>(user);
    }

    public void ReadMessages() =>
        ModelRoot
            .GameUIManager.EnterGame(GameWithTalk, "unread_messages", showChat: true)
            .DoNotAwait(Log<UserViewModel>.Instance);

    public void OnEvent(UsersUpdatedEvent eventData)
    {
        if (UserModel is { } user && eventData.Pids.Contains(user.BriskoAccountId))
            NotifyEverything();
    }

    public void OnEvent(ConversationUnreadMessagesCountUpdatedEvent eventData)
    {
        if (UserModel is { } user && eventData.ConversationId == ModelRoot.ChatUIManager.IdOf(user))
            NotifyEverything();
    }

    /// <summary>The player may have switched talks off or on.</summary>
    public void OnEvent(SettingsUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(NumUnreadMessages));
        NotifyPropertyChanged(nameof(ShouldShowUnreadMessagesBubble));
        NotifyPropertyChanged(nameof(CanReadMessages));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (data is not [null, ..] && !ValidateArguments<UserModel>(data[..1], out _))
            return;
        UserModel = (UserModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add<UsersPresenceInfoUpdatedEvent>(() => NotifyPropertyChanged(nameof(IsOnline)));
        Events.Add<ConversationUnreadMessagesCountUpdatedEvent>(this);
        // The first look may make the manager, which says at once how it stands.
        _ = ModelRoot.SettingsManager;
        Events.Add<SettingsUpdatedEvent>(this);
        Events.Add<FavoriteFriendsUpdatedEvent>(() => NotifyPropertyChanged(nameof(IsFavorite)));
        Events.Add<FavoriteFriendsButtonToggledEvent>(() => NotifyPropertyChanged(nameof(IsFavorite)));
        NotifyEverything();
    }
}
