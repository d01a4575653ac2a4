/*
 * Fetches the week's board, the one before it and the friends' board, each in a method that the
 * manager hands to a RepeatedRequest. False tells that request that no usable answer came; true
 * also covers a player who has opted out, for whom there is nothing to store. Each result goes
 * into the model, and TakeOver then saves and announces it. A new current board drops the previous
 * one and starts the request for it.
 */
using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.Common.Time;

namespace Lexaloo.People;

// How the boards come.
public sealed partial class LeaderboardsManager
{
    /// <summary>In seconds of Unix time.</summary>
    private long _fetchedAt;

    /// <summary>
    /// Without an optimization there is no name, and the board then comes back as none without a
    /// request.
    /// </summary>
    private LeaderboardId LeaderboardName => new(Optimization?.GetOrDefaultVariable("leaderboard_name", ""));

    private async Task<bool> FetchCurrentLeaderboard()
    {
        var (isFetched, board) = await FetchBoard(periodsBack: null);
        if (!isFetched)
            return false;
        // The player may have opted out during the wait. Going on would store none as if it were
        // the back end's answer.
        if (!IsEnabledAndOptedIn)
            return true;
        // Must run before the new board is stored, as it compares the two ids. A different id
        // means that another week has begun, so the previous board is out of date.
        if (!IsCurrentLeaderboardKnown || board?.Id != CurrentLeaderboard?.Id)
            Model.PreviousLeaderboard = null;
        IsCurrentLeaderboardKnown = true;
        Model.CurrentLeaderboard = board;
        // Set after the model, because LookAtEnd watches this value but reads the board from the
        // model.
        _currentLeaderboard.Value = board;
        // Begun before TakeOver announces the board, so that listeners who check IsLastWeekTold
        // find the request under way.
        if (Model.PreviousLeaderboard is null)
            Begin(_fetchingPrevious);
        await TakeOver(LeaderboardMetric.Global);
        return true;
    }

    private async Task<bool> FetchPreviousLeaderboard()
    {
        var (isFetched, board) = await FetchBoard(periodsBack: 1);
        if (!isFetched)
            return false;
        if (!IsEnabledAndOptedIn)
            return true;
        Model.PreviousLeaderboard = board;
        await TakeOver(LeaderboardMetric.Global);
        return true;
    }

    private async Task<bool> FetchFriendsLeaderboard()
    {
        await _users.WhenCurrentUserRecentOpponents;
        if (!IsEnabledAndOptedIn || _users.CurrentUser is not { } self)
            return true;
        HqxId[] ids = [.. _users.Friends.Select(static friend => friend.HqxId), self.HqxId];
        var answer = await _service.Fetch(ids, LeaderboardMetric.TotalPoints);
        if (!answer.IsSuccessful || answer.ResponseValue is not { } response)
            return false;
        // The answer is dropped if another player has logged in meanwhile.
        if (self != _users.CurrentUser || !IsOptedIn)
            return true;
        // Friends without points are left out, but the player stays even with 0, so that FindOwn
        // finds the place.
        var places =
            from leader in response.Leaders
            let user = _users.GetUser(new HqxId(leader.Member))
            where user is not null && (leader.Score > 0 || user.IsCurrentUser)
            select new LeaderboardUserModel(user.BriskoAccountId, leader.Rank ?? 0, (long)leader.Score);
        // The id is the same each week; the end is one week after the reset time.
        Model.FriendsLeaderboard = new LeaderboardModel(
            nameof(LeaderboardMetric.TotalPoints),
            response.ResetAtLongTimestamp + TimeUtils.WeekInSeconds,
            [.. places]
        );
        await TakeOver(LeaderboardMetric.TotalPoints);
        return true;
    }

    private async Task<(bool IsFetched, LeaderboardModel? Board)> FetchBoard(int? periodsBack)
    {
        await _users.WhenCurrentUser;
        return IsEnabledAndOptedIn ? await _boards.FetchBoard(LeaderboardName, _users, periodsBack) : (true, null);
    }

    /// <summary>Stores what is new, tells of it, and asks who these players are.</summary>
    private async Task TakeOver(LeaderboardMetric metric)
    {
        Save();
        // Cleared before the event, so that listeners don't take the new players for known.
        if (metric == LeaderboardMetric.Global)
            ArePlayersKnown.Value = false;
        GameEventBus.Instance.Dispatch(new LeaderboardDataUpdatedEvent(metric));
        if (metric != LeaderboardMetric.Global)
            return;
        // Both boards share one user group, and the call is told to prune it, so their players are
        // listed together.
        LeaderboardModel?[] boards = [CurrentLeaderboard, PreviousLeaderboard];
        await _users.FetchUsersAndProfilesByVridsAsync(
            boards.SelectMany(static board => board?.Users ?? []).Select(static user => user.Vrid).Distinct(),
            UserGroup.RewardedLeaderboards,
            shouldPrune: true
        );
        ArePlayersKnown.Value = true;
    }
}
