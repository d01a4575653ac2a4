/*
 * Turns the current leaderboard into a flat list of rows: a header, perhaps a boost, then the
 * clubs with zone rows between them. HandleModelRootReady subscribes Show to the board, the
 * packages, the online state and the league configuration, and Show rebuilds the rows and the
 * player's index together. OnSeen asks for a fetch, whose result comes back through the observed
 * board. The page is either available, loading or unavailable.
 */
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The league of the player's club: who is compared, and who will rise or fall.</summary>
public sealed class GuildsMainScreenLeaderboardViewModel : ClubPageViewModel
{
    private DataFlowAction? _boardFlow;

    public bool IsLeaderboardAvailable => Boards is { HasFetched: true, CurrentGuildLeaderboard: not null };

    /// <summary>Stands in the place of the list until the back end has answered.</summary>
    public bool IsLoading => !IsLeaderboardAvailable && ModelRoot.IsOnline.Value;

    /// <summary>
    /// Offline without a board. Online without one counts as loading, so exactly one of the three
    /// states holds at a time.
    /// </summary>
    public bool IsUnavailable => !IsLeaderboardAvailable && !IsLoading;

    public LeaderboardNotice Unavailable { get; } =
        new("guilds_league_unavailable", new("stickers/electric-plug"), static () =>
        {
            GuildsLeaderboardTaxonomy.TrackLeaderboardFailScreenClicked();
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Games);
        });

    public IReadOnlyList<GuildsLeaderboardEntry> Entries { get; private set; } = [];

    /// <summary>Where the player's club stands; that row stays in view.</summary>
    public int? CurrentGuildIndex { get; private set; }

    /// <summary>The player has just bought it.</summary>
    public bool HasNewBoost => ModelRoot.GuildsTrophyUIManager.ShouldShowTrophyBoostPurchasedAnimation.Value;

    private static GuildsLeaderboardManager Boards => ModelRoot.GuildsLeaderboardManager;

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsLeaderboardConfigUpdatedEvent>(Show);
        Events.Add(
            () => NotifyPropertyChanged(nameof(HasNewBoost)),
            ModelRoot.GuildsTrophyUIManager.ShouldShowTrophyBoostPurchasedAnimation
        );
        _boardFlow = new DataFlowAction(
            Show,
            invokeNow: true,
            Boards.CurrentGuildLeaderboardObservable,
            ModelRoot.EconomyManager.HasFetchedPackages,
            ModelRoot.IsOnline
        );
        base.HandleModelRootReady();
    }

    /// <summary>
    /// The state is judged right after the fetch is asked for, so the fail screen is tracked only
    /// if the page is offline with no board at that moment.
    /// </summary>
    protected override void OnSeen()
    {
        Boards.Fetch();
        if (IsUnavailable)
            GuildsLeaderboardTaxonomy.TrackLeaderboardFailScreenViewed();
    }

    protected override void OnDestroyed()
    {
        _boardFlow?.Dispose();
        base.OnDestroyed();
    }

    private void Show()
    {
        Entries = IsLeaderboardAvailable ? [.. EntriesOf(Boards.CurrentGuildLeaderboard!)] : [];
        // Counts rows, not ranks: with a header and a boost above, the club of rank 0 has index 2.
        // The cast to int? makes FirstOrDefault give null when the club is not listed, where a
        // plain int would give 0 and point at the header.
        CurrentGuildIndex = Entries
            .Index()
            .Where(static entry =>
                entry.Item is GuildsLeaderboardEntry.Club { Place: var place }
                && place == Boards.CurrentGuildLeaderboardUserModel
            )
            .Select(static entry => (int?)entry.Index)
            .FirstOrDefault();
        NotifyEverything();
    }

    private static IEnumerable<GuildsLeaderboardEntry> EntriesOf(LeaderboardModel board)
    {
        var (zones, tier) = (ModelRoot.GuildsLeaderboardUIManager, board.Tier);
        yield return new GuildsLeaderboardEntry.Header(tier, board.EndTime);
        if (ModelRoot.GuildsTrophyManager.TrophyBoostPackageModels.Count > 0)
            yield return new GuildsLeaderboardEntry.Boost();
        // Who closed meanwhile has no name any more.
        List<LeaderboardUserModel> places =
        [
            .. board.Users.Where(static place => ModelRoot.GuildsManager.GetGuild(new(place.Vrid.Value)) is not null),
        ];
        // Ranks are counted after closed clubs are dropped, so they run from 0 without gaps, and
        // the promotion check gets the count of the clubs that are left.
        foreach (var (rank, place) in places.Index())
        {
            yield return new GuildsLeaderboardEntry.Club(place, rank, tier);
            if (zones.ShouldRenderPromotionZone(tier, rank, places.Count))
                yield return new GuildsLeaderboardEntry.Zone(Boards.GetNextTier(tier)!, IsUp: true);
            // Both zone rows follow the club that was just yielded, so a zone's border lies below
            // that rank.
            if (zones.ShouldRenderDemotionZone(tier, rank))
                yield return new GuildsLeaderboardEntry.Zone(Boards.GetPreviousTier(tier)!, IsUp: false);
        }
    }
}
