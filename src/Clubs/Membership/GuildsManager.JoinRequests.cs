/*
 * Keeps the player's asks and joins as records in the remote model and derives from them the open
 * requests, the daily limits and, with two maps of end times, the cooldowns. A request leaves the
 * open ones by being replaced with a cancelled copy, which goes on counting for its day.
 * FetchRequests compares the open records with the back end's list, adds those missing here and
 * returns those the back end no longer lists. TakeRejections turns such requests into a cooldown
 * and an event if they are still open by then. Times in the records and maps are server
 * milliseconds.
 */
using Brisko.Core.Util;
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// Which clubs the player has asked, and when he may ask again.
public sealed partial class GuildsManager
{
    /// <summary>
    /// Holds what UpdateLimits last counted, whereas HasHitTodaysRequestLimit counts anew at each
    /// read. The two can differ until UpdateLimits runs again, for example once a new day has
    /// begun.
    /// </summary>
    private readonly Observable<bool> _hasHitTodaysRequestLimit = new(false);
    private readonly Observable<bool> _hasHitTodaysJoinLimit = new(false);

    public IReadOnlyObservable<bool> HasHitTodaysRequestLimitObservable => _hasHitTodaysRequestLimit;

    public IReadOnlyObservable<bool> HasHitTodaysJoinLimitObservable => _hasHitTodaysJoinLimit;

    public bool HasJoinRequests => OpenRequests.Any();

    private ICollection<GuildUserRequest> UserRequests => _remote.Model.UserRequests;

    /// <summary>
    /// A live query over UserRequests, run anew at each use. Copy it into an array or list before a
    /// loop that changes the records.
    /// </summary>
    private IEnumerable<GuildUserRequest> OpenRequests =>
        UserRequests.Where(static request => request.State == GuildUserRequest.Action.Request);

    /// <summary>How long somebody has to wait whom a club doesn't want.</summary>
    public TimeSpan JoinRequestRejectedCooldown =>
        TimeSpan.FromMilliseconds(Config.GuildsJoinRequestRejectedCooldownMillis);

    /// <summary>Whether the player waits for the club's answer. One that has invited him since has given it.</summary>
    public bool IsRequestingToJoinGuild(GuildModel guild) =>
        !HasBeenInvitedByGuild(guild.GuildId) && OpenRequests.Any(request => request.GuildId == guild.GuildId);

    /// <summary>Why the player can't join now; none when he can. A club that has invited him since takes him at once.</summary>
    public JoinCooldownType? CooldownType(GuildModel guild) =>
        HasBeenInvitedByGuild(guild.GuildId)
            ? HasHitTodaysJoinLimit
                ? JoinCooldownType.JoinLimit
                : null
            : IsLater(EndOf(_remote.Model.RejectedCooldownEndTimestampsMillis, guild))
                ? JoinCooldownType.Rejected
                : IsLater(EndOf(_remote.Model.EjectedCooldownEndTimestampsMillis, guild))
                    ? JoinCooldownType.Ejected
                    : guild.InviteStatus switch
                    {
                        GuildInviteStatus.Closed when HasHitTodaysRequestLimit => JoinCooldownType.RequestLimit,
                        GuildInviteStatus.Open when HasHitTodaysJoinLimit => JoinCooldownType.JoinLimit,
                        _ => null,
                    };

    public bool IsInCooldown(GuildModel guild) => CooldownType(guild) is not null;

    /// <summary>
    /// Rejected and ejected clubs have their own end times. The daily limits end with the server's
    /// day, so at 22:30 server time an hour and a half remains.
    /// </summary>
    public TimeSpan CooldownTimeRemaining(GuildModel guild) =>
        CooldownType(guild) switch
        {
            JoinCooldownType.Rejected => Until(EndOf(_remote.Model.RejectedCooldownEndTimestampsMillis, guild)),
            JoinCooldownType.Ejected => Until(EndOf(_remote.Model.EjectedCooldownEndTimestampsMillis, guild)),
            null => TimeSpan.Zero,
            _ => TimeUtils.MidnightNextDay(TimeUtils.ServerDateTime()) - TimeUtils.ServerDateTime(),
        };

    /// <summary>Takes the player's wish back.</summary>
    public async Task CancelJoinRequestAsync(GuildId guildId)
    {
        // A failure is only logged, and the record is cancelled here all the same. If the back end
        // still lists the request, a later FetchRequests adds it again as open.
        var answer = await _directory.PlayerRequestGuildCancel(CurrentValidPid, guildId);
        if (!answer.IsSuccessful)
            Log<GuildsManager>.Warn("CancelJoinRequestAsync error occurred: {0} for {1}", answer.ErrorInfo, guildId);
        CancelJoinRequestRecord(guildId);
    }

    /// <summary>Learns whom the player waits for, and who has answered.</summary>
    public Task FetchCurrentUserRequestsAsync() => IsInGuild ? Task.CompletedTask : _fetching.Begin();

    /// <summary>
    /// Cancelled requests count too, so taking one back doesn't free an ask: with a limit of 5,
    /// three open and two cancelled today reach it.
    /// </summary>
    private bool HasHitTodaysRequestLimit =>
        CountToday(GuildUserRequest.Action.Request, GuildUserRequest.Action.CancelledRequest)
        >= Config.GuildsJoinRequestLimit;

    private bool HasHitTodaysJoinLimit => CountToday(GuildUserRequest.Action.Join) >= Config.GuildsJoinGuildLimit;

    private static long EndOf(IDictionary<long, long> ends, GuildModel guild) =>
        ends.TryGetValue(guild.GuildId.Value, out var end) ? end : 0;

    /// <summary>
    /// An end equal to the present moment is already over, and so is the 0 that EndOf gives for a
    /// club without an entry.
    /// </summary>
    private static bool IsLater(long millis) => millis > TimeUtils.ServerUnixMS();

    private static TimeSpan Until(long millis) => TimeSpan.FromMilliseconds(TimeUtils.MillisUntil(millis));

    /// <summary>
    /// Sweeps out ended entries first, so that the map doesn't grow with each club. A running
    /// cooldown of the same club is overwritten: at 1,000,000 with 60,000 millis the end becomes
    /// 1,060,000.
    /// </summary>
    private static void StartCooldown(IDictionary<long, long> ends, GuildId guild, long millis)
    {
        foreach (var (ended, _) in ends.Where(static end => !IsLater(end.Value)).ToList())
            ends.Remove(ended);
        ends[guild.Value] = TimeUtils.ServerUnixMS() + millis;
    }

    private int CountToday(params GuildUserRequest.Action[] states) =>
        UserRequests.Count(request => states.Contains(request.State) && IsToday(request.CreationTime));

    private void UpdateEjectedGuildCooldown(GuildId guildId) =>
        StartCooldown(
            _remote.Model.EjectedCooldownEndTimestampsMillis,
            guildId,
            Config.GuildsJoinRequestEjectedCooldownMillis
        );

    private void AddUserRequestRecord(GuildId guildId, GuildUserRequest.Action state) =>
        UserRequests.Add(new(state, TimeUtils.ServerUnixMS(), guildId));

    /// <summary>It still counts for today.</summary>
    private void CancelJoinRequestRecord(GuildId guildId)
    {
        if (OpenRequests.FirstOrDefault(request => request.GuildId == guildId) is not { } request)
            return;
        // The copy keeps its CreationTime, so it counts for the day of the asking and not of the
        // cancelling.
        UserRequests.Remove(request);
        UserRequests.Add(request with { State = GuildUserRequest.Action.CancelledRequest });
    }

    /// <param name="joinedGuildId">Has answered already.</param>
    private async Task CancelAllJoinRequestsAsync(GuildId joinedGuildId)
    {
        // Comes first, so that the joined club is no longer among the open ones and no
        // cancellation is sent for it.
        CancelJoinRequestRecord(joinedGuildId);
        GuildUserRequest[] others = [.. OpenRequests];
        await Task.WhenAll(others.Select(request => CancelJoinRequestAsync(request.GuildId)));
    }

    /// <summary>Takes over what was asked elsewhere.</summary>
    /// <returns>The requests that clubs have answered, with yes or no.</returns>
    private async Task<IReadOnlyList<GuildUserRequest>> FetchRequests()
    {
        // An empty result means that nothing is known to be answered. The same goes for a failed
        // answer below; otherwise each open request would look answered.
        if (IsInGuild || !_remote.WhenFirstFetchComplete.IsCompleted)
            return [];
        // Must precede the copy below, or requests that merely grew too old would be returned as
        // answered.
        await DropExpiredRequests();
        // What is asked meanwhile isn't known to the answer.
        GuildUserRequest[] known = [.. OpenRequests];
        var answer = await _directory.PlayerRequestsSentFull(CurrentValidPid);
        if (!answer.IsSuccessful)
            return [];
        var open = answer.SuccessValue.ToDictionary(static request => request.Id);
        // OpenRequests is read again after the wait, so a club asked meanwhile isn't added twice.
        // The back end's seconds become milliseconds here.
        foreach (var (guildId, request) in open)
            if (OpenRequests.All(known => known.GuildId != guildId))
                UserRequests.Add(
                    new(GuildUserRequest.Action.Request, request.CreatedTimestamp * TimeUtils.SecondInMillis, guildId)
                );
        // With A and B known and B and C listed, C has been added above and A is returned.
        return [.. known.Where(request => !open.ContainsKey(request.GuildId))];
    }

    /// <summary>
    /// Whatever is passed in and still open is treated as refused, so a request that was granted
    /// must have been closed before.
    /// </summary>
    private void TakeRejections(IEnumerable<GuildUserRequest> answered)
    {
        // Compares whole records by value, so one cancelled meanwhile has another State and drops
        // out. The list is needed because the loop changes UserRequests.
        foreach (var request in answered.Intersect(OpenRequests).ToList())
        {
            // Before the request ends, with which buttons look anew whether he may ask.
            StartCooldown(
                _remote.Model.RejectedCooldownEndTimestampsMillis,
                request.GuildId,
                Config.GuildsJoinRequestRejectedCooldownMillis
            );
            CancelJoinRequestRecord(request.GuildId);
            TellRefusal(request.GuildId).DoNotAwait(Log<GuildsManager>.Instance);
        }
    }

    /// <summary>
    /// A club that isn't loaded is fetched first; if none comes, no event is sent.
    /// </summary>
    private async Task TellRefusal(GuildId guildId)
    {
        if ((GetGuild(guildId) ?? await FetchGuildFullAsync(guildId)) is { } guild)
            GameEventBus.Instance.Dispatch(new GuildRefusedEvent(guild));
    }

    private async Task DropExpiredRequests()
    {
        var oldest = TimeUtils.ServerUnixMS() - Config.GuildsJoinRequestExpirationTimeMillis;
        GuildUserRequest[] expired = [.. UserRequests.Where(request => request.CreationTime < oldest)];
        await Task.WhenAll([
            .. expired.Intersect(OpenRequests).Select(request => CancelJoinRequestAsync(request.GuildId)),
        ]);
        // Queries anew instead of using the array above, because cancelling has replaced open
        // records with copies of the same age, which must go too.
        foreach (var request in UserRequests.Where(request => request.CreationTime < oldest).ToList())
            UserRequests.Remove(request);
    }

    private void OnRequestsChanged()
    {
        // Before the event, so that its listeners find the new limits.
        UpdateLimits();
        GameEventBus.Instance.Dispatch(GuildsUserRequestsChangedEvent.Instance);
    }

    private void UpdateLimits()
    {
        // Both values are set before the comparison, so the event goes out once even if both
        // change, and not at all if neither does.
        var before = (_hasHitTodaysJoinLimit.Value, _hasHitTodaysRequestLimit.Value);
        _hasHitTodaysJoinLimit.Value = HasHitTodaysJoinLimit;
        _hasHitTodaysRequestLimit.Value = HasHitTodaysRequestLimit;
        if (before != (_hasHitTodaysJoinLimit.Value, _hasHitTodaysRequestLimit.Value))
            GameEventBus.Instance.Dispatch(CarouselNeedsUpdateEvent.Instance);
    }
}
