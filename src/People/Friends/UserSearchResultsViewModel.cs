namespace Lexaloo.People;

/// <summary>A field in which the player looks for somebody, and who is found. That lies above the rest of the screen.</summary>
public sealed class UserSearchResultsViewModel : ViewModelBase
{
    private UserSearchUIManager? _search;
    private bool _givesWay;

    [Set, RequireField]
    public TextField Search { get; set; } = null!;

    /// <summary>From which screen, for what is counted.</summary>
    [Set]
    public string FeatureName { get; set; } = "social";

    public bool IsSearching => SearchText != "";

    /// <summary>Whoever was suggested a moment ago is found by a part of the name too.</summary>
    public IReadOnlyList<UserModel> SearchResults =>
        IsSearching && _search is { } search
            ?
            [
                .. search.SearchResults.Union(
                    ModelRoot.DiscoverManager.DiscoverUsers.Where(user => user.IsNamed(SearchText))
                ),
            ]
            : [];

    /// <summary>Nobody has that name.</summary>
    public bool HasNoResults => IsSearching && SearchResults.Count == 0 && _search?.IsFetchUserInProgress == false;

    public bool IsWaiting => IsSearching && SearchResults.Count == 0 && _search?.IsAsking == true;

    /// <summary>Nobody knows yet: there is no connection.</summary>
    public bool HasFailed => IsWaiting && _search!.HasFailed;

    private string SearchText => UserSearchUIManager.Clean(Search.Text);

    public void OnSearchFieldSelect() => SocialTaxonomy.TrackSearchBarSelect(FeatureName);

    public void OnInputFieldValueChanged()
    {
        if (!_givesWay)
            _search?.Search(Search.Text);
        NotifyEverything();
    }

    public void ClearSearch()
    {
        var friends = ModelRoot.FriendsScreenManager;
        SocialTaxonomy.TrackTryDifferentUsernameClicked(
            friends.TotalActiveFriends,
            ModelRoot.UserManager.Friends.Count()
        );
        Search.Text = "";
        Search.Select();
    }

    protected override void HandleModelRootReady()
    {
        _search = ModelRoot.UserSearchUIManager;
        _search.ResultsChanged += HandleResults;
        Initialize();
    }

    protected override void OnDestroyed()
    {
        _search?.ResultsChanged -= HandleResults;
        // Nobody looks for him any more.
        if (IsSearching)
            _search?.Search("");
        base.OnDestroyed();
    }

    private void HandleResults()
    {
        if (_search!.SearchText == SearchText)
        {
            NotifyEverything();
            return;
        }
        // Another screen looks for somebody else.
        _givesWay = true;
        Search.Text = "";
        _givesWay = false;
    }
}
