/*
 * Fetches the games on a timer while a player is logged in. Update compares the server time with
 * _nextPoll and calls PollForGames once it is due. The interval is worked out again when games,
 * connection or login change, and NoPolling halts the timer. A push notification or a returned
 * line sets _nextPoll to 0, which makes the next Update poll.
 */
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Asks for the games again and again: more often where the player waits for an answer.</summary>
public sealed class GamePollingManager
    : InjectableBase,
        ITickedManager,
        IEventSubscriber<UpdateGamesOnPushNotificationReceivedEvent>
{
    /// <summary>
    /// Must not be positive, as Update stops at any interval of 0 or less.
    /// </summary>
    private const int NoPolling = -1;

    private readonly ConfigManager _config;
    private readonly GamesManager _games;
    private readonly LoginManager _login;
    private readonly IReadOnlyObservable<bool> _isOnline;
    /// <summary>
    /// Keeps Update from leaving the same breadcrumb at every tick; the next login clears it.
    /// </summary>
    private bool _hasWarned;

    /// <summary>In seconds.</summary>
    private int _interval = NoPolling;

    /// <summary>In seconds of Unix time.</summary>
    private long _nextPoll;

    public GamePollingManager(
        ConfigManager config,
        GamesManager games,
        LoginManager login,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_config, _games, _login, _isOnline) = (config, games, login, isOnline);
        Init(config, games, login);
    }

    public void Update()
    {
        if (_interval <= 0 || !_games.HasFetchedGamesSinceColdLaunch.Value)
            return;
        // A longer wait comes from a clock that has been set back.
        var wait = _nextPoll - TimeUtils.ServerUnix();
        // With an interval of 60 and a poll due at 1060, a clock set back to 500 gives a wait of
        // 560. That is more than 60, so the poll comes now rather than after 560 seconds.
        if (wait > 0 && wait <= _interval)
            return;
        if (_login.IsLoggedIn.Value)
            PollForGames();
        else if (!_hasWarned)
        {
            _hasWarned = true;
            CrashReporter.LeaveBreadcrumb(
                nameof(GamePollingManager),
                "A valid logged in user is required to fetch games"
            );
        }
    }

    public void OnEvent(UpdateGamesOnPushNotificationReceivedEvent eventData) => _nextPoll = 0;

    protected override void InitializeInternal()
    {
        _interval = DeterminePollingIntervalSeconds();
        _nextPoll = TimeUtils.ServerUnix() + _interval;
        Events.Add<GamesUpdatedEvent>(UpdatePollingInterval);
        Events.Add<UpdateGamesOnPushNotificationReceivedEvent>(this);
        Events.Add<LineReturnedEvent>(() => _nextPoll = 0);
        Events.Add(UpdatePollingInterval, _isOnline);
    }

    protected override Task DoLogin()
    {
        _hasWarned = false;
        UpdatePollingInterval();
        return Task.CompletedTask;
    }

    protected override void DoLogout() => UpdatePollingInterval();

    private void PollForGames()
    {
        Log<GamePollingManager>.Info("Starting games poll");
        // Set before the fetch, which isn't awaited, so the next Update doesn't start another.
        _nextPoll = TimeUtils.ServerUnix() + _interval;
        GameEventBus.Instance.Dispatch(new WillPollGamesEvent());
        _games.FetchGames(GamePollSubType.Timer, forceRefresh: true).DoNotAwait(Log<GamePollingManager>.Instance);
    }

    /// <summary>The next poll comes at once when polls come more often from now on.</summary>
    private void UpdatePollingInterval()
    {
        var interval = DeterminePollingIntervalSeconds();
        if (interval == _interval)
            return;
        Log<GamePollingManager>.Info("Recalculated games polling interval {0} to {1}", _interval, interval);
        // From 60 to 10, or from no polling to 10, the next poll comes at once. From 10 to 60 it
        // comes after 10 seconds more, and those after it every 60.
        if (interval > 0)
            _nextPoll = _interval >= 1 && interval >= _interval ? TimeUtils.ServerUnix() + _interval : 0;
        _interval = interval;
    }

    private int DeterminePollingIntervalSeconds()
    {
        var settings = _config.CurrentConfiguration;
        if (!_isOnline.Value || _login.HqxId.IsEmpty())
            return NoPolling;
        // Without a first fetch the list of games says nothing yet, so this case comes before
        // those that look at it.
        if (!_games.HasFetchedGamesSinceInstall)
            return settings.ConfigGamesShortPollingInterval;
        // One such game is enough for the shortest interval, whatever the others need, so it is
        // checked before matchmaking.
        if (_games.ActiveGames.Any(IsOpponentAboutToAnswer))
            return settings.ConfigGamesVeryShortPollingInterval;
        return _games.ActiveGames.Any(game => game.IsMatchMakingInProgress)
            ? settings.ConfigGamesShortPollingInterval
            : settings.ConfigGamesLongPollingInterval;
    }

    /// <summary>The opponents of solo games answer at once, if the back end plays them and knows the player's move.</summary>
    private static bool IsOpponentAboutToAnswer(GameModel game)
    {
        if (!(game.IsSoloSeries || game.IsLegendaryLadder) || game.GameData.BotConfig is not { } bot)
            return false;
        if (game.IsLocalPlayersTurn)
            return false;
        // For a client-authoritative bot only a desperate buy gives cause to hurry. Otherwise the
        // last move needs an Id above 0, or the opponent's side created the game and nobody has
        // moved.
        return bot.ClientAuthoritative == true
            ? game.GameData.NumOfDesperateBuyUses > 0
            : game.LastMove is { Id: > 0 } || game is { IsCreatedByLocalPlayer: false, Moves.Count: 0 };
    }
}
