namespace Lexaloo.Clubs;

// The clubs among which a player chooses.
public sealed partial class GuildsUIManager
{
    private const int FirstRecommendationSize = 4;
    private const int MoreRecommendationsSize = 10;
    private const int MaxRecommendationCount = 50;

    private readonly List<GuildModel> _recommendations = [];
    private int _searchOffset;

    /// <summary>The player looks for something else by now when another one has begun.</summary>
    private int _searches;

    private Task? _fetchingRecommendations;

    /// <summary>As many as the player has asked for.</summary>
    public ObservableList<GuildModel> RecommendationsForDiscover { get; } = [];

    /// <summary>Recommended clubs that the player can join, or ask.</summary>
    public IReadOnlyList<GuildModel> FilteredRecommendationsForDiscover =>
        [.. RecommendationsForDiscover.Where(IsJoinable)];

    public bool ShownAllRecommendations => RecommendationsForDiscover.Count == AllRecommendations.Count;

    /// <summary>Whoever is invited somewhere needn't look any further.</summary>
    private IReadOnlyList<GuildModel> AllRecommendations =>
        [
            .. _guilds
                .CurrentInvites.Keys.Select(_guilds.GetGuild)
                .OfType<GuildModel>()
                .Where(IsJoinable)
                .Union(_recommendations),
        ];

    /// <summary>What the search is limited to. The search bar changes it.</summary>
    public GuildsCustomSearchFields CustomSearchFields { get; set; } = new();

    /// <summary>What the results belong to. Empty when only filters were set.</summary>
    public string SearchText { get; private set; } = "";

    /// <summary>None before a search; without the player's own club.</summary>
    public IReadOnlyList<GuildModel>? SearchResults { get; private set; }

    /// <summary>Whether they begin anew, and don't go on where others end.</summary>
    public bool AreResultsNew => _searchOffset == 0;

    /// <summary>False once a page has come that wasn't full.</summary>
    public bool HasMoreSearchResults { get; private set; }

    public Task FetchMoreRecommendationsAsync() =>
        _recommendations.Count > 0 ? Task.CompletedTask
        : _fetchingRecommendations is { IsCompleted: false } fetching ? fetching
        : _fetchingRecommendations = FetchRecommendations();

    /// <summary>Players may have joined or left them, also those that he has looked for. Without an answer, what is known stays.</summary>
    public async Task RefreshRecommendations()
    {
        GuildModel[] known = [.. RecommendationsForDiscover.Union(SearchResults ?? [])];
        if (known.Length == 0)
            return;
        try
        {
            var found = await _guilds.FetchBatchGuildsAsync([.. known.Select(static guild => guild.GuildId)]);
            var closed = known.Except(found).ToHashSet();
            foreach (var guild in closed)
            {
                _recommendations.Remove(guild);
                RecommendationsForDiscover.Remove(guild);
            }
            if (SearchResults?.Any(closed.Contains) is true)
                SetSearchResults([.. SearchResults.Where(guild => !closed.Contains(guild))]);
        }
        catch (GuildErrorException e)
        {
            Log<GuildsUIManager>.Info("The clubs to choose from may have changed: {0}", e.Message);
        }
    }

    /// <summary>Shows some more.</summary>
    public void UpdateRecommendationList()
    {
        var shown = RecommendationsForDiscover.Count;
        RecommendationsForDiscover.AddRange(
            AllRecommendations.Skip(shown).Take(shown == 0 ? FirstRecommendationSize : MoreRecommendationsSize).ToList()
        );
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
    }

    public Task SearchGuilds(string? searchString)
    {
        GuildsTaxonomy.TrackOnSearch();
        SearchText = searchString?.Trim() ?? "";
        return Search(before: [], offset: 0);
    }

    public Task SearchMoreGuilds() => Search(SearchResults ?? [], _searchOffset + GuildsManager.SearchDefaultLimit);

    /// <summary>Shows all clubs again.</summary>
    /// <returns>False when nothing was searched.</returns>
    public bool LeaveSearch()
    {
        if (SearchResults is null && CustomSearchFields.CountFilters(_guilds.MaxMemberCount) == 0)
            return false;
        ResetSearch();
        return true;
    }

    /// <summary>Nothing is left of an earlier search.</summary>
    public void ResetSearch()
    {
        _searches++;
        (SearchText, SearchResults) = ("", null);
        (_searchOffset, HasMoreSearchResults) = (0, false);
        ResetCustomSearchFields();
        GameEventBus.Instance.Dispatch(GuildsSearchResetEvent.Instance);
    }

    public void ClearSearchResults()
    {
        _searches++;
        (SearchText, _searchOffset) = ("", 0);
        SetSearchResults(null);
    }

    public void ResetCustomSearchFields() =>
        CustomSearchFields = new() { MinMemberCount = 1, MaxMemberCount = _guilds.MaxMemberCount };

    private async Task FetchRecommendations()
    {
        var found = await _guilds.FetchGuildRecommendationsAsync(MaxRecommendationCount);
        _recommendations.Clear();
        _recommendations.AddRange(found.Distinct().Where(IsJoinable));
        UpdateRecommendationList();
    }

    private async Task Search(IReadOnlyList<GuildModel> before, int offset)
    {
        var search = ++_searches;
        IReadOnlyList<GuildModel> found;
        try
        {
            found = await _guilds.SearchGuildsAsync(SearchText, CustomSearchFields, offset);
        }
        catch (GuildErrorException) when (search != _searches)
        {
            return;
        }
        if (search != _searches)
            return;
        _searchOffset = offset;
        HasMoreSearchResults = found.Count == GuildsManager.SearchDefaultLimit;
        SetSearchResults([.. before.Concat(found).Distinct().Where(guild => guild != _guilds.CurrentGuild)]);
    }

    private void SetSearchResults(IReadOnlyList<GuildModel>? guilds)
    {
        SearchResults = guilds;
        GameEventBus.Instance.Dispatch(GuildsSearchResultsChangedEvent.Instance);
    }

    private bool IsJoinable(GuildModel guild) => guild != _guilds.CurrentGuild && !_guilds.IsGuildFull(guild);

    /// <summary>As many as before.</summary>
    private void HandleInvitations()
    {
        var shown = RecommendationsForDiscover.Count;
        if (shown == 0)
            return;
        var now = AllRecommendations.Take(Math.Max(shown, FirstRecommendationSize)).ToList();
        if (now.SequenceEqual(RecommendationsForDiscover))
            return;
        RecommendationsForDiscover.Clear();
        RecommendationsForDiscover.AddRange(now);
        GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
    }

    private void ForgetRecommendations()
    {
        _recommendations.Clear();
        RecommendationsForDiscover.Clear();
    }

    /// <summary>Whoever has no club finds some to choose from, and nothing of an earlier search.</summary>
    private void BeginDiscovery()
    {
        if (!IsInitialized.Value || !_guilds.IsMembershipKnown.Value || _guilds.IsInGuild)
            return;
        ResetSearch();
        // Those from before he was in a club are old by now.
        ForgetRecommendations();
        FetchFirstRecommendations().DoNotAwait(Log<GuildsUIManager>.Instance);
    }

    /// <summary>Without a connection, the screen asks again.</summary>
    private async Task FetchFirstRecommendations()
    {
        try
        {
            await FetchMoreRecommendationsAsync();
        }
        catch (GuildErrorException e)
        {
            Log<GuildsUIManager>.Info("There are no clubs to choose from yet: {0}", e.Message);
        }
    }
}
