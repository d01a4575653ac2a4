/*
 * Looks players up by id, account or name, first among the cached responses and then at the back
 * end. New answers go through Cache, and all records end in MergeUserResponses, which updates
 * users, profiles and presence, then sends events, saves and renews the presence subscription.
 * Requests by id that overlap are joined through _comingUsers, so that nobody is asked for twice
 * at the same time. Blocked players come as a whole list that replaces the membership of their
 * group. Whatever may hold the player's own record is bracketed by OwnChanges, so that his newer
 * changes survive it.
 */
using System.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// How players come to be known.
public sealed partial class UserManager
{
    /// <summary>Who has been asked for, until the answer is taken over.</summary>
    private readonly Dictionary<HqxId, Task> _comingUsers = [];

    /// <summary>Puts players into a group, and asks the back end for those of whom nothing new is known.</summary>
    public async Task<bool> FetchUsersAndProfilesByHqxIds(UserGroup userGroup, IEnumerable<HqxId> hqxIds)
    {
        // Copied before the first await, so that a sequence changed by the caller meanwhile
        // doesn't alter what is fetched.
        HqxId[] ids = [.. hqxIds.Distinct()];
        await WhenCurrentUser;
        // Kept to notice, after the waiting below, that somebody else has logged in or nobody is
        // left.
        var player = CurrentUser;
        var wanted = ids.Where(id => id != CurrentUserId).ToHashSet();
        // Splits off those already asked for. With A, B and C wanted and B on its way, this call
        // asks for A and C, waits for B, and then gives B the group by calling itself for B alone.
        var coming = wanted.Where(_comingUsers.ContainsKey).ToArray();
        var arrival = Task.WhenAll(coming.Select(id => _comingUsers[id]));
        wanted.ExceptWith(coming);
        var asking = Ask();
        // Ask runs at once up to its first real wait. If the cache had everybody, it has ended and
        // its cleanup is over, so entries made now would never be removed by it.
        if (!asking.IsCompleted)
            foreach (var id in wanted)
                _comingUsers[id] = asking;
        var haveCome = await asking;
        // Whether the others succeeded isn't read here: the call below takes their players from
        // the cache, and asks again for those who aren't there.
        await arrival;
        // What somebody else has asked for is known now, and only lacks the group.
        if (coming.Length > 0 && player == CurrentUser)
            haveCome &= await FetchUsersAndProfilesByHqxIds(userGroup, coming);
        return haveCome;

        async Task<bool> Ask()
        {
            try
            {
                // A copy, because FetchByHqxIds takes the cached ids out of the set it is given,
                // and the cleanup below needs all of them.
                return await FetchByHqxIds([.. wanted], userGroup);
            }
            finally
            {
                // Also after a failure, so that the next caller asks anew instead of being sent to
                // a request that has ended.
                foreach (var id in wanted)
                    _comingUsers.Remove(id);
            }
        }
    }

    /// <summary>Asks how others see the player.</summary>
    public Task FetchSelf() => FetchByHqxIds([CurrentUserId], UserGroup.Miscellaneous);

    /// <param name="shouldPrune">Leaves nobody else in the group.</param>
    /// <returns>Whether all came.</returns>
    public async Task<bool> FetchUsersAndProfilesByVridsAsync(
        IEnumerable<Pid> accounts,
        UserGroup userGroup = 0,
        bool shouldPrune = false,
        bool shouldFetchBlockedUsers = false
    )
    {
        var missing = accounts.Where(account => account != CurrentUser?.BriskoAccountId).ToHashSet();
        if (missing.Count == 0)
            return true;
        var records = GetCachedUserResponses(user => missing.Contains(user.BriskoAccountId));
        missing.ExceptWith(records.Select(user => user.BriskoAccountId));
        if (missing.Count > 0)
        {
            var answer = await _userService.FetchUsersMatchingVrids([.. missing], shouldFetchBlockedUsers);
            if (!answer.IsSuccessful)
            {
                Log<UserManager>.Error("Unsuccessful users fetch by vrids for {0}", string.Join(',', missing));
                // Those found in the cache aren't merged either in this case, and the group stays
                // as it was.
                return false;
            }
            records.AddRange(Cache(answer.ResponseValue));
        }
        var users = MergeUserResponses(records, userGroup);
        // Group 0 names no group, so there is nothing to prune for it.
        if (shouldPrune && userGroup != 0)
            PruneGroup(userGroup, users.Select(user => user.HqxId).ToHashSet());
        return true;
    }

    /// <returns>Whether there was an answer, and who has this name, if anybody has.</returns>
    public async Task<(bool IsAnswered, UserModel? User)> FetchUserByName(string name)
    {
        if (string.IsNullOrEmpty(name))
            return (true, null);
        var known = GetCachedUserResponses(user => name.Equals(user.Name, StringComparison.CurrentCultureIgnoreCase));
        if (known is [var first, ..])
            return (true, MergeSingleUserResponse(first));
        var answer = await _userService.FetchUserByUsername(name);
        var user =
            answer is { IsSuccessful: true, ResponseValue: { } found } && !found.Id.IsEmpty()
                ? MergeSingleUserResponse(Cache([found])[0])
                : null;
        // NotFound counts as an answer: nobody has this name. Any other failure gives false, so
        // that a caller can tell a free name from an unknown one.
        return (answer.IsSuccessful || answer.Response is { Status: (int)HttpStatusCode.NotFound }, user);
    }

    /// <summary>
    /// Records are on their way with something else until this is disposed. What the player changes of himself meanwhile
    /// isn't in his own one.
    /// </summary>
    public OwnChanges.Request AwaitRecords() => _profiles.OwnChanges.Begin();

    /// <summary>Takes over what another request has brought.</summary>
    public List<UserModel> MergeUserResponses(IEnumerable<UserResponse>? responses, UserGroup userGroup = 0)
    {
        // Made a list because it is walked twice, once to clear the cache and once to merge.
        var records = (responses ?? []).ToList();
        ForgetOlderRecords(records);
        var renamed = new HashSet<Pid>();
        // ToList runs the merges here, which also fill renamed. Both events therefore go out when
        // all the records are in place, and none when no record was usable.
        var users = records
            .Select(response => MergeUserResponse(response, userGroup, renamed))
            .OfType<UserModel>()
            .ToList();
        if (users.Count == 0)
            return users;
        GameEventBus.Instance.Dispatch(new UsersUpdatedEvent(users.Select(user => user.BriskoAccountId).ToHashSet()));
        if (renamed.Count > 0)
            GameEventBus.Instance.Dispatch(new UsersRenamedEvent(renamed));
        Save();
        ResubscribeToHubletPresence();
        return users;
    }

    /// <summary>
    /// Gives null for a response without an id, since the merge then yields an empty list.
    /// </summary>
    public UserModel? MergeSingleUserResponse(UserResponse response) =>
        MergeUserResponses([response], UserGroup.Miscellaneous) is [var user] ? user : null;

    /// <summary>Those who don't come now are asked for again.</summary>
    /// <returns>Whether they came.</returns>
    public Task<bool> FetchBlockedUsers() => _blockedUsers.Begin();

    /// <summary>Has the back end block somebody, of whom an earlier list doesn't know.</summary>
    public Task<T> ChangeBlockedUsers<T>(Func<Task<T>> change) => _blockedUsers.Change(change);

    /// <summary>
    /// Doesn't apply the answer but returns the step that does. A failed request returns null, and
    /// leaves the list and its flag untouched.
    /// </summary>
    private async Task<Action?> AskForBlockedUsers()
    {
        var answer = await _networkAccountService.FetchBlockedUsers();
        if (!answer.IsSuccessful)
            return null;
        return () =>
        {
            // The list has to be in place before the flag, as UpdateReadiness may then publish the
            // profile to those who rely on the blocked players being known. A missing list counts
            // as an empty one.
            UpdateBlockedUsers(answer.ResponseValue?.BlockedUsers ?? []);
            _areBlockedUsersLoaded = true;
            UpdateReadiness();
        };
    }

    /// <summary>Takes over all whom the player has blocked.</summary>
    public void UpdateBlockedUsers(IEnumerable<HqxId> users)
    {
        // With A and B blocked before and B and C in the new list, A leaves the group, B stays and
        // C is added, even if nothing but the id is known of C.
        var blocked = users.ToHashSet();
        PruneGroup(UserGroup.BlockedUser, blocked);
        foreach (var id in blocked)
            GetOrAddUser(id, UserGroup.BlockedUser);
        GameEventBus.Instance.Dispatch(new BlockedUsersUpdatedEvent(blocked));
    }

    public async Task FetchUsersPresence()
    {
        await WhenCurrentUser;
        // Copied, since users may be added or removed while the request is under way.
        HqxId[] ids =
        [
            .. Model
                .UsersByHqxId.Values.Where(user => !user.IsInGroup(UserGroup.BlockedUser))
                .Select(user => user.HqxId),
        ];
        if (ids.Length == 0)
            return;
        var answer = await _userService.FetchUsersPresence(ids);
        if (answer.IsSuccessful)
            _presence.UpdateUsersPresence(answer.ResponseValue);
        else if (!ServiceClientUtils.IsDuplicateResult(answer))
            Log<UserManager>.Error("Error received users presence {0}", answer.ErrorInfo);
    }

    private async Task<bool> FetchByHqxIds(HashSet<HqxId> missing, UserGroup userGroup)
    {
        // Begun before the request and held until the merge is done, so that what the player
        // changes meanwhile can be made again over his own record.
        using var request = _profiles.OwnChanges.Begin();
        var records = GetCachedUserResponses(user => missing.Contains(user.Id));
        missing.ExceptWith(records.Select(user => user.Id));
        if (missing.Count > 0)
        {
            var answer = await _userService.FetchUsersMatchingHqxIds([.. missing]);
            if (!answer.IsSuccessful)
            {
                Log<UserManager>.Error("Unsuccessful users fetch by hqxids for {0}", string.Join(',', missing));
                return false;
            }
            records.AddRange(Cache(answer.ResponseValue));
        }
        MergeUserResponses(records, userGroup);
        return true;
    }

    private UserModel? MergeUserResponse(UserResponse? response, UserGroup userGroup, HashSet<Pid> renamed)
    {
        if (response is null || response.Id.IsEmpty())
            return null;
        var user = GetOrAddUser(response.Id, userGroup);
        // Read before the merge overwrites it. From "Ann" to "Anna" is a rename; from an empty
        // name to "Anna" is not.
        var name = user.DisplayName;
        user.MergeDataResponse(response, _requestSettings.GameType);
        if (response.LastPlayedTime > 0)
            _presence.UpdateLastOnlineTime(user.HqxId, response.LastPlayedTime);
        // Has to come before Remember, which fetches the profile from the store and attaches it to
        // the user.
        _profiles.CreateOrUpdateProfileModelFromResponse(response);
        Remember(user);
        // Who is only now known by name shows by the event of all that has come.
        if (user.DisplayName != name && !string.IsNullOrWhiteSpace(name))
            renamed.Add(user.BriskoAccountId);
        if (user.IsCurrentUser)
        {
            // The record has just overwritten the player's values with those of the back end, so
            // his pending changes are put on top again.
            _profiles.OwnChanges.MakeAgain();
            UpdateReadiness();
        }
        return user;
    }

    /// <summary>What has come another way is newer than what is kept of the same players.</summary>
    private void ForgetOlderRecords(List<UserResponse> records)
    {
        // Without DistinctBy a player who comes twice would make ToDictionary throw. The first of
        // his records counts.
        var latest = records
            .Where(static record => record is not null)
            .DistinctBy(static record => record.Id)
            .ToDictionary(static record => record.Id);
        // An entry equal to the incoming record stays. So one just added by Cache outlives this,
        // while an older one of the same player goes.
        Model.CachedUserResponses.RemoveAll(cached =>
            latest.TryGetValue(cached.UserResponse.Id, out var record) && record != cached.UserResponse
        );
    }

    private List<UserResponse> Cache(List<UserResponse>? responses)
    {
        var end = TimeUtils.ServerUnix() + _config.CurrentConfiguration.CachedUserResponseTtlSeconds;
        // The player's own record is never kept, so asking for him reaches the back end. It is
        // still in the returned list, to be merged.
        var others = (responses ?? []).Where(user => user is not null && user.Id != CurrentUserId).ToList();
        Model.CachedUserResponses.AddRange(others.Select(user => new CachedUserResponse(user, end)));
        return responses ?? [];
    }

    private List<UserResponse> GetCachedUserResponses(Func<UserResponse, bool> isWanted)
    {
        var (now, life) = (TimeUtils.ServerUnix(), _config.CurrentConfiguration.CachedUserResponseTtlSeconds);
        // Gets the time of storing back from the end: with a life of 600, a response stored at
        // 1000 ends at 1600, and 1600 - 600 = 1000 is what is compared with now.
        Model.CachedUserResponses.RemoveAll(cached => TimeUtils.IsLongAgo(cached.ExpirationTime - life, life, now));
        return
        [
            .. Model
                .CachedUserResponses.Select(cached => cached.UserResponse)
                .Where(isWanted)
                .DistinctBy(user => user.Id),
        ];
    }
}
