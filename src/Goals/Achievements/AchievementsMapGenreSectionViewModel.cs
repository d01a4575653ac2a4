/*
 * Turns the section model of one level into what its piece of the map shows: offsets, colours,
 * images, the state of the prize and the friends at that level. InitializeInternal has to store
 * the section first, since the level and the images are read from it without a null check. The
 * getters work out their values on each read from the player's level, the unclaimed prizes and the
 * friends, so a change shows once it is notified. A tap either claims prizes or opens the level's
 * book with the same section.
 */
using Lexaloo.People;

namespace Lexaloo.Goals;

/// <summary>A piece of the way, with the level that lies on it.</summary>
public sealed class AchievementsMapGenreSectionViewModel : ViewModelBase, IEventSubscriber<InventoryUpdatedEvent>
{
    private const int MostFriends = 3;

    private static readonly Color Reached = new(0xFF, 0xF0, 0xC8);
    private static readonly Color Ahead = new(0xF4, 0xF7, 0xFB);

    private AchievementsMapGenreSectionModel _section = null!;

    public int LevelNumber => _section.LevelNumber;

    /// <summary>The way swings to and fro.</summary>
    public float Side => LevelNumber % 2 == 0 ? 1 : -1;

    /// <summary>
    /// The book, emblem and user lie on one side of the way and the reward on the other. Level 4
    /// has Side 1, so the book is at 66 and the reward at -108; level 5 mirrors them to -66 and
    /// 108.
    /// </summary>
    public float BookOffset => Side * 66;

    public float EmblemOffset => Side * 8;

    public float RewardOffset => Side * -108;

    public float UserOffset => Side * 138;

    public AssetRef<object>? BackgroundImage => _section.BackgroundImage;

    public AssetRef<object>? NearImage => _section.NearImage;

    public AssetRef<object>? TopImage => _section.TopImage;

    public AssetRef<object>? BookImage => IsReached ? _section.BookImage : _section.ClosedBookImage;

    public AssetRef<object>? Emblem => _section.Emblem;

    public float EmblemAlpha => IsReached ? 1 : 0.6f;

    /// <summary>The way leads up from its book to the next one.</summary>
    public Color PathColor => LevelNumber < Manager.PlayerLevel ? Reached : Ahead;

    public bool IsTopOfGenre => _section.IsTopOfGenre;

    public string Genre => _section.Genre;

    public bool IsReached => LevelNumber <= Manager.PlayerLevel;

    public bool IsCurrent => LevelNumber == Manager.PlayerLevel;

    public UserModel? UserModel => ModelRoot.UserManager.CurrentUser;

    public AssetRef<object>? RewardImage => _section.RewardImage;

    public bool HasReward => RewardImage is not null;

    /// <summary>
    /// The level is checked before the prize, so a prize that waits for a level still ahead shows
    /// as Locked. Claimed is what remains, so a reached level that brings nothing ends there too;
    /// HasReward tells the two apart.
    /// </summary>
    public AchievementMapRewardState RewardState =>
        !IsReached ? AchievementMapRewardState.Locked
        : Manager.GetUnclaimedPrize(LevelNumber) is not null ? AchievementMapRewardState.Ready
        : AchievementMapRewardState.Claimed;

    public bool CanClaim => HasReward && RewardState == AchievementMapRewardState.Ready;

    public IEnumerable<UserModel> FriendsProfiles => AllFriends.Take(MostFriends);

    /// <summary>
    /// Negative when there are fewer friends than places: 5 friends give 2, but 1 friend gives -2,
    /// which ShowFriendsOverflow keeps hidden.
    /// </summary>
    public int FriendsOverflow => AllFriends.Count() - MostFriends;

    public bool ShowFriendsOverflow => FriendsOverflow > 0;

    /// <summary>Those with whom the player has a game come first.</summary>
    private IEnumerable<UserModel> AllFriends =>
        ModelRoot
            .UserManager.Friends.Where(friend => friend.Level == LevelNumber)
            .OrderByDescending(static friend => friend.IsCurrentOpponent)
            .ThenByDescending(static friend => friend.IsInGroup(UserGroup.FacebookFriends))
            .ThenByDescending(static friend => friend.IsInGroup(UserGroup.RecentOpponents));

    private static AchievementsManager Manager => ModelRoot.AchievementsManager;

    public void OnSectionClicked()
    {
        AchievementsTaxonomy.TrackAchievementMapBookInfoClicked(LevelNumber);
        // Claiming here takes the prizes of all levels that wait, not just the one that was
        // tapped.
        if (CanClaim)
            ModelRoot
                .AchievementsMapUIManager.ClaimRewards()
                .DoNotAwait(Log<AchievementsMapGenreSectionViewModel>.Instance);
        else
            ModelRoot.DialogManager.SpawnDialogWithData<AchievementsMapBookViewModel>(_section);
    }

    public void OnFriendProfilesClicked()
    {
        PlayerCardModel[] cards =
        [
            .. AllFriends.Select(static friend => new PlayerCardModel(friend, "achievement_facepile")),
        ];
        // Without friends there is no first card to read the id from.
        if (cards.Length == 0)
            return;
        var first = cards[0].UserModel.HqxId;
        AchievementsTaxonomy.TrackAchievementMapFacepileProfileClicked(first);
        ModelRoot.DialogManager.SpawnDialogWithData<PlayerCardCarouselDialogViewModel>(first, cards);
    }

    public void OnEvent(InventoryUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(RewardState));
        NotifyPropertyChanged(nameof(CanClaim));
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Other data ends here, before the base is initialized and before anything subscribes or
        // reads the missing section.
        if (data is not [AchievementsMapGenreSectionModel section, ..])
            return;
        _section = section;
        base.InitializeInternal(parent, data);
        Events.Add<InventoryUpdatedEvent>(this);
        NotifyEverything();
    }
}
