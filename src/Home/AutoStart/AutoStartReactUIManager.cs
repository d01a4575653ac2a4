using Brisko.Schedulers;
using Lexaloo.Board;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Home;

/// <summary>Whoever has paused finds a game with the person with whom he played last, and a new one if theirs is over.</summary>
public sealed class AutoStartReactUIManager
    : InjectableBaseWithModel<AutoStartReactModel>,
        ILocalNotificationProvider,
        IEventSubscriber<PostHqxMovesEvent>,
        IEventSubscriber<RescheduleLocalNotificationsEvent>,
        IEventSubscriber<WarmLaunchedEvent>,
        IEventSubscriber<GameOpened>
{
    private const string AutoStart = "auto_start";

    private static readonly LocalNotificationIdentifier Reminder = new(
        LocalNotificationFeature.AutoStartReact,
        AutoStart
    );

    private readonly GamesManager _games;
    private readonly ExvoManager _experiments;
    private readonly LocalNotificationManager _reminders;
    private readonly UserManager _users;
    private readonly GameUIManager _board;
    private readonly Alarm _check;
    private Task _creating = Task.CompletedTask;
    private bool _comesFromReminder;

    public AutoStartReactUIManager(
        GamesManager games,
        ExvoManager experiments,
        LocalNotificationManager reminders,
        UserManager users,
        GameUIManager board,
        Scheduler scheduler
    )
    {
        (_games, _experiments, _reminders) = (games, experiments, reminders);
        (_users, _board, _check) = (users, board, new Alarm(scheduler));
        reminders.RegisterProvider(LocalNotificationFeature.AutoStartReact, this);
        Init(games, experiments, reminders, users, board);
    }

    private ExvoResult? Experiment => _experiments.GetOptimization(ExvoOptimizations.AutostartGames);

    /// <summary>So long is a pause. Without it there is none.</summary>
    private int PlayerLapsedSeconds => Experiment.IsOn() ? Experiment.GetOrDefaultVariable("time_since_move", 0) : 0;

    private long EndOfPause => Model.TimeOfLastMove + PlayerLapsedSeconds;

    /// <summary>Nobody is led to a person who has turned away, but to a game that still runs.</summary>
    private bool IsWaiting =>
        !Model.OpponentId.IsEmpty()
        && Model.CreatedGameId == 0
        && PlayerLapsedSeconds > 0
        && (!Model.HasTurnedAway || GamesWithOpponent.Any(static game => game.IsActive));

    private IEnumerable<GameModel> GamesWithOpponent =>
        _games.AllGames.Where(game => game.Opponent?.HqxId == Model.OpponentId && !game.IsLocalGame());

    public LocalNotificationConfig? GetLocalNotificationConfig(LocalNotificationIdentifier identifier) =>
        identifier.Type == AutoStart
            ? new()
            {
                Info = new(
                    LocMain.Text("auto_start_react_notification_title"),
                    LocMain.Text("auto_start_react_notification_message", Model.OpponentName)
                ),
                Action = _ => OpenNewGame().DoNotAwait(Log<AutoStartReactUIManager>.Instance),
            }
            : null;

    /// <summary>The back end has a move of the player.</summary>
    public void OnEvent(PostHqxMovesEvent eventData)
    {
        if (
            eventData.Response.Move is not { GameId: var id }
            || _games.GetGame(id)
                is not { GameType: GameType.Classic, IsOutOfSync: false, Opponent: { IsBot: false } opponent } game
            || game.LastMoveType is MoveType.Resign or MoveType.AutoResign or MoveType.Decline
        )
            return;
        (Model.OpponentId, Model.OpponentName, Model.Language) = (opponent.HqxId, opponent.DisplayName, game.Language);
        (Model.TimeOfLastMove, Model.CreatedGameId) = (TimeUtils.ServerUnix(), 0);
        NoteWhoTurnsAway();
        Save();
        Remind();
        CheckSoon();
    }

    /// <summary>The player wants notices again.</summary>
    public void OnEvent(RescheduleLocalNotificationsEvent eventData) => Remind();

    public void OnEvent(WarmLaunchedEvent eventData) => CheckSoon();

    public void OnEvent(GameOpened eventData)
    {
        if (eventData.Game.Id != Model.CreatedGameId || Model.CreatedGameId == 0)
            return;
        AutoStartFriendsTaxonomy.TrackGameLoaded((GameModel)eventData.Game, _comesFromReminder);
        _comesFromReminder = false;
        Model.OpponentId = default;
        Save();
    }

    /// <summary>Nobody gets a game with a person from whom a block keeps him apart, nor is he reminded of her.</summary>
    private void ForgetWhoIsApart()
    {
        if (Model.OpponentId.IsEmpty() || !_users.IsApartFrom(Model.OpponentId))
            return;
        Model.OpponentId = default;
        Save();
        _check.Cancel();
        _reminders.CancelLocalNotification(Reminder);
    }

    protected override void InitializeDefaults() => _comesFromReminder = false;

    protected override async Task DoLogin()
    {
        SessionEvents.Add<BlockedUsersUpdatedEvent>(ForgetWhoIsApart);
        SessionEvents.Add<UsersUpdatedEvent>(ForgetWhoIsApart);
        SessionEvents.Add<GamesUpdatedEvent>(NoteWhoTurnsAway);
        SessionEvents.Add<PostHqxMovesEvent>(this);
        SessionEvents.Add<RescheduleLocalNotificationsEvent>(this);
        SessionEvents.Add<WarmLaunchedEvent>(this);
        SessionEvents.Add<GameOpened>(this);
        await _users.WhenCurrentUser;
        CheckSoon();
    }

    protected override void DoLogout() => _check.Cancel();

    protected override void Dispose(bool disposing)
    {
        _check.Cancel();
        base.Dispose(disposing);
    }

    /// <summary>
    /// The opponent hasn't moved in their last game, either of them has refused or resigned it, or he let his time run out. It
    /// is noted as long as the game is listed, which may end before the pause does.
    /// </summary>
    private void NoteWhoTurnsAway()
    {
        if (GamesWithOpponent.MaxBy(static game => game.Id) is not { } last)
            return;
        var hasTurnedAway =
            !last.Moves.Exists(move => move?.UserId == Model.OpponentId)
            || last.IsGameOver
                && GameListUIUtils.GetGameOverType(last)
                    is GameOverType.TheyDeclined
                        or GameOverType.YouDeclined
                        or GameOverType.TheyResigned
                        or GameOverType.YouResigned
                        or GameOverType.TheyTimedOut;
        if (hasTurnedAway && last.IsGameOver)
            _reminders.CancelLocalNotification(Reminder);
        if (hasTurnedAway == Model.HasTurnedAway)
            return;
        Model.HasTurnedAway = hasTurnedAway;
        Save();
    }

    private void Remind()
    {
        if (IsWaiting && EndOfPause > TimeUtils.ServerUnix())
            _reminders.ScheduleLocalNotification(new(Reminder, EndOfPause));
    }

    /// <summary>Makes the game when the pause is long enough, or else comes again then.</summary>
    private void CheckSoon()
    {
        _check.Cancel();
        if (!IsWaiting || !_creating.IsCompleted)
            return;
        if (EndOfPause > TimeUtils.ServerUnix())
        {
            _check.SetFor(EndOfPause * TimeUtils.SecondInMillis, CheckSoon);
            return;
        }
        _creating = AutoCreateGame();
        _creating.DoNotAwait(Log<AutoStartReactUIManager>.Instance);
    }

    private async Task AutoCreateGame()
    {
        // The other has paused too, and may have got a game for both already.
        await _games.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        await _games.FetchGames(GamePollSubType.ColdLaunch, forceRefresh: true);
        if (!IsWaiting)
            return;
        // One that still runs is all they need to go on.
        var known = GamesWithOpponent.FirstOrDefault(static game => game.IsActive);
        try
        {
            var game = known
                ?? await _games.CreateStandardGame(
                    Model.OpponentId,
                    GameCreateType.Rematch,
                    GameType.Classic,
                    _games.LanguageAfter(Model.Language, _users.GetUser(Model.OpponentId))
                );
            if (game?.Id is { } id)
                Model.CreatedGameId = id;
            if (known is null && game is not null)
                AutoStartFriendsTaxonomy.TrackGameCreated(game);
        }
        catch (CreateGameException e)
        {
            // The friend may have too many games, or not want any with the player.
            Log<AutoStartReactUIManager>.Warn("No game was made after a pause: {0}", e.Message);
            Model.OpponentId = default;
        }
        Save();
    }

    private async Task OpenNewGame()
    {
        AutoStartFriendsTaxonomy.TrackNoticeClicked(Model.OpponentId);
        CheckSoon();
        await _creating;
        if (_games.GetGame(Model.CreatedGameId) is not { } game)
            return;
        _comesFromReminder = true;
        await _board.EnterGame(game, "game_create", showChat: false);
    }
}
