/*
 * Fetches and keeps three kinds of statistics: each player's own, those of pairs, and the
 * rivalries of the player who is logged in. The fetches store what came, save, dispatch events and
 * return whether the answer was usable; a failed one is logged and leaves the known values.
 * Between fetches, OnEvent counts the player's sent moves on top of the last answer, and the next
 * fetch replaces that count.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>What players have achieved, alone and against each other.</summary>
public sealed class PlayerStatsManager
    : InjectableBaseWithModel<PlayerStatsManagerModel>,
        IEventSubscriber<MoveSendSuccessfulEvent>
{
    private readonly IUserService _userService;
    private readonly IPellowService _statisticsService;
    private readonly LoginManager _login;
    private readonly Observable<bool> _areMovesCounted = new(false);

    public PlayerStatsManager(IUserService userService, IPellowService statisticsService, LoginManager login)
    {
        (_userService, _statisticsService, _login) = (userService, statisticsService, login);
        Init(login);
    }

    /// <summary>The back end has said in this login how many moves the player has made, on whatever device.</summary>
    public IReadOnlyObservable<bool> AreMovesCounted => _areMovesCounted;

    /// <summary>
    /// Null for a player without an entry; GetOrAddStatsModel creates one instead.
    /// </summary>
    public StatsModel? GetStatsModel(HqxId userId) => Model.PlayerStatsMap.GetValueOrDefault(userId);

    public StatsModel? GetLoggedInUserStats() => GetStatsModel(_login.HqxId);

    /// <returns>0 without statistics.</returns>
    public float GetLoggedInUserAverageMoveScore() => GetLoggedInUserStats()?.Stats.AverageMoveScore ?? 0;

    public StatsModel GetOrAddStatsModel(HqxId userId) => Model.PlayerStatsMap.GetOrAddEntry(userId);

    /// <summary>
    /// The order matters: the figures of A against B are stored apart from those of B against A.
    /// </summary>
    public HeadToHeadStatsDataResponse? GetHeadToHeadStatsModel(HqxId userId, HqxId opponentId) =>
        Model.HeadToHeadStats.GetValueOrDefault(userId)?.GetValueOrDefault(opponentId);

    public RivalryStatsModel? GetRivalryStatForOpponent(HqxId userId, HqxId rivalId) =>
        GetStatsModel(userId)?.RivalryStats.GetValueOrDefault(rivalId);

    /// <returns>Whether they came.</returns>
    public async Task<bool> FetchUserStats(IReadOnlyList<HqxId> userIds)
    {
        // Nobody to ask about counts as success, without a request and without touching
        // AreMovesCounted.
        if (userIds.Count == 0)
            return true;
        var answer = await _statisticsService.FetchStats(userIds);
        if (!answer.IsSuccessful || answer.ResponseValue is not { } players)
        {
            Log<PlayerStatsManager>.Error("Failed to FetchUserStats {0}", answer.ErrorInfo?.Message);
            return false;
        }
        foreach (var (key, stats) in players)
        {
            // A player without statistics in the answer keeps those known before.
            if (stats is null)
                continue;
            // The id is what stands before the first underscore: "12_x" gives "12", and a key
            // without underscore is taken whole.
            var userId = new HqxId(key.Split('_')[0]);
            // Only Stats is exchanged, so moves counted locally give way to the new count, while
            // RivalryStats in the same model stays.
            GetOrAddStatsModel(userId).Stats = stats;
            GameEventBus.Instance.Dispatch(new UserStatsUpdatedEvent(userId));
        }
        Save();
        // Once true it stays true until logout, also when a later fetch asks only about others.
        _areMovesCounted.Value |= userIds.Contains(_login.HqxId);
        return true;
    }

    /// <summary>Until then some of the player's moves count only at the back end.</summary>
    /// <returns>Whether they came.</returns>
    public Task<bool> FetchLoggedInUserStats() => FetchUserStats([_login.HqxId]);

    public Task<bool> FetchHeadToHeadStats(HqxId opponentUserId) => FetchHeadToHeadStats(_login.HqxId, opponentUserId);

    /// <returns>Whether they came.</returns>
    public async Task<bool> FetchHeadToHeadStats(HqxId userId1, HqxId userId2)
    {
        var answer = await _statisticsService.FetchHeadToHeadStats(userId1, userId2);
        if (!answer.IsSuccessful || answer.ResponseValue is not { } pairs)
        {
            Log<PlayerStatsManager>.Error("Failed to FetchHeadToHeadStats {0}", answer.ErrorInfo?.Message);
            return false;
        }
        foreach (var (key, stats) in pairs)
        {
            // The answer also has each player with themselves.
            if (key.Split('_') is not [var first, var second, ..] || first == second || stats is null)
                continue;
            var (player, opponent) = (new HqxId(first), new HqxId(second));
            // The inner dictionary is created with a player's first opponent. "12_34" is stored
            // under 12, then 34; the other direction needs a key "34_12" of its own.
            if (!Model.HeadToHeadStats.TryGetValue(player, out var opponents))
                Model.HeadToHeadStats[player] = opponents = [];
            opponents[opponent] = stats;
            GameEventBus.Instance.Dispatch(new HeadToHeadStatsUpdatedEvent(player, opponent));
        }
        Save();
        return true;
    }

    /// <returns>Whether they came.</returns>
    public async Task<bool> FetchUserRivalriesStats(IReadOnlyList<UserModel> opponents)
    {
        if (opponents.Count == 0)
            return true;
        var answer = await _userService.FetchUserRivalriesWithHqxIds([.. opponents.Select(user => user.HqxId)]);
        if (!answer.IsSuccessful || answer.ResponseValue is not { } rivalries)
        {
            Log<PlayerStatsManager>.Error("Failed FetchUserRivalriesWithHqxIds error:{0}", answer.ErrorInfo?.Message);
            return false;
        }
        // Rivalries hang on the entry of the player who is logged in, which is created here if
        // need be. An opponent whom the answer leaves out keeps the old record.
        var known = GetOrAddStatsModel(_login.HqxId).RivalryStats;
        foreach (var (id, rivalry) in rivalries)
            known[id] = new RivalryStatsModel(
                id,
                rivalry.Wins,
                rivalry.Losses,
                rivalry.Ties,
                rivalry.Streak,
                rivalry.StreakDeadline
            );
        Save();
        GameEventBus.Instance.Dispatch(new UserStatsUpdatedEvent(_login.HqxId));
        return true;
    }

    /// <summary>Counts the player's own moves and their points until the back end's next count.</summary>
    public void OnEvent(MoveSendSuccessfulEvent eventData)
    {
        var game = eventData.Game;
        // Nothing is counted for these game types, for moves of others, for a game that is over,
        // or before the player has an entry to count in.
        if (
            game.GameType is GameType.WordWheel or GameType.DailyChallenge or GameType.LegendaryLadder
            || !game.IsLastMoveByLocalPlayer
            || game.IsGameOver
            || GetLoggedInUserStats() is not { Stats: var stats } player
        )
            return;
        // A pass or a swap has no points that count.
        if (eventData.Move.GetMoveType() == MoveType.Play)
            stats.AverageMoveScore += (eventData.Move.Points - stats.AverageMoveScore) / (player.AllTotalMoves + 1);
        // Must follow the average, which divides by the number of moves before this one plus one.
        // After 4 moves averaging 20, a play of 30 points gives 20 + 10 / 5 = 22, and only then
        // does the count become 5. A pass or swap raises the count too, but leaves the average.
        if (game.IsSoloSeries)
            stats.TotalSoloSeriesMoves++;
        else
            stats.TotalMoves++;
    }

    public void SetPersistenceFilter(Func<HqxId, bool> filter) =>
        Model.PlayerStatsMap.SetPersistenceFilter((id, _) => filter(id));

    public void Prune(IReadOnlySet<HqxId> idsToKeep)
    {
        // The map also takes the removed players out of the rivalries of those who stay.
        Model.PlayerStatsMap.Prune(idsToKeep);
        Save();
    }

    protected override void InitializeAfterHydrate() => Events.Add<MoveSendSuccessfulEvent>(this);

    /// <summary>
    /// The next player to log in has to be fetched before the moves count as known again.
    /// </summary>
    protected override void DoLogout() => _areMovesCounted.Value = false;
}
