using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Lexaloo.App;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Finds players: friends by any part of their names at once, others by their whole name a moment later.</summary>
public sealed class UserSearchUIManager : InjectableBaseWithModel<UserSearchUIManagerModel>
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    private readonly UserManager _users;
    private UserModel? _found;
    private bool _isWaiting;

    public UserSearchUIManager(UserManager users)
    {
        _users = users;
        Init(users);
    }

    /// <summary>There are other results, or the search for them has ended.</summary>
    public event Action? ResultsChanged;

    public string SearchText { get; private set; } = "";

    public IReadOnlyList<UserModel> SearchResults { get; private set; } = [];

    /// <summary>Somebody may still be found.</summary>
    public bool IsFetchUserInProgress { get; private set; }

    public void Search(string text)
    {
        text = text.Trim();
        if (text == SearchText)
            return;
        (SearchText, _found) = (text, null);
        IsFetchUserInProgress = text != "";
        UpdateSearchResults();
        if (!_isWaiting && IsFetchUserInProgress)
            FetchUserByName().DoNotAwait(Log<UserSearchUIManager>.Instance);
    }

    public bool HasSeenFindFriendsTooltip => Model.HasSeenFindFriendsTooltip;

    public void SetHasSeenFindFriendsTooltip(bool seen)
    {
        Model.HasSeenFindFriendsTooltip = seen;
        Save();
    }

    private async Task FetchUserByName()
    {
        // The player is still writing.
        _isWaiting = true;
        await TaskUtil.Delay(Pause, default);
        _isWaiting = false;
        var text = SearchText;
        var found = text == "" ? null : await _users.FetchUserByName(text);
        if (text != SearchText)
            return;
        (_found, IsFetchUserInProgress) = (found, false);
        UpdateSearchResults();
    }

    private void UpdateSearchResults()
    {
        var results = _users.Friends.Where(HasText).ToList();
        if (_found is { IsCurrentUser: false } && !_found.IsInGroup(UserGroup.BlockedUser) && !results.Contains(_found))
            results.Add(_found);
        SearchResults = results;
        ResultsChanged?.Invoke();
    }

    private bool HasText(UserModel user) =>
        user.DisplayName.Contains(SearchText, StringComparison.OrdinalIgnoreCase)
        || user.Name?.Contains(SearchText, StringComparison.OrdinalIgnoreCase) == true;
}
