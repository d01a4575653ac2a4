/*
 * Shows how the club's week ended, from four arguments given at opening: result, tier, club name
 * and whether prizes wait. InitializeInternal stores them and then notifies, and texts, badges and
 * buttons are worked out from them at each read. The buttons lead to the store or into the new
 * week. With prizes waiting the page only closes, and HandleEndOfWeekFlowAsync, which awaits that,
 * shows them.
 */
namespace Lexaloo.Clubs;

/// <summary>How the week has ended for the player's club.</summary>
public sealed class GuildsLeaderboardResultsDialogViewModel : DialogViewModelBase, IShow
{
    private const int MaxNumShownPurchasableRewards = 5;

    private GuildRolloverEvaluationSummary _result;
    private string? _tier;
    private bool _hasRewards;

    public string GuildName { get; private set; } = "";

    /// <summary>
    /// Read live, so it is none once the player has left, while GuildName keeps the name given at
    /// opening.
    /// </summary>
    public GuildModel? Guild => ModelRoot.GuildsManager.CurrentGuild;

    public string CurrentTier => GuildsLeaderboardUtils.GetFormattedLeagueAndTier(_tier);

    /// <summary>Some of what the league's store has.</summary>
    public IReadOnlyList<GuildsStoreItemData> Goods => FindGoods(_tier);

    /// <summary>Behind prizes a page of its own shows them.</summary>
    public bool HasGoods => !_hasRewards && Goods.Count > 0;

    public AssetRef<object>? CurrentBadge => GuildsLeaderboardUtils.GetTierAsset(_tier);

    /// <summary>Where the club came from; none when it has stayed.</summary>
    public AssetRef<object>? PreviousBadge =>
        GuildsLeaderboardUtils.GetTierAsset(
            IsPromoted ? ModelRoot.GuildsLeaderboardManager.GetPreviousTier(_tier)
            : IsDemoted ? ModelRoot.GuildsLeaderboardManager.GetNextTier(_tier)
            : null
        );

    public bool HasMoved => PreviousBadge is not null;

    public bool IsPromoted => _result == GuildRolloverEvaluationSummary.Promoted;

    /// <summary>
    /// Both kinds of fall share their texts and badge, and neither leads to the store.
    /// </summary>
    public bool IsDemoted =>
        _result is GuildRolloverEvaluationSummary.Demoted or GuildRolloverEvaluationSummary.InactiveDemoted;

    public LocKey Title =>
        LocMain.Key(
            IsPromoted ? "guilds_eow_promoted_title"
            : IsDemoted ? "guilds_eow_demoted_title"
            : "guilds_eow_unchanged_title"
        );

    public LocKey Body =>
        LocMain.Key(
            IsPromoted ? "guilds_eow_promoted_body"
            : IsDemoted ? "guilds_eow_demoted_body"
            : "guilds_eow_unchanged_body"
        );

    /// <summary>
    /// Tests in the same order as OnCtaPress and StartNewWeek act, so a change to one needs the
    /// others.
    /// </summary>
    public LocKey PrimaryCtaText =>
        LocMain.Key(
            _hasRewards ? "dialog_continue"
            : LeadsToStore ? "clubs_eow_cta_go_to_store"
            : "guilds_reward_cta_new_week"
        );

    public bool ShowSecondaryCta => LeadsToStore;

    /// <summary>Else the prizes come first.</summary>
    private bool LeadsToStore => !_hasRewards && !IsDemoted;

    /// <summary>
    /// When the tier yields no league the list is empty, and the store isn't asked.
    /// </summary>
    internal static IReadOnlyList<GuildsStoreItemData> FindGoods(string? tier) =>
        GuildsLeaderboardUtils.GetLeagueFromRawTier(tier) is { Length: > 0 } league ? FindGoodsOfLeague(league) : [];

    /// <summary>
    /// Of 8 items the first 5 are taken, of 3 all 3.
    /// </summary>
    internal static IReadOnlyList<GuildsStoreItemData> FindGoodsOfLeague(string league) =>
        [.. ModelRoot.GuildsStoreUIManager.GetItemDataForLeague(league).Take(MaxNumShownPurchasableRewards)];

    public void OnCtaPress()
    {
        if (LeadsToStore)
        {
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsStore);
            Close();
        }
        else
        {
            StartNewWeek();
        }
    }

    public void OnSecondaryCtaPress() => StartNewWeek();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // The order must match what HandleEndOfWeekFlowAsync passes. Otherwise it returns before
        // the view is counted.
        if (!ValidateArguments(data, out _result, out _tier, out string name, out _hasRewards))
            return;
        GuildName = name;
        base.InitializeInternal(parent, data);
        GuildsLeaderboardTaxonomy.TrackLeaderboardResultViewed(_result);
        NotifyEverything();
    }

    private void StartNewWeek()
    {
        GuildsLeaderboardTaxonomy.TrackLeaderboardResultClicked(_result);
        // With prizes waiting, the flow goes on after the close, so the leaderboard must not open
        // yet.
        if (!_hasRewards)
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsLeaderboard);
        Close();
    }
}
