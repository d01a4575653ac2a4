using Brisko.Core.Tasks;

namespace Lexaloo.Clubs;

/// <summary>Clubs that a player can join: those that may suit him, and what he searches.</summary>
public sealed class GuildsDiscoverViewModel
    : ViewModelBase,
        IEventSubscriber<GuildsScreenReachedEvent>,
        IEventSubscriber<GuildsSearchFilterAppliedEvent>,
        IEventSubscriber<GuildsSearchResetEvent>
{
    /// <summary>The player is still writing.</summary>
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    private int _running;
    private int _searches;

    /// <summary>What is asked again with a tap or the connection, unless the player writes something else.</summary>
    private Func<Task>? _missed;

    [Set, RequireField]
    public TextField SearchInputField { get; set; } = null!;

    public IReadOnlyList<GuildsDiscoverSectionModel> Sections { get; private set; } = [];

    /// <summary>The section that the list moves to.</summary>
    public int ScrollToIndex { get; private set; } = -1;

    /// <summary>How long that takes.</summary>
    public float ScrollSeconds { get; private set; }

    public bool HasSearchText => SearchInputField.Text != "";

    /// <summary>In how many ways the search is narrowed down.</summary>
    public int NumFiltersSelected => Flows.CustomSearchFields.CountFilters(ModelRoot.GuildsManager.MaxMemberCount);

    public bool HasFiltersSelected => NumFiltersSelected > 0;

    /// <summary>Something is left out of the list.</summary>
    public bool IsSearching => Flows.SearchResults is not null || HasFiltersSelected;

    public bool ShowingLoadingSpinner => _running > 0;

    /// <summary>What stands in the list isn't what the player looks for.</summary>
    public bool IsListOutdated => _searches > 0;

    /// <summary>Nothing could be fetched.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>They look at other clubs in a screen of its own.</summary>
    private bool IsForMembers => RootDialogViewModel is not null;

    private static GuildsUIManager Flows => ModelRoot.GuildsUIManager;

    public void OnChangeText()
    {
        _missed = null;
        NotifyPropertyChanged(nameof(HasSearchText));
        if (HasSearchText)
            SearchAfterPause(SearchInputField.Text).DoNotAwait(Log<GuildsDiscoverViewModel>.Instance);
        if (HasSearchText || Flows.SearchResults is null && !ShowingLoadingSpinner && !HasFailed)
            return;
        // Without a name the filters still count.
        if (HasFiltersSelected)
            Search("");
        else
            Flows.ClearSearchResults();
    }

    public void OnTextInputComplete()
    {
        if (SearchInputField.Text.Trim() != "")
            Search(SearchInputField.Text);
    }

    public void OnClearPress()
    {
        SearchInputField.Text = "";
        OnChangeText();
        SearchInputField.Select();
    }

    public void OnLeavePress() => Flows.LeaveSearch();

    public void OnFilterPress() => ModelRoot.DialogManager.SpawnDialogWithData<GuildsSearchFilterViewModel>();

    public void Retry()
    {
        if (_missed is { } missed)
            Run(missed);
        else
            FetchRecommendations();
    }

    public void NavigateToRecommendations() =>
        ScrollTo(
            Sections.ToList().FindIndex(static one => one.Type == GuildsDiscoverSectionType.Recommended),
            seconds: 0.3f
        );

    public void OnShowMorePress()
    {
        if (ShowingLoadingSpinner)
            return;
        if (Flows.SearchResults is { Count: > 0 })
        {
            Run(Flows.SearchMoreGuilds);
            return;
        }
        GuildsTaxonomy.TrackMoreRecommendationClick();
        Flows.UpdateRecommendationList();
    }

    public void OnEvent(GuildsScreenReachedEvent eventData)
    {
        if (IsForMembers || !ModelRoot.GuildsManager.IsInGuild)
        {
            GuildsTaxonomy.TrackDiscoverScreenViewed(Flows.FilteredRecommendationsForDiscover);
            Flows.RefreshRecommendations().DoNotAwait(Log<GuildsDiscoverViewModel>.Instance);
        }
        FetchRecommendations();
    }

    /// <summary>Also without a name.</summary>
    public void OnEvent(GuildsSearchFilterAppliedEvent eventData) => Search(SearchInputField.Text);

    public void OnEvent(GuildsSearchResetEvent eventData)
    {
        SearchInputField.Text = "";
        OnChangeText();
        ShowResults();
        Notify();
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        Events.Add<GuildsScreenReachedEvent>(this);
        Events.Add<GuildsSearchResultsChangedEvent>(ShowResults);
        Events.Add<GuildsSearchFilterAppliedEvent>(this);
        Events.Add<GuildsSearchResetEvent>(this);
        Events.Add(
            UpdateSections,
            Flows.RecommendationsForDiscover,
            ModelRoot.GuildsManager.HasHitTodaysJoinLimitObservable,
            ModelRoot.GuildsManager.HasHitTodaysRequestLimitObservable
        );
        SearchInputField.Text = Flows.SearchText;
        UpdateSections();
        Events.Add(TryAgainWhenOnline, ModelRoot.IsOnline);
        if (IsForMembers || Flows.IsCurrentRouteOnClubsTab())
            FetchRecommendations();
        NotifyEverything();
    }

    private static IEnumerable<GuildsDiscoverSectionModel> MakeSections()
    {
        if (Flows.SearchResults is { Count: > 0 } found)
        {
            yield return new(GuildsDiscoverSectionType.Search, found);
            if (Flows.HasMoreSearchResults)
                yield return new(GuildsDiscoverSectionType.ShowMore, [true]);
            yield break;
        }
        var first =
            Flows.SearchResults is null && !ModelRoot.GuildsManager.IsInGuild ? Flows.FirstOpenRecommendation : null;
        if (Flows.SearchResults is not null)
            yield return new(GuildsDiscoverSectionType.NoResults, [Flows.SearchText]);
        else if (first is not null)
            yield return new(GuildsDiscoverSectionType.OneClickJoin, [first]);
        var others = Flows.FilteredRecommendationsForDiscover.Where(guild => guild != first).ToList();
        // No club takes him with one tap, and he has to ask.
        if (first is null && others.Count > 0 && Flows.SearchResults is null && !ModelRoot.GuildsManager.IsInGuild)
            yield return new(GuildsDiscoverSectionType.DiscoverJoin, [true]);
        if (others.Count > 0)
            yield return new(GuildsDiscoverSectionType.Recommended, others);
        if (!Flows.ShownAllRecommendations)
            yield return new(GuildsDiscoverSectionType.ShowMore, [false]);
    }

    private async Task SearchAfterPause(string text)
    {
        await TaskUtil.Delay(Pause, default);
        if (this.IsAlive() && SearchInputField.Text == text && text.Trim() != Flows.SearchText)
            OnTextInputComplete();
    }

    private void FetchRecommendations()
    {
        if (
            !ShowingLoadingSpinner
            && (IsForMembers || !ModelRoot.GuildsManager.IsInGuild)
            && Flows.FilteredRecommendationsForDiscover.Count == 0
        )
            Run(Flows.FetchMoreRecommendationsAsync);
    }

    private void TryAgainWhenOnline()
    {
        if (ModelRoot.IsOnline.Value && (HasFailed || _missed is not null))
            Retry();
    }

    /// <summary>A search and its end begin at the top.</summary>
    private void ShowResults()
    {
        UpdateSections();
        if (Flows.AreResultsNew)
            ScrollTo(0, seconds: 0);
    }

    private void ScrollTo(int section, float seconds)
    {
        (ScrollToIndex, ScrollSeconds) = (section, seconds);
        NotifyPropertyChanged(nameof(ScrollToIndex));
    }

    private void UpdateSections()
    {
        Sections = [.. MakeSections()];
        HasFailed &= Sections.Count == 0;
        NotifyPropertyChanged(nameof(Sections));
        NotifyPropertyChanged(nameof(IsSearching));
        NotifyPropertyChanged(nameof(HasFailed));
    }

    private void Search(string text) =>
        Run(async () =>
        {
            _searches++;
            NotifyPropertyChanged(nameof(IsListOutdated));
            try
            {
                await Flows.SearchGuilds(text);
            }
            catch (GuildErrorException)
            {
                // The player may still be writing, so the list says it, and no dialog.
                Sections = [];
                NotifyPropertyChanged(nameof(Sections));
                throw;
            }
            finally
            {
                _searches--;
            }
        });

    private void Run(Func<Task> fetch) => RunAsync(fetch).DoNotAwait(Log<GuildsDiscoverViewModel>.Instance);

    private async Task RunAsync(Func<Task> fetch)
    {
        _running++;
        (HasFailed, _missed) = (false, null);
        Notify();
        try
        {
            await fetch();
        }
        catch (GuildErrorException e)
        {
            Log<GuildsDiscoverViewModel>.Warn(e, "No clubs could be fetched");
            if (!this.IsAlive())
                return;
            HasFailed = Sections.Count == 0;
            if (HasFailed || !ModelRoot.IsOnline.Value)
                _missed = fetch;
            else
                ModelRoot.DialogManager.SpawnStandardErrorDialog();
        }
        finally
        {
            _running--;
            if (this.IsAlive())
                Notify();
        }
    }

    private void Notify()
    {
        NotifyPropertyChanged(nameof(NumFiltersSelected));
        NotifyPropertyChanged(nameof(HasFiltersSelected));
        NotifyPropertyChanged(nameof(IsSearching));
        NotifyPropertyChanged(nameof(ShowingLoadingSpinner));
        NotifyPropertyChanged(nameof(IsListOutdated));
        NotifyPropertyChanged(nameof(HasFailed));
    }
}
