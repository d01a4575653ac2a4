using Brisko.Core.Util;
using Brisko.Plenk.Services.LeaderboardV2;
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Clubs;

// How the boards come, and how one week follows the other.
public sealed partial class GuildsLeaderboardManager
{
    private const int MaxMemberLeaderboardFetchSize = 500;

    /// <summary>The clocks may differ a little, and the old week has nothing new to tell.</summary>
    private const int SecondsAfterWeek = 2;

    private readonly Dictionary<GuildId, (LeaderboardModel? Board, long FetchedAt)> _foreignMembers = [];

    /// <summary>In seconds of Unix time.</summary>
    private long _fetchedAt;

    /// <summary>The last ranked week when the boards were fetched.</summary>
    private long _rankedPeriod;

    /// <summary>Near the end of a week places change fast.</summary>
    private long LeaderboardFreshnessIntervalSeconds =>
        CurrentGuildLeaderboard?.TimeLeftInSeconds
        > _config.CurrentConfiguration.GuildsLeaderboardAlmostOverThresholdSeconds
            ? _config.CurrentConfiguration.LeaderboardsCurrentDataFreshnessIntervalSeconds
            : _config.CurrentConfiguration.GuildsLeaderboardAlmostOverFreshnessIntervalSeconds;

    /// <summary>Asks for what is new, unless that has just happened.</summary>
    public void Fetch(bool force = false)
    {
        if (force || IsOutdated(_fetchedAt))
            FetchAsync().DoNotAwait(Log<GuildsLeaderboardManager>.Instance);
    }

    /// <summary>Ends with the answer, or without one.</summary>
    public Task FetchAsync() =>
        _isEnabled.Value && _guilds.HasValidCurrentGuild ? _fetching.Begin() : Task.CompletedTask;

    /// <summary>What the members of another club have won for it; none without an answer.</summary>
    public async Task<LeaderboardModel?> FetchGuildMemberLeaderboardAsync(GuildModel guild)
    {
        if (guild == _guilds.CurrentGuild)
            return CurrentGuildMemberLeaderboard;
        if (_foreignMembers.TryGetValue(guild.GuildId, out var known) && !IsOutdated(known.FetchedAt))
            return known.Board;
        var (isFetched, board) = await FetchMembers(guild);
        if (isFetched)
            _foreignMembers[guild.GuildId] = (board, TimeUtils.ServerUnix());
        return board;
    }

    /// <summary>How another club stands in its league; none without an answer.</summary>
    public async Task<LeaderboardUserModel?> FetchGuildStandingAsync(GuildModel guild)
    {
        var id = new Pid(guild.GuildId.Value);
        return !_isEnabled.Value
            ? null
            : CurrentGuildLeaderboard?.Find(id) ?? (await FetchLeague(guild)).Board?.Find(id);
    }

    private bool IsOutdated(long fetchedAt) =>
        TimeUtils.IsLongAgo(fetchedAt, LeaderboardFreshnessIntervalSeconds, TimeUtils.ServerUnix());

    private void LookAtEnd()
    {
        if (CurrentGuildLeaderboard is { } board && _moments.HasCome(board.EndTime + SecondsAfterWeek))
            Fetch(force: true);
    }

    /// <summary>Somebody else has had the week ranked.</summary>
    private void LookAtRanking()
    {
        if (
            CurrentGuildLeaderboard is { Tier: { } tier }
            && _guilds.CurrentGuild?.Meta.GuildLeaderboard is { } standing
            && (standing.Tier, standing.LastEvaluationPeriod) != (tier, _rankedPeriod)
        )
            Fetch(force: true);
    }

    private async Task<bool> FetchOwnBoards()
    {
        if (!_isEnabled.Value || !_guilds.HasValidCurrentGuild || _guilds.CurrentGuild is not { } guild)
            return true;
        var (areFetched, league, members) = await FetchBoards(guild);
        if (areFetched && (league is null or { IsExpired: true } || HasMissedRanking(guild, league)))
        {
            if (!await PerformRollover(guild))
                return false;
            (areFetched, league, members) = await FetchBoards(guild);
        }
        // The player has another club by now.
        if (guild != _guilds.CurrentGuild)
            return true;
        if (!areFetched || !await FetchUnknownGuilds(league))
            return false;
        _rankedPeriod = guild.Meta.GuildLeaderboard?.LastEvaluationPeriod ?? 0;
        _fetchedAt = TimeUtils.ServerUnix();
        TakeBoards(league, members);
        TrackGuildLeaderboardSession();
        return true;
    }

    /// <summary>The back end tells members how a week has ended, but not everybody hears it.</summary>
    private bool HasMissedRanking(GuildModel guild, LeaderboardModel league) =>
        CurrentGuildLeaderboard is { } known
        && known.EndTime != league.EndTime
        && guild.Meta.GuildLeaderboard?.LastEvaluationPeriod == _rankedPeriod;

    /// <summary>Has the back end rank the week that is over, if nobody has done so yet, and tell the result.</summary>
    private async Task<bool> PerformRollover(GuildModel guild)
    {
        var answer = await _service.PerformRollover();
        if (!answer.IsSuccessful || answer.ResponseValue is not { GuildLeaderboard: not null } meta)
        {
            Log<GuildsLeaderboardManager>.Warn("PerformRolloverAndUpdateGuild invalid response {0}", answer.ErrorInfo);
            return false;
        }
        guild.Update(meta);
        _guilds.CurrentGuildMetaUpdatedObservable.Trigger();
        return true;
    }

    /// <summary>Asks for both at once, as the player waits for his trophies.</summary>
    private async Task<(bool AreFetched, LeaderboardModel? League, LeaderboardModel? Members)> FetchBoards(
        GuildModel guild
    )
    {
        var asked = FetchMembers(guild);
        var (league, members) = (await FetchLeague(guild), await asked);
        return (league.IsFetched && members.IsFetched, league.Board, members.Board);
    }

    private async Task<(bool IsFetched, LeaderboardModel? Board)> FetchLeague(GuildModel guild)
    {
        var name = new LeaderboardId(
            guild.Meta.GuildLeaderboard?.LeaderboardTemplateName
                ?? Optimization?.GetOrDefaultVariable<string>("leaderboard_name", null)
        );
        return Read(
            name,
            await _boards.GetLeaderboardDataForPlayerId(
                name,
                new Pid(guild.GuildId.Value),
                rank: 0,
                before: 0,
                after: MaxGuildLeaderboardFetchSize,
                details: true
            )
        );
    }

    private async Task<(bool IsFetched, LeaderboardModel? Board)> FetchMembers(GuildModel guild)
    {
        var template = guild.Meta.GuildLeaderboard?.MemberLeaderboardTemplateName
            ?? Optimization?.GetOrDefaultVariable<string>("leaderboard_member_name", null);
        var name = new LeaderboardId($"{template}---{guild.GuildId}");
        return Read(
            name,
            await _boards.GetLeaderboardData(
                name,
                rank: 0,
                before: 0,
                after: MaxMemberLeaderboardFetchSize,
                details: true
            )
        );
    }

    private static (bool IsFetched, LeaderboardModel? Board) Read(LeaderboardId name, GetLeaderboardDataResult answer)
    {
        if (answer.ErrorInfo?.Error == LeaderboardError.NoScore)
            return (true, null);
        if (LeaderboardModel.Of(name, answer) is { } board)
            return (true, board);
        Log<GuildsLeaderboardManager>.Warn("Error fetching guild leaderboard {0}: {1}", name, answer.ErrorInfo);
        return (false, null);
    }

    /// <summary>Rows show clubs by their names and shields.</summary>
    private async Task<bool> FetchUnknownGuilds(LeaderboardModel? league)
    {
        GuildId[] unknown =
        [
            .. (league?.Users ?? [])
                .Select(static place => new GuildId(place.Vrid.Value))
                .Where(id => _guilds.GetGuild(id) is null),
        ];
        if (unknown.Length == 0)
            return true;
        try
        {
            await _guilds.FetchBatchGuildsAsync(unknown);
            return true;
        }
        catch (GuildErrorException e)
        {
            Log<GuildsLeaderboardManager>.Warn(e, "FetchUnFetchedGuildsAsync: Error fetching batch guilds");
            return false;
        }
    }

    internal void TakeBoards(LeaderboardModel? league, LeaderboardModel? members)
    {
        (Model.CurrentGuildLeaderboard, Model.CurrentGuildMemberLeaderboard) = (league, members);
        Save();
        if (!_isHeld.Value)
            ShowBoards();
    }

    /// <summary>Who looks at the clubs finds their people's trophies too.</summary>
    private void ShowBoards()
    {
        _members.Value = Model.CurrentGuildMemberLeaderboard;
        _league.Value = Model.CurrentGuildLeaderboard;
    }

    /// <summary>Once a day.</summary>
    private void TrackGuildLeaderboardSession()
    {
        var last = _remote.Model.LastSessionRecordedTimestamp;
        if (
            CurrentGuildLeaderboardUserModel is null
            || last.Value is { } time && TimeUtils.IsToday(TimeUtils.Epoch.AddMilliseconds(time))
        )
            return;
        GuildsLeaderboardTaxonomy.TrackGuildLeaderboardSession();
        last.Value = TimeUtils.ServerUnixMS();
    }
}
