/*
 * Turns the rivalry statistics of the logged-in player into levels, states and icons, with
 * switches and thresholds from an experiment. The streaks themselves come from PlayerStatsManager
 * and are looked up anew at each question, so no copy can go stale here. Login, a warm launch and
 * moves that matter all begin the same RepeatedRequest. It runs FetchStreaks, which waits for the
 * games, notes their last moves in _countedMoves and then asks for the statistics; the handler of
 * game updates uses that set to tell new moves from known ones.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;

namespace Lexaloo.Game;

/// <summary>On how many days in a row the player and another have kept playing, and how large a flame that makes.</summary>
public sealed class StreaksUIManager
    : InjectableBase,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<GamesUpdatedEvent>
{
    /// <summary>
    /// Caps the level however many thresholds the experiment names, and is also the level for solo
    /// ladder levels without an entry of their own.
    /// </summary>
    private const int HighestLevel = 7;
    private const int DefaultExpirationMinutes = 180;

    /// <summary>
    /// Each entry reached adds one level, so six entries on top of level 1 lead just up to
    /// HighestLevel.
    /// </summary>
    private static readonly int[] DaysOfDailyPuzzle = [3, 5, 10, 15, 20, 30];

    private readonly IProtoDatabase _rows;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly PlayerStatsManager _statistics;
    private readonly GamesManager _games;
    private readonly RepeatedRequest _fetching;

    /// <summary>The last moves of games that the streaks know of.</summary>
    private readonly HashSet<long> _countedMoves = [];

    public StreaksUIManager(
        IProtoDatabase rows,
        ExvoManager experiments,
        UserManager users,
        PlayerStatsManager statistics,
        GamesManager games,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_rows, _experiments, _users, _statistics, _games) = (rows, experiments, users, statistics, games);
        _fetching = Own(new RepeatedRequest(isOnline, FetchStreaks));
        Init(experiments, users, statistics, games);
    }

    public bool Enabled => IsOn("enabled");

    public bool ShouldShowOnLocalProfile => Enabled && IsOn("show_on_profile");

    public bool ShouldShowOnOpponentProfile => Enabled && IsOn("show_on_friends_profile");

    public bool ShouldShowOnEndOfGameScreen => Enabled && IsOn("show_on_eog");

    /// <summary>The days that each level takes, the first level first.</summary>
    public IReadOnlyList<int> Thresholds => Optimization?.GetJSONVariable<int[]>("streak_intensity_thresholds") ?? [];

    /// <summary>
    /// Without it Thresholds is empty, no streak gets above level 0, and GetStateForStreak answers
    /// Hidden.
    /// </summary>
    private ExvoResult? Optimization => _experiments.GetOptimization(ExvoOptimizations.Streaks);

    private int ExpirationMinutes =>
        Optimization?.GetOrDefaultVariable("show_expiration_threshold_minutes", DefaultExpirationMinutes)
        ?? DefaultExpirationMinutes;

    private Dictionary<HqxId, RivalryStatsModel> Rivalries => _statistics.GetLoggedInUserStats()?.RivalryStats ?? [];

    /// <returns>From 0, for no streak, to 7.</returns>
    public int GetLevelForStreak(RivalryStatsModel? rivalry) =>
        rivalry is null || !Enabled || rivalry.StreakDeadline <= TimeUtils.ServerUnix()
            ? 0
            : Math.Min(HighestLevel, Thresholds.Count(days => days <= rivalry.Streak));

    public int GetLevelForStreak(HqxId opponent) => GetLevelForStreak(Find(opponent));

    /// <summary>
    /// Also false for a running streak that is shorter than the first threshold: with thresholds
    /// from 3 days, one of 2 days has level 0.
    /// </summary>
    public bool IsStreakValid(HqxId opponent) => GetLevelForStreak(opponent) > 0;

    /// <returns>In days.</returns>
    public int GetStreakForID(HqxId opponent) => Find(opponent)?.Streak ?? 0;

    /// <returns>The days that the level takes; 0 where levels make no difference.</returns>
    public int GetThresholdForLevel(int level) => Thresholds.Count < 2 ? 0 : Thresholds.ElementAtOrDefault(level - 1);

    /// <summary>
    /// Level 0 is ruled out first, and that covers a null rivalry, so the later "rivalry!" holds.
    /// By default 180 minutes make 10,800 seconds: with 10,799 left the streak is Expiring, with
    /// exactly 10,800 still Active.
    /// </summary>
    public StreakState GetStateForStreak(RivalryStatsModel? rivalry) =>
        GetLevelForStreak(rivalry) == 0 ? StreakState.Hidden
        : rivalry!.StreakDeadline - TimeUtils.ServerUnix() < ExpirationMinutes * (long)TimeUtils.MinuteInSeconds
            ? StreakState.Expiring
        : StreakState.Active;

    public bool IsStreakExpiringForUser(HqxId opponent) => GetStateForStreak(Find(opponent)) == StreakState.Expiring;

    /// <returns>None without a streak.</returns>
    public AssetRef<object>? GetImageForStreak(HqxId opponent) => GetIconForLevel(GetLevelForStreak(opponent));

    /// <summary>
    /// Levels count from 1 and icons from 0. Level 0 asks for index -1, for which
    /// ElementAtOrDefault finds nothing instead of throwing.
    /// </summary>
    public AssetRef<object>? GetIconForLevel(int level, bool useLargeImage = false) =>
        AssetRef.Of(
            _rows
                .GetDataByTypeAndId<ProtoStreaks>(useLargeImage ? "StreaksDataMapLarge" : "StreaksDataMap")
                ?.StreakIcons.ElementAtOrDefault(level - 1)
        );

    /// <summary>The daily puzzle has flames of the same kind.</summary>
    public AssetRef<object>? GetDailyPuzzleImageForStreak(int days, bool useLargeImage = false) =>
        GetIconForLevel(GetDailyPuzzleStreakLevel(days), useLargeImage);

    /// <summary>And wins in a row on the solo ladder, where they have levels.</summary>
    public AssetRef<object>? GetIconForSoloChallengeStreakLevel(int level) =>
        GetIconForLevel(
            level switch
            {
                1 => 2,
                2 => 5,
                3 => 6,
                _ => HighestLevel,
            }
        );

    /// <summary>
    /// Never 0, unlike the level of a streak with an opponent: 0 to 2 days give 1, 3 days give 2,
    /// 10 days give 4, and 30 or more give 7.
    /// </summary>
    public static int GetDailyPuzzleStreakLevel(int days) => 1 + DaysOfDailyPuzzle.Count(least => days >= least);

    /// <summary>With whom the player has a streak, the longest first.</summary>
    public IReadOnlyList<UserModel> GetTopOpponentsOrdered() =>
        [
            .. from rivalry in Rivalries.Values
            where GetLevelForStreak(rivalry) > 0
            orderby rivalry.Streak descending, rivalry.UserId.Value
            let user = _users.FindInSight(rivalry.UserId)
            where user is { IsCurrentUser: false } && CanHaveStreak(user)
            select user,
        ];

    public void OnEvent(WarmLaunchedEvent eventData) => _fetching.Begin().DoNotAwait(Log<StreaksUIManager>.Instance);

    /// <summary>A move may begin a streak, or save it, once the back end has it. The last one changes how often the two have won.</summary>
    public void OnEvent(GamesUpdatedEvent eventData)
    {
        // Until the games are there, a request begun at login is still waiting in FetchStreaks and
        // will note their last moves itself.
        if (!_games.HasFetchedGamesSinceColdLaunch.Value)
            return;
        var isNew = false;
        // Goes through all games even after a hit, and adds the move before asking whether it
        // matters. A move left out of the set would look new at the next update and cause a
        // needless request.
        foreach (var game in eventData.Games)
            if (
                game is { Opponent: { } opponent, LastMove.Id: > 0 and var move }
                && _countedMoves.Add(move)
                && (game.IsGameOver || CanHaveStreak(opponent) && !IsSafeForToday(opponent.HqxId))
            )
                isNew = true;
        // One request is enough for any number of new moves, as it asks about all opponents at
        // once.
        if (isNew)
            _fetching.Begin().DoNotAwait(Log<StreaksUIManager>.Instance);
    }

    protected override Task DoLogin()
    {
        SessionEvents.Add<WarmLaunchedEvent>(this);
        SessionEvents.Add<GamesUpdatedEvent>(this);
        return _fetching.Begin();
    }

    /// <summary>
    /// The next login begins with an empty set, which FetchStreaks fills from the games of whoever
    /// is then logged in.
    /// </summary>
    protected override void DoLogout() => _countedMoves.Clear();

    private bool IsOn(string variable) => Optimization.IsOn(variable);

    private RivalryStatsModel? Find(HqxId opponent) => Rivalries.GetValueOrDefault(opponent);

    /// <summary>
    /// Practice partners are bots too, yet they can have streaks; other bots can't.
    /// </summary>
    private static bool CanHaveStreak(UserModel user) =>
        !user.IsBot || user.IsPracticePartnerBot || user.IsOpenPracticePartnerBot;

    /// <summary>Both have moved today: it ends tomorrow at the earliest.</summary>
    private bool IsSafeForToday(HqxId opponent) =>
        Find(opponent)?.StreakDeadline - TimeUtils.ServerUnix() > TimeUtils.DayInSeconds;

    private async Task<bool> FetchStreaks()
    {
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        // Noted before the statistics are asked for, so that a move made while the answer is on
        // its way still counts as new and leads to another request. Games without a move add 0,
        // which does no harm because the event handler looks only at ids above 0.
        _countedMoves.UnionWith(_games.ActiveGames.Select(static game => game.LastMove?.Id ?? 0));
        return await _statistics.FetchUserRivalriesStats([.. _games.GetOpponents(static game => !game.IsHiddenByUser)]);
    }
}
