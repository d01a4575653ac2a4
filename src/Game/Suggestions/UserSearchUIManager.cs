using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;

namespace Lexaloo.Game;

/// <summary>Finds players: friends by any part of their names at once, others by their whole name a moment later.</summary>
public sealed class UserSearchUIManager : InjectableBaseWithModel<UserSearchUIManagerModel>
{
    private static readonly TimeSpan Pause = TimeSpan.FromSeconds(0.5);

    /// <summary>After a look-up that failed.</summary>
    private static readonly TimeSpan LongPause = TimeSpan.FromSeconds(5);

    private readonly UserManager _users;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private UserModel? _found;
    private bool _isWaiting;
    private bool _isAsking;

    /// <summary>Counts the texts that were looked for.</summary>
    private int _question;

    public UserSearchUIManager(UserManager users, IReadOnlyObservable<bool> isOnline)
    {
        (_users, _isOnline) = (users, isOnline);
        Init(users);
    }

    /// <summary>There are other results, or the search for them has begun or ended.</summary>
    public event Action? ResultsChanged;

    public string SearchText { get; private set; } = "";

    public IReadOnlyList<UserModel> SearchResults { get; private set; } = [];

    /// <summary>Somebody may still be found.</summary>
    public bool IsFetchUserInProgress { get; private set; }

    /// <summary>He has stopped writing, and the answer is on its way.</summary>
    public bool IsAsking => IsFetchUserInProgress && _isAsking;

    /// <summary>The last look-up didn't get through. It is repeated.</summary>
    public bool HasFailed { get; private set; }

    /// <summary>What the player looks for. Profiles show names with an "@" before them.</summary>
    public static string Clean(string text) => text.Trim().TrimStart('@');

    public void Search(string text)
    {
        text = Clean(text);
        if (text == SearchText)
            return;
        (SearchText, _found, HasFailed, _isAsking) = (text, null, false, false);
        _question++;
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

    protected override void InitializeAfterHydrate() => Events.Add<UsersUpdatedEvent>(FollowUsers);

    /// <summary>The next player has other friends.</summary>
    protected override void DeInitializeBeforeModelReset() => Search("");

    private async Task FetchUserByName()
    {
        // The player is still writing.
        _isWaiting = true;
        await TaskUtil.Delay(Pause, default);
        _isWaiting = false;
        var question = _question;
        _isAsking = true;
        UpdateSearchResults();
        while (question == _question && SearchText != "")
        {
            var (isAnswered, found) = await _users.FetchUserByName(SearchText);
            if (question != _question)
                return;
            (_found, IsFetchUserInProgress, HasFailed) = (found, !isAnswered, !isAnswered);
            UpdateSearchResults();
            if (isAnswered)
                return;
            await TaskUtil.Delay(LongPause, default);
            await _isOnline.WhenValueIsTrueAsync();
        }
    }

    /// <summary>Whoever was found may be gone since.</summary>
    private void FollowUsers()
    {
        if (SearchText != "" && !SearchResults.SequenceEqual(FindResults()))
            UpdateSearchResults();
    }

    private void UpdateSearchResults()
    {
        SearchResults = FindResults();
        ResultsChanged?.Invoke();
    }

    private List<UserModel> FindResults()
    {
        var results = _users.Friends.Where(user => user.IsNamed(SearchText)).ToList();
        if (_found is { IsCurrentUser: false } && _users.CanReach(_found.HqxId) && !results.Contains(_found))
            results.Add(_found);
        return results;
    }
}
