using Brisko.Core.Util;
using Brisko.Plenk.Services.Guilds;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;

namespace Lexaloo.Clubs;

// How the player's club and those of others come to be known.
public sealed partial class GuildsManager
{
    private const int SecondsBetweenQuestions = 5 * TimeUtils.MinuteInSeconds;

    private readonly Observable<bool> _hasCompletedInitialGuildFetch = new(false);
    private readonly Dictionary<Pid, GuildId> _playerGuilds = [];

    /// <summary>When each was last asked for, in seconds of Unix time.</summary>
    private readonly Dictionary<Pid, long> _askedPlayers = [];

    /// <summary>In seconds of Unix time.</summary>
    private long _fetchedAt;

    /// <summary>Then the next look at the clubs fetches them.</summary>
    private bool _mayHaveMissedSomething;

    /// <summary>Whether the back end was asked, even if it didn't answer.</summary>
    public IReadOnlyObservable<bool> HasCompletedInitialGuildFetch => _hasCompletedInitialGuildFetch;

    /// <summary>Whether the back end has said in which club the player is, or that he is in none.</summary>
    public Knowledge IsMembershipKnown { get; }

    public Task WhenMembershipKnown => IsMembershipKnown.WhenValueIsTrueAsync();

    private bool IsLookingAtClubs => GuildsUtils.IsOnClubsTab(_navigation.CurrentRoute.Value?.RouteName);

    /// <summary>Whoever starts the game by a link may be here before his club. Without an answer he doesn't wait for long.</summary>
    public Task WhenFetched() => _patience.Await(HasCompletedInitialGuildFetch.WhenValueIsTrueAsync());

    /// <summary>
    /// Fetches the player's club anew, with its members. If it isn't his any more, he learns that, though no news of it came.
    /// </summary>
    public Task RefreshCurrentGuild() => IsInGuild ? _fetching.Begin() : Task.CompletedTask;

    /// <exception cref="GuildErrorException">There is none, or no answer.</exception>
    public async Task<GuildModel> FetchGuildFullAsync(GuildId guildId)
    {
        try
        {
            return Take(await AskForGuild(guildId));
        }
        catch (GuildErrorException e) when (e.GuildError is GuildError.GuildNotFound or GuildError.GuildIsInactive)
        {
            // Nobody can follow it any more.
            RemoveInvitation(guildId);
            ForgetGuildOfOthers(guildId);
            throw;
        }
    }

    private Task<GuildFullData> AskForGuild(GuildId guildId) =>
        FetchNewest(async () => GuildsUtils.ValueOrThrow(await _service.GetGuildFull(guildId)).Data!);

    /// <summary>Has the app know the members by name.</summary>
    public Task FetchPlayersInGuildAsync(GuildModel guild) =>
        _users.FetchUsersAndProfilesByVridsAsync(
            guild.Members.Select(static member => member.PlayerId),
            UserGroup.Miscellaneous
        );

    /// <summary>Learns in which clubs players are.</summary>
    public async Task FetchPlayersAndFullGuildAsync(IEnumerable<Pid> players)
    {
        if (!IsGuildsEnabled)
            return;
        var now = TimeUtils.ServerUnix();
        Pid[] unknown =
        [
            .. players
                .Distinct()
                .Where(player => Math.Abs(now - _askedPlayers.GetValueOrDefault(player)) >= SecondsBetweenQuestions),
        ];
        if (unknown.Length == 0)
            return;
        foreach (var player in unknown)
            _askedPlayers[player] = now;
        try
        {
            var guilds = GuildsUtils.ValueOrThrow(await _directory.GetGuildIds(unknown));
            var hasChanged = false;
            foreach (var (player, ids) in guilds)
                if (ids is [var first, ..])
                    _playerGuilds[player] = first;
                else
                    hasChanged |= _playerGuilds.Remove(player);
            GuildId[] found = [.. guilds.Values.SelectMany(static ids => ids.Take(1)).Distinct()];
            if (found.Length > 0)
                await FetchBatchGuildsAsync(found);
            if (hasChanged || found.Length > 0)
                GameEventBus.Instance.Dispatch(GuildPlayerGuildMapUpdatedEvent.Instance);
        }
        catch (Exception e)
        {
            Log<GuildsManager>.Error(e, "FetchPlayersAndFullGuildAsync Error");
        }
    }

    /// <summary>None as long as nobody has asked for it, nor of whom a block keeps apart from the player.</summary>
    public GuildModel? GetPlayerGuild(Pid? player) =>
        player is { } id
        && _playerGuilds.TryGetValue(id, out var guild)
        && !(_users.GetUser(id) is { } user && _users.IsApartFrom(user.HqxId))
            ? GetGuild(guild)
            : null;

    /// <summary>Those who play in a club, as far as that is known. Who is muted is no reason to go there.</summary>
    public IReadOnlyList<UserModel> FriendsIn(GuildModel guild) =>
        [
            .. _users.Friends.Where(friend =>
                !_talks.IsSilenced(friend)
                && (
                    guild.Members.Count > 0
                        ? guild.FindMember(friend.BriskoAccountId) is not null
                        : GetPlayerGuild(friend.BriskoAccountId) == guild
                )
            ),
        ];

    public bool IsClubmate(Pid player) => CurrentGuild?.FindMember(player) is not null;

    /// <param name="left">Only he isn't there any more; none when nobody is.</param>
    private void ForgetGuildOfOthers(GuildId guildId, Pid? left = null)
    {
        var members = _playerGuilds
            .Where(one => one.Value == guildId && (left is null || one.Key == left))
            .Select(static one => one.Key)
            .ToList();
        foreach (var player in members)
            _playerGuilds.Remove(player);
        if (members.Count > 0)
            GameEventBus.Instance.Dispatch(GuildPlayerGuildMapUpdatedEvent.Instance);
    }

    private void FetchGuildsOfOthers() =>
        FetchPlayersAndFullGuildAsync(
                _games
                    .GetOpponents(static game => game is { IsHiddenByUser: false, IsAgainstBot: false })
                    .Concat(_users.Friends)
                    .Select(static other => other.BriskoAccountId)
            )
            .DoNotAwait(Log<GuildsManager>.Instance);

    private void FetchIfNeeded()
    {
        if (!_isOnline.Value || PlayerPid is null || !_navigation.HomeTabsInitializationCompleted.Value)
            return;
        var freshness = Config.FetchCurrentGuildFullFreshnessIntervalInSec;
        var isFresh =
            _hasCompletedInitialGuildFetch.Value && !TimeUtils.IsLongAgo(_fetchedAt, freshness, TimeUtils.ServerUnix());
        if (!IsGuildsEnabled || isFresh && !(_mayHaveMissedSomething && IsLookingAtClubs))
            return;
        _fetching.Begin().DoNotAwait(Log<GuildsManager>.Instance);
        // An invitation may have been missed. At the start they are asked for as soon as there are clubs.
        if (_hasCompletedInitialGuildFetch.Value)
            FetchAllInvitesForCurrentPlayerAsync().DoNotAwait(Log<GuildsManager>.Instance);
    }

    private void FetchForLook()
    {
        if (!IsLookingAtClubs)
            return;
        FetchIfNeeded();
        // Some may have another name by now.
        _fetchingMembers.BeginOrJoin().DoNotAwait(Log<GuildsManager>.Instance);
    }

    /// <summary>Who the members of the player's club are.</summary>
    private Task<bool> FetchMembers() =>
        _users.FetchUsersAndProfilesByVridsAsync(
            (CurrentGuild?.Members ?? []).Select(static member => member.PlayerId),
            UserGroup.Guilds,
            shouldPrune: true,
            shouldFetchBlockedUsers: true
        );

    /// <returns>None unless it is known now in which club the player is, if in any.</returns>
    private async Task<Action?> RefreshCurrentGuildData()
    {
        await Task.WhenAll(WhenInitialized, _users.WhenCurrentUser);
        _fetchedAt = TimeUtils.ServerUnix();
        _mayHaveMissedSomething = false;
        var requests = FetchRequests();
        var isKnown = await SetupCurrentUserGuild();
        var answered = await requests;
        // A club that has answered since he was asked for may have said yes.
        if (isKnown && !IsInGuild && answered.Count > 0)
            isKnown = await SetupCurrentUserGuild();
        if (isKnown)
            return () => TakeMembership(answered);
        _fetchedAt = 0;
        EndFetch();
        return null;
    }

    private void TakeMembership(IReadOnlyList<GuildUserRequest> answered)
    {
        Save(static model => model.IsMembershipStored = true);
        IsMembershipKnown.Value = true;
        if (!IsInGuild)
            TakeRejections(answered);
        else if (HasJoinRequests)
            CancelAllJoinRequestsAsync(CurrentValidGuildId).DoNotAwait(Log<GuildsManager>.Instance);
        EndFetch();
    }

    private void EndFetch()
    {
        _hasCompletedInitialGuildFetch.Value = true;
        TrackGuildSession().DoNotAwait(Log<GuildsManager>.Instance);
    }

    private async Task<bool> SetupCurrentUserGuild()
    {
        var (changes, before) = (_changes, Model.CurrentGuildId);
        var asked = _directory.PlayerGuildId(CurrentValidPid);
        // He is nearly always where he was, so his club is asked for beside that.
        var last = IsInGuild ? await TryAskForGuild(CurrentValidGuildId) : null;
        var news = _news;
        var answer = await asked;
        if (news != _news)
            last = null;
        // Meanwhile the player has joined a club, left his own, or logged out: that is newer.
        if (changes != _changes)
            return true;
        if (answer.IsSuccessful)
            return await SetCurrentGuildAndRefreshAsync(answer.SuccessValue, last);
        Log<GuildsManager>.Info("SetupCurrentUserGuild.PlayerGuildId failed: {0}", answer.ErrorInfo);
        // Any other error says nothing of the player's club.
        if (answer.ErrorInfo.Error is not (GuildError.PlayerNotInGuild or GuildError.PlayerNotFound))
            return false;
        if (before is { } lost && GuildRemoval.IsFrom(lost, answer.ErrorInfo.Message) && !await NoticeRemoval(lost))
            return false;
        SetCurrentGuildId(null);
        return true;
    }

    /// <summary>For who was removed while the app wasn't there.</summary>
    /// <returns>False when it must be tried again, since nobody would know the club's name later.</returns>
    private async Task<bool> NoticeRemoval(GuildId guildId)
    {
        try
        {
            SetRemovedFromGuild(GetGuild(guildId) ?? await FetchGuildFullAsync(guildId));
            return true;
        }
        catch (GuildErrorException e)
        {
            Log<GuildsManager>.Info("Nothing is known of the club that has removed the player: {0}", e.Message);
            return e.GuildError != GuildError.Internal;
        }
    }

    private async Task<GuildFullData?> TryAskForGuild(GuildId guildId)
    {
        try
        {
            return await AskForGuild(guildId);
        }
        catch (GuildErrorException e)
        {
            Log<GuildsManager>.Info("The player's last club can't be known now: {0}", e.Message);
            return null;
        }
    }

    /// <param name="known">What has just come of a club, if it is this one.</param>
    /// <returns>Whether the player's club is there with all that belongs to it.</returns>
    private async Task<bool> SetCurrentGuildAndRefreshAsync(GuildId guildId, GuildFullData? known = null)
    {
        try
        {
            var changes = _changes;
            var guild = known?.Guild?.GuildId == guildId ? Take(known) : await FetchGuildFullAsync(guildId);
            if (changes != _changes)
                return true;
            SetCurrentGuildId(guildId);
            await Task.WhenAll(
                _talks.FetchLatestMessages(GuildTalk.IdOf(guildId)!),
                _fetchingMembers.Begin(),
                FetchCurrentGuildRequestsAsync()
            );
            TakeNoteOfMembership().DoNotAwait(Log<GuildsManager>.Instance);
            return true;
        }
        // Others may let him in, or send him away, while he asks.
        catch (GuildErrorException e)
        {
            Log<GuildsManager>.Warn(e, "The player's club can't be known now");
            return false;
        }
        catch (Exception e)
        {
            Log<GuildsManager>.Error(e, "SetCurrentGuildAndRefreshAsync failed with exception");
            return false;
        }
    }

    /// <summary>What the back end tells while an answer is on its way is newer than the answer, which is asked for again.</summary>
    private async Task<T> FetchNewest<T>(Func<Task<T>> fetch)
    {
        while (true)
        {
            var news = _news;
            var answer = await fetch();
            if (news == _news)
                return answer;
        }
    }

    private GuildModel GetOrCreateGuild(GuildId id)
    {
        if (!_guilds.TryGetValue(id, out var guild))
            _guilds.Add(id, guild = new GuildModel(id));
        return guild;
    }

    private GuildModel Take(GuildFullData data) => Take(data.Guild!.GuildId, guild => guild.Update(data));

    private GuildModel Take(GuildData data) => Take(data.GuildId, guild => guild.Update(data));

    private GuildModel Take(GuildId id, Action<GuildModel> update)
    {
        var guild = GetOrCreateGuild(id);
        var members = guild.MemberCount;
        update(guild);
        if (guild != CurrentGuild)
            return guild;
        UpdateObservables();
        CurrentGuildMetaUpdatedObservable.Trigger();
        if (guild.MemberCount != members)
            CurrentGuildMemberCountTrigger.Trigger();
        return guild;
    }

    /// <summary>Once a day.</summary>
    private async Task TrackGuildSession()
    {
        await _remote.WhenFirstFetchComplete;
        var last = _remote.Model.LastSessionRecordedTimestampInMillis;
        if (CurrentGuild is not { } guild || last.Value is { } time && IsToday(time))
            return;
        GuildsTaxonomy.TrackGuildSession(guild, IsCurrentGuildLeader);
        last.Value = TimeUtils.ServerUnixMS();
    }

    private static bool IsToday(long millis) => TimeUtils.IsToday(TimeUtils.Epoch.AddMilliseconds(millis));
}
