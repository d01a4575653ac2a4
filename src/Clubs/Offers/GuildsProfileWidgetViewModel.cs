/*
 * Shows the current player's club, or the way to clubs if he has none, in two places that differ
 * only in what is tracked. The state is computed from the managers at each read: a club, an
 * awaited membership, or none. Initialization subscribes to what these values depend on, and each
 * change notifies everything.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The player's club, on his profile and among his friends. Whoever has none finds the way to them.</summary>
public sealed class GuildsProfileWidgetViewModel : ViewModelBase, IEventSubscriber<GuildModifiedEvent>
{
    /// <summary>
    /// Set by the type of the first argument, not its value: a false there also means the friends'
    /// list.
    /// </summary>
    private bool _isAmongFriends;

    public GuildModel? Guild => ModelRoot.GuildsManager.CurrentGuild;

    public bool HasGuild => Guild is not null;

    /// <summary>
    /// A known club wins over waiting, so HasGuild, IsAwaited and HasNone exclude each other and
    /// one of them holds.
    /// </summary>
    public bool IsAwaited => !HasGuild && ModelRoot.GuildsManager.IsGuildAwaited;

    /// <summary>That he has none is said only when it is known.</summary>
    public bool HasNone => !HasGuild && !IsAwaited;

    public bool IsEnabled => ModelRoot.GuildsManager.IsEnabledAndFeatureUnlocked;

    public string GuildName => Guild?.Name ?? LocMain.Text("guilds_widget_title");

    /// <summary>
    /// Without a club the invitation is shown; with one, its league and tier, or its size while the
    /// tier is null or empty.
    /// </summary>
    public string Description =>
        Guild is not { } guild ? LocMain.Text("guilds_widget_body")
        : ModelRoot.GuildsLeaderboardManager.CurrentTier is { Length: > 0 } tier
            ? GuildsLeaderboardUtils.GetFormattedLeagueAndTier(tier)
        : GuildTexts.SizeOf(guild, ModelRoot.GuildsManager);

    /// <summary>
    /// Keeps the count hidden until there is a leaderboard entry to go with the club.
    /// </summary>
    public bool ShouldShowTrophyCount =>
        HasGuild && ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardUserModel is not null;

    public long TrophyCount => ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardScore;

    public void OnPressed()
    {
        // Only the tracking depends on the place; the target below depends on whether there is a
        // club.
        if (!_isAmongFriends)
            GuildsTaxonomy.TrackProfileClubCardClicked();
        else if (Guild is { } guild)
            FavoriteFriendsTaxonomy.TrackFriendsScreenClubsInfoCardClick($"{guild.GuildId}", guild.MemberCount);
        else
            FavoriteFriendsTaxonomy.TrackFriendsScreenClubsJoinCardClick();
        ModelRoot.NavigationManager.NavigateTo(HasGuild ? NavigationRoute.ClubsInfo : NavigationRoute.Clubs);
    }

    public void OnEvent(GuildModifiedEvent eventData)
    {
        // Changes to other clubs are ignored.
        if (eventData.GuildId == Guild?.GuildId)
            NotifyEverything();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        // The friends' list shows what the clubs have added to it, and the profile its player.
        _isAmongFriends = data is [bool, ..];
        Events.Add<GuildModifiedEvent>(this);
        // GuildModifiedEvent is filtered by the current club, so gaining or losing one, learning
        // the membership, the unlocking and the leaderboard are watched here.
        Events.Add(
            NotifyEverything,
            ModelRoot.GuildsManager.HasValidCurrentGuildObservable,
            ModelRoot.GuildsManager.IsMembershipKnown,
            ModelRoot.GuildsManager.IsGuildsUnlockedObservable,
            ModelRoot.GuildsLeaderboardManager.CurrentGuildLeaderboardObservable
        );
        NotifyEverything();
    }
}
