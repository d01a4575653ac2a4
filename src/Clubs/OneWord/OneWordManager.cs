using System.Net;
using Brisko.Plenk.Services.Common;
using Brisko.Schedulers;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Clubs;

/// <summary>
/// Every hour the club gets a board, and each member three minutes to lay one word on it. This knows the hour, the words
/// of all members, and the player's own board.
/// </summary>
public sealed class OneWordManager : InjectableBase, INormalMoveCommitProcessor
{
    // Beyond all that the back end counts, and apart from the boards of the daily challenge.
    private const long FirstGameId = 1L << 50;

    private const string QuarterHourly = "QUARTER_HOURLY";

    // The clocks may differ a little, and the old hour has nothing new to tell.
    private const int SecondsAfterHour = 2;

    private readonly GuildsOneWordService _service;
    private readonly GuildsManager _guilds;
    private readonly UserManager _users;
    private readonly NavigationManager _navigation;
    private readonly ExvoManager _experiments;
    private readonly ConfigManager _config;
    private readonly Outbox _outbox;
    private readonly PlayerPatience _patience;
    private readonly Moments _moments;
    private readonly RepeatedRequest _fetching;

    /// <summary>When the hour was last fetched, in seconds of Unix time.</summary>
    private long _fetchedAt;

    /// <summary>The board that the player has opened, its hour's end, and whose it is.</summary>
    private (long Id, long Ends, GuildModel Club, GameModel Game)? _board;

    /// <summary>Ends with the back end's verdict on the last word.</summary>
    private TaskCompletionSource _verdict = new();

    public OneWordManager(
        GuildsOneWordService service,
        GuildsManager guilds,
        UserManager users,
        NavigationManager navigation,
        ExvoManager experiments,
        ConfigManager config,
        MovesManager moves,
        Scheduler scheduler,
        PlayerPatience patience,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox
    )
    {
        (_service, _guilds, _users, _navigation, _experiments) = (service, guilds, users, navigation, experiments);
        (_config, _outbox, _patience) = (config, outbox, patience);
        _moments = Own(new Moments(scheduler));
        _fetching = Own(new RepeatedRequest(isOnline, FetchHour));
        State = Own(
            new DataFlowFunc<OneWordState>(
                FindState,
                guilds.CurrentGuildMetaUpdatedObservable,
                guilds.HasValidCurrentGuildObservable,
                _moments
            )
        );
        IsEndingSoon = Own(
            new DataFlowFunc<bool>(
                () =>
                    Hour is { RolloverTimeInSeconds: var end }
                    && _moments.HasCome(end - RolloverExpireSoonSeconds)
                    && !_moments.HasCome(end),
                guilds.CurrentGuildMetaUpdatedObservable,
                _moments
            )
        );
        TimerState = Own(
            new DataFlowFunc<OneWordTimerState>(
                FindTimerState,
                guilds.CurrentGuildMetaUpdatedObservable,
                guilds.HasValidCurrentGuildObservable,
                _moments
            )
        );
        Own(
            new DataFlowAction(
                LookAtHour,
                invokeNow: false,
                guilds.HasValidCurrentGuildObservable,
                navigation.CurrentRoute,
                _moments
            )
        );
        Own(new DataFlowAction(LookAtFirstHour, invokeNow: false, guilds.HasValidCurrentGuildObservable));
        moves.AddNormalMoveProcessor(NormalMoveProcessorType.OneWord, this);
        outbox.Follow<HourWord>(this, (_, _) => _verdict.TrySetResult());
        outbox.WhenLate<HourWord>(this, (_, _) => _fetching.Begin());
        Init(guilds, users, navigation, experiments, config, moves, outbox);
    }

    public DataFlowFunc<OneWordState> State { get; }

    public DataFlowFunc<bool> IsEndingSoon { get; }

    public DataFlowFunc<OneWordTimerState> TimerState { get; }

    public bool IsEnabled => _guilds is { IsGuildsEnabled: true, HasValidCurrentGuild: true } && Optimization.IsOn();

    public Task WhenClubFetched => _guilds.WhenFetched();

    /// <summary>None before it was fetched.</summary>
    public GuildMetaOneWord? Hour => _guilds.CurrentGuild?.Meta.GuildOneWord;

    public long HourTimeLeftSeconds => Math.Max(0, (Hour?.RolloverTimeInSeconds ?? 0) - TimeUtils.ServerUnix());

    /// <summary>What the player has for his word. The back end's clock may be a moment ahead.</summary>
    public long MoveTimeLeftSeconds =>
        Hour is { } hour
            ? Math.Min(
                HourTimeLeftSeconds,
                Math.Clamp(EndOfTurn(hour) - TimeUtils.ServerUnix(), 0, hour.MoveTimeLimitInSeconds)
            )
            : 0;

    /// <summary>The trophies for a word.</summary>
    public int Reward =>
        Hour?.Rewards?.CoinProducts?.Where(static line => line.ProductIdentifier == EconomyManager.GuildsTrophy)
            .Sum(static line => line.Quantity)
        ?? 0;

    /// <summary>The best first, without those who are still at it. Whose time has run out is among them without a word.</summary>
    public IReadOnlyList<GuildsOneWordLeaderboardData> Words =>
        Hour is { CurrentLeaderboard: { } entries, MoveTimeLimitInSeconds: var limit }
            ?
            [
                .. entries.Where(entry =>
                    entry.EndTime > 0 || limit > 0 && entry.StartTime + limit <= TimeUtils.ServerUnix()
                ),
            ]
            : [];

    public IReadOnlyList<GuildsOneWordLeaderboardData> WordsBefore => Hour?.PreviousLeaderboard ?? [];

    /// <summary>Whether the word on the player's board counts. None before he has laid one.</summary>
    public Task<bool>? Answer { get; private set; }

    /// <summary>Ends when the back end has said it.</summary>
    public Task WhenAnswerKnown { get; private set; } = Task.CompletedTask;

    public bool DoesOverrideMoveSendFlow => true;

    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.OneWord);

    /// <summary>How long before its end a round is ending soon.</summary>
    private int RolloverExpireSoonSeconds =>
        (Optimization?.GetOrDefaultVariable("reset_interval", QuarterHourly) ?? QuarterHourly) switch
        {
            "HOURLY" => 600,
            QuarterHourly => 300,
            _ => 3600,
        };

    public bool ShouldProcess(MoveData move, GameSimulation simulation) => simulation.Game.GameType == GameType.OneWord;

    public Task OnMoveSend(MoveData move, GameSimulation simulation) => Answer = Send(move);

    public bool IsFetchLeaderboardStale() =>
        TimeUtils.IsLongAgo(
            _fetchedAt,
            _config.CurrentConfiguration.OneWordFetchLeaderboardDataFreshnessIntervalInSec,
            TimeUtils.ServerUnix()
        );

    /// <summary>Others may have found words meanwhile.</summary>
    public Task Refresh() => _fetching.Begin();

    /// <summary>Fetches the board of this hour, by which the player's time begins.</summary>
    /// <returns>
    /// The status of the answer: 400 without a word left for him, 409 without a place among those who play, 0 without one.
    /// </returns>
    public async Task<(GameModel? Game, int Status)> Open()
    {
        if (Hour is null || HourTimeLeftSeconds == 0)
            await _fetching.Begin();
        if (Hour is not { } hour || HourTimeLeftSeconds == 0)
            return (null, 0);
        var club = _guilds.CurrentGuild!;
        if (_board is { } known && known.Ends == hour.RolloverTimeInSeconds && known.Club == club && Answer is null)
            return (known.Game, (int)HttpStatusCode.OK);
        // His word is still on its way.
        if (_outbox.GetOpen<HourWord>().Any())
            return (null, (int)HttpStatusCode.BadRequest);
        if (IsFull(hour))
            return (null, (int)HttpStatusCode.Conflict);
        var answer = await _service.FetchOneWordGameData();
        // No word is left, which the news of the hour didn't know.
        if (answer.Response?.Status == (int)HttpStatusCode.BadRequest)
            await _fetching.Begin();
        if (answer.ResponseValue is not { BoardId: not 0, Game: { Users.Count: > 1 } board } told)
            return (null, answer.Response?.Status is >= 400 and var refused ? refused : 0);
        var game = new GameModel();
        game.UpdateFromResponse(board.ToRecord());
        foreach (var user in board.ToRecord().Users!)
            if ((_users.GetUser(user.BriskoAccountId) ?? _users.MergeSingleUserResponse(user)) is { } player)
                game.Users.Add(player);
        // What lies there has lain there before.
        game.LastSeenMoveIndex = game.Moves.Count - 1;
        game.Id = FirstGameId + told.BoardId % FirstGameId;
        (_board, Answer) = ((told.BoardId, hour.RolloverTimeInSeconds, club, game), null);
        Take(told.Leaderboard, hour.RolloverTimeInSeconds);
        return (game, (int)HttpStatusCode.OK);
    }

    protected override void DoLogout() => (_board, Answer, _fetchedAt) = (null, null, 0);

    private async Task<bool> Send(MoveData move)
    {
        if (_board is not { } board || move.Words is not [{ Length: > 0 } word, ..])
        {
            Log<OneWordManager>.Error("one_word Attempted word sent was invalid.");
            return false;
        }
        _verdict = new();
        var answer = await _service.SendOneWordMove(board.Id, word, move.Points, TimeUtils.ServerUnix() - 1);
        if (answer.ResponseValue is { Leaderboard.Count: > 0 } told)
        {
            Take(told.Leaderboard, board.Ends);
            return true;
        }
        Log<OneWordManager>.Error("one_word Move sent failed. Message: {0}", answer.ErrorInfo);
        // Whether it has arrived says the back end.
        _board = null;
        var look = _fetching.BeginAndAwait();
        WhenAnswerKnown = answer.Verdict == Verdict.Open ? AwaitVerdict(word, look) : look;
        await _patience.Await(look);
        return IsKnown(word);
    }

    /// <summary>A word that hasn't arrived is sent again.</summary>
    private async Task AwaitVerdict(string word, Task look)
    {
        var verdict = _verdict.Task;
        await look;
        if (IsKnown(word))
            return;
        await verdict;
        await _fetching.BeginAndAwait();
    }

    private bool IsKnown(string word) =>
        Hour is { } hour && FindOwn(hour) is { EndTime: > 0 } own && own.WordPlayed == word;

    /// <summary>The club is known, and on its page the card has its words from the first visit on.</summary>
    private void LookAtFirstHour()
    {
        if (IsEnabled && Hour is null)
            _fetching.Begin().DoNotAwait(Log<OneWordManager>.Instance);
    }

    private void LookAtHour()
    {
        if (
            IsEnabled
            && GuildsUtils.IsOnClubsTab(_navigation.CurrentRoute.Value?.RouteName)
            && (Hour is not { } hour || _moments.HasCome(hour.RolloverTimeInSeconds + SecondsAfterHour))
        )
            _fetching.Begin().DoNotAwait(Log<OneWordManager>.Instance);
    }

    /// <returns>Whether there was an answer.</returns>
    private async Task<bool> FetchHour()
    {
        var club = _guilds.CurrentGuild;
        var answer = await _service.Rollover();
        // The player may have left the club meanwhile.
        if (club != _guilds.CurrentGuild)
            return true;
        if (answer.ResponseValue is not { RolloverTime: { } ends, Rewards: { } rewards } told)
            return answer.IsRefused;
        _fetchedAt = TimeUtils.ServerUnix();
        Tell(
            new()
            {
                RolloverTimeInSeconds = ends.Seconds,
                MoveTimeLimitInSeconds = told.MoveTimeLimit,
                MaxLeaderboardSize = told.MaxLeaderboardSize,
                CurrentLeaderboard = AddKnown(told.CurrentLeaderboard, ends.Seconds),
                PreviousLeaderboard = [.. told.PreviousLeaderboard.Select(OneWordMessages.ToRecord)],
                Rewards = new() { CoinProducts = [.. rewards.CoinProducts.Select(OneWordMessages.ToRecord)] },
            }
        );
        return true;
    }

    /// <param name="ends">The end of their hour: another one has its own.</param>
    private void Take(IEnumerable<ProtoOneWordLeaderboardEntry> words, long ends)
    {
        if (Hour is not { } hour || hour.RolloverTimeInSeconds != ends)
            return;
        hour.CurrentLeaderboard = AddKnown(words, ends);
        Tell(hour);
    }

    /// <summary>An answer may be older than news that came before it, and lack their words.</summary>
    private List<GuildsOneWordLeaderboardData> AddKnown(IEnumerable<ProtoOneWordLeaderboardEntry> words, long ends)
    {
        var known = Hour is { } hour && hour.RolloverTimeInSeconds == ends ? hour.CurrentLeaderboard ?? [] : [];
        return
        [
            .. words
                .Select(OneWordMessages.ToRecord)
                .Concat(known.Where(static entry => entry.EndTime > 0))
                .GroupBy(static entry => entry.Id)
                .Select(static entries => entries.MaxBy(static entry => entry.EndTime)!)
                .OrderByDescending(static entry => entry.Score)
                .ThenBy(static entry => entry.EndTime - entry.StartTime)
                .ThenBy(static entry => entry.EndTime),
        ];
    }

    /// <summary>On the way that news of the back end take too.</summary>
    private static void Tell(GuildMetaOneWord hour) =>
        GameEventBus.Instance.Dispatch(
            new GuildsHqxMetaDataUpdatedHubletEvent(new GuildMetaData { GuildOneWord = hour })
        );

    private OneWordState FindState()
    {
        if (Hour is not { } hour || _moments.HasCome(hour.RolloverTimeInSeconds))
            return OneWordState.NotPlayed;
        if (FindOwn(hour) is { } own)
            return own.EndTime > 0 || _moments.HasCome(EndOfTurn(hour)) ? OneWordState.Played : OneWordState.Playing;
        return HasPlayedElsewhere(hour) ? OneWordState.Played : OneWordState.NotPlayed;
    }

    /// <summary>Whoever changes clubs has had his turn of the hour.</summary>
    private bool HasPlayedElsewhere(GuildMetaOneWord hour) =>
        _board is { } board && board.Ends == hour.RolloverTimeInSeconds && board.Club != _guilds.CurrentGuild;

    private OneWordTimerState FindTimerState()
    {
        if (Hour is not { } hour || FindOwn(hour) is null)
            return OneWordTimerState.NoTimerAlert;
        var (end, limit) = (Math.Min(EndOfTurn(hour), hour.RolloverTimeInSeconds), hour.MoveTimeLimitInSeconds);
        return _moments.HasCome(end - limit / 4) ? OneWordTimerState.EndingSoonTimerAlert
            : _moments.HasCome(end - limit / 2) ? OneWordTimerState.HalfwayTimerAlert
            : OneWordTimerState.NoTimerAlert;
    }

    private bool IsFull(GuildMetaOneWord hour) =>
        hour.MaxLeaderboardSize > 0
        && hour.CurrentLeaderboard?.Count >= hour.MaxLeaderboardSize
        && FindOwn(hour) is null;

    private GuildsOneWordLeaderboardData? FindOwn(GuildMetaOneWord hour) =>
        hour.CurrentLeaderboard?.Find(entry => entry.Id == _users.CurrentUser?.HqxId.Value);

    private long EndOfTurn(GuildMetaOneWord hour) =>
        (FindOwn(hour)?.StartTime ?? TimeUtils.ServerUnix()) + hour.MoveTimeLimitInSeconds;
}
