/*
 * Presents a single league as a card with its tiers, its prizes and goods from its store.
 * InitializeInternal receives the league's name; the other properties are worked out from it at
 * each read, so a change of club or board needs no copying here, only a new notification.
 */
namespace Lexaloo.Clubs;

/// <summary>A league with its tiers and prizes.</summary>
public sealed class GuildsLeagueRewardsLeagueCardViewModel : ViewModelBase
{
    /// <summary>
    /// Gives ranks 0 to 3, all for the first tier in Tiers; a league without tiers shows no prizes.
    /// </summary>
    private const int ShownPlaces = 4;

    public string League { get; private set; } = "";

    public bool IsCurrentLeague => League == Boards.CurrentLeague;

    public bool IsLocked => !Boards.HasUnlockedLeague(League);

    /// <summary>The lowest first, as clubs climb them.</summary>
    public IReadOnlyList<string> Tiers =>
        [.. Boards.Tiers.Where(tier => GuildsLeaderboardUtils.GetLeagueFromRawTier(tier) == League)];

    /// <summary>The first places of each tier.</summary>
    public IReadOnlyList<GuildsLeaguePrize> Prizes =>
        Tiers is [var tier, ..]
            ? [.. Enumerable.Range(0, ShownPlaces).Select(rank => new GuildsLeaguePrize(tier, rank))]
            : [];

    /// <summary>Some of what the league's store has.</summary>
    public IReadOnlyList<GuildsStoreItemData> RewardsData =>
        GuildsLeaderboardResultsDialogViewModel.FindGoodsOfLeague(League);

    /// <summary>
    /// The store is told a position and not a name, so the index has to be counted in the store
    /// manager's own list of leagues.
    /// </summary>
    public void OnStoreButtonPressed() =>
        ModelRoot.NavigationManager.NavigateTo(
            NavigationRoute.ClubsStore,
            new ClubsNavigationRouteParameters
            {
                StoreInitialIndex = ModelRoot.GuildsStoreUIManager.Leagues.ToList().IndexOf(League),
            }
        );

    private static GuildsLeaderboardManager Boards => ModelRoot.GuildsLeaderboardManager;

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        League = (string)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
