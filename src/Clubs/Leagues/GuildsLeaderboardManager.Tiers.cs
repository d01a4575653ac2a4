namespace Lexaloo.Clubs;

// What the back end's documents say of leagues and prizes.
public sealed partial class GuildsLeaderboardManager
{
    private const int MaxGuildLeaderboardFetchSizeDefault = 20;

    /// <summary>Addresses whose documents are here: each names other contents.</summary>
    private readonly HashSet<string> _knownDocuments = [];

    /// <summary>The highest first, each with several tiers.</summary>
    public IReadOnlyList<string> Leagues =>
        [.. Tiers.Reverse().Select(GuildsLeaderboardUtils.GetLeagueFromRawTier).Distinct()];

    /// <summary>The lowest first.</summary>
    public IReadOnlyList<string> Tiers => Model.GuildLeaderboardConfig.Tiers ?? [];

    /// <summary>For each tier the places, and what each wins.</summary>
    public GuildsLeaderboardRewardConfigResponse TierRewards => Model.GuildLeaderboardRewardConfig;

    /// <summary>What brings trophies.</summary>
    public GuildsLeaderboardTrophyConfigResponse TrophySources => Model.GuildLeaderboardTrophyConfig;

    /// <summary>What the clubs' store sells, by keys that begin with leagues.</summary>
    public GuildsStoreScreenItemsConfigResponse StoreItems => Model.StoreItems;

    /// <summary>What the first visit to that store brings.</summary>
    public int FreeStoreCoins => Optimization?.GetOrDefaultVariable("store_ftue_coin_reward", 0) ?? 0;

    public string? StoreAddress => Optimization?.GetOrDefaultVariable<string>("store_items_url", null);

    public string? CurrentTier => CurrentGuildLeaderboard?.Tier ?? _guilds.CurrentGuild?.Meta.GuildLeaderboard?.Tier;

    public string CurrentLeague => GuildsLeaderboardUtils.GetLeagueFromRawTier(CurrentTier);

    /// <summary>How many clubs a board has.</summary>
    public int MaxGuildLeaderboardFetchSize =>
        Model.GuildLeaderboardConfig.MaxLeaderboardSize ?? MaxGuildLeaderboardFetchSizeDefault;

    /// <summary>Whether the club plays there or higher.</summary>
    public bool HasUnlockedLeague(string league)
    {
        var leagues = Leagues.ToList();
        var current = leagues.IndexOf(CurrentLeague);
        return current >= 0 && leagues.IndexOf(league) >= current;
    }

    public string? GetPreviousTier(string? tier) => Neighbour(tier, -1);

    public string? GetNextTier(string? tier) => Neighbour(tier, 1);

    /// <summary>How many of the first places lead up.</summary>
    public int PromotionZone(string? tier) =>
        GetNextTier(tier) is null ? 0 : Model.GuildLeaderboardConfig.PromotionZone?.GetValueOrDefault(tier!) ?? 0;

    /// <summary>How many of the last places lead down.</summary>
    public int DemotionZone(string? tier) =>
        GetPreviousTier(tier) is null ? 0 : Model.GuildLeaderboardConfig.DemotionZone?.GetValueOrDefault(tier!) ?? 0;

    /// <summary>What a member gets for a place, by products.</summary>
    /// <param name="rank">0 for the first.</param>
    public IReadOnlyDictionary<string, GuildLeaderboardRewardTierRankData> GetRewards(string? tier, int rank) =>
        tier is not null && TierRewards.TryGetValue(tier, out var places) ? places.ElementAtOrDefault(rank) ?? [] : [];

    private string? Neighbour(string? tier, int step)
    {
        var tiers = Tiers.ToList();
        var index = tier is null ? -1 : tiers.IndexOf(tier);
        return index < 0 ? null : tiers.ElementAtOrDefault(index + step);
    }

    /// <summary>Only one that has come counts as known.</summary>
    private async Task<bool> FetchDocuments() =>
        await Fetch<GuildsLeaderboardConfigResponse>("global_config_url", told =>
            Told<GuildsLeaderboardConfigResponse>.TakeOver(told, Model.GuildLeaderboardConfig)
        )
        && await Fetch<GuildsLeaderboardRewardConfigResponse>("reward_config_url", told =>
            Model.GuildLeaderboardRewardConfig = told
        )
        && await Fetch<GuildsLeaderboardTrophyConfigResponse>("trophy_sources_config_url", told =>
            Told<GuildsLeaderboardTrophyConfigResponse>.TakeOver(told, Model.GuildLeaderboardTrophyConfig)
        )
        && await Fetch<GuildsStoreScreenItemsConfigResponse>("store_items_url", told => Model.StoreItems = told);

    private void FetchDocumentsIfEnabled()
    {
        if (_isEnabled.Value)
            _fetchingDocuments.Begin().DoNotAwait(Log<GuildsLeaderboardManager>.Instance);
    }

    private async Task<bool> Fetch<T>(string variable, Action<T> take)
        where T : class
    {
        if (
            Optimization?.GetOrDefaultVariable<string>(variable, null) is not { Length: > 0 } address
            || _knownDocuments.Contains(address)
        )
            return true;
        if (await _http.SendRequestAndDeserializeResponseAsync<T>(address) is not { } document)
            return false;
        take(document);
        _knownDocuments.Add(address);
        Save();
        GameEventBus.Instance.Dispatch(GuildsLeaderboardConfigUpdatedEvent.Instance);
        return true;
    }
}
