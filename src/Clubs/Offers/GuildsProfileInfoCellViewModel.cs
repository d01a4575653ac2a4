/*
 * Shows the club of the player whose profile is open and leads to it on a press. The club is never
 * stored but looked up from the user at each read, so the events only need to notify. For another
 * player, initialization also requests his club, which can arrive after the cell is first shown.
 */
namespace Lexaloo.Clubs;

/// <summary>The club of a player, on his profile. Without one there is nothing to see.</summary>
public sealed class GuildsProfileInfoCellViewModel : ViewModelBase, IEventSubscriber<GuildPlayerGuildMapUpdatedEvent>
{
    private UserModel? _user;

    /// <summary>
    /// The current user's club comes from CurrentGuild, another player's from the map of players to
    /// clubs. Without a clubs manager both give null, and the cell has nothing to show.
    /// </summary>
    public GuildModel? Guild =>
        _user is null ? null
        : _user.IsCurrentUser ? Guilds?.CurrentGuild
        : Guilds?.GetPlayerGuild(_user.BriskoAccountId);

    public bool IsGuildAvailable => Guild is not null;

    public string GuildName => Guild?.Name ?? "";

    public string Members => Guild is { } guild ? GuildTexts.MembersOf(guild, ModelRoot.GuildsManager) : "";

    /// <summary>Players are also shown without clubs.</summary>
    private static GuildsManager? Guilds => ModelRoot.Find<GuildsManager>();

    public void OnCellPress()
    {
        // Past this check the manager exists too, since a club can only come from it; hence the
        // direct use of ModelRoot.GuildsManager below.
        if (Guild is not { } guild)
            return;
        GuildsTaxonomy.TrackOpponentProfileClubCardClicked();
        // There he reads when they open.
        if (!ModelRoot.GuildsManager.IsFeatureUnlocked())
        {
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Clubs);
            return;
        }
        // Decided by the club, not by the player: the profile of a clubmate also leads to the own
        // club's page when his club equals the current one. Only the preview needs an id.
        var own = guild == ModelRoot.GuildsManager.CurrentGuild;
        ModelRoot.NavigationManager.NavigateTo(
            own ? NavigationRoute.ClubsInfo : NavigationRoute.ClubsPreview,
            own ? new BasicNavigationRouteParameters() : new ClubsNavigationRouteParameters { GuildId = guild.GuildId }
        );
    }

    public void OnEvent(GuildPlayerGuildMapUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _user = (UserModel?)data[0];
        base.InitializeInternal(parent, data);
        Events.Add<GuildPlayerGuildMapUpdatedEvent>(this);
        Events.Add<UsersUpdatedEvent>(NotifyEverything);
        // The subscriptions above come first, so that updates raised by this request reach the
        // cell. It isn't awaited; the notification below shows what is known already.
        if (_user is { IsCurrentUser: false } other && Guilds is { } guilds)
            guilds
                .FetchPlayersAndFullGuildAsync([other.BriskoAccountId])
                .DoNotAwait(Log<GuildsProfileInfoCellViewModel>.Instance);
        NotifyEverything();
    }
}
