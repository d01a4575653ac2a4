using System.Globalization;
using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Configuration;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// All games of the player. Nobody else keeps any: who shows a game asks here, and who changes it says so here, which
/// stores it and tells the others.
/// </summary>
public sealed partial class GamesManager
    : InjectableBaseWithModel<GamesManagerModel>,
        IGamesManager,
        IExvoCustomAttributesProvider,
        IEventSubscriber<GameMessageReceivedHubletEvent>
{
    /// <summary>As for the back end.</summary>
    private const long SecondsApart = 3 * TimeUtils.DayInSeconds;

    private readonly IGamesService _service;
    private readonly UserManager _users;
    private readonly PlayerStatsManager _stats;
    private readonly LoginManager _login;
    private readonly IProtoDatabase _rows;
    private readonly ConfigManager _config;
    private readonly IExvoManager? _experiments;
    private readonly AppInfo _appInfo;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Outbox _outbox;
    private readonly RemoteStorageManager _remoteStorage;
    private readonly Random _chance;
    private readonly Func<IEnumerable<IGamesListGameFilterProvider>> _filters;
    private readonly GameFlavor _flavor = new();

    /// <summary>What is fetched and what is changed at the back end comes one after the other.</summary>
    private readonly SequentialTaskCoordinator _calls = new(nameof(GamesManager));

    private readonly RepeatedRequest _firstFetch;
    private readonly RepeatedRequest _lateFetch;

    /// <param name="filters">What keeps games from the player.</param>
    public GamesManager(
        IGamesService service,
        UserManager users,
        PlayerStatsManager stats,
        LoginManager login,
        IProtoDatabase rows,
        ConfigManager config,
        IExvoManager? experiments,
        AppInfo appInfo,
        IReadOnlyObservable<bool> isOnline,
        Outbox outbox,
        RemoteStorageManager remoteStorage,
        DeepLinkManager links,
        Random chance,
        Func<IEnumerable<IGamesListGameFilterProvider>> filters
    )
    {
        _service = service;
        _users = users;
        _stats = stats;
        _login = login;
        _rows = rows;
        _config = config;
        _experiments = experiments;
        _appInfo = appInfo;
        _isOnline = isOnline;
        _outbox = outbox;
        _remoteStorage = remoteStorage;
        _chance = chance;
        _filters = filters;
        _firstFetch = Own(new RepeatedRequest(isOnline, FetchFirstGames));
        HasFetchedGamesSinceColdLaunch = Own(
            new Knowledge(isOnline, () => Model.HasFetchedGamesSinceInstall, _firstFetch)
        );
        _lateFetch = Own(new RepeatedRequest(isOnline, FetchLateGame));
        outbox.WhenLate<NewGame>(this, (_, _) => _lateFetch.BeginAndAwait());
        outbox.ShowLate<NewGame, GameResponse>(this, (wish, begun) => TellOfLateGame(wish, begun.Id ?? 0));
        outbox.WhenLate<MoveOfferAnswer>(this, (answer, _) => ResyncGame(answer.Game));
        outbox.WhenLate<GameReminder>(this, (reminder, _) => ResyncGame(reminder.Game));
        experiments?.AddAttributeProvider(this);
        links.RegisterDeepLinkHelper(this);
        Init(users, config, login, outbox, remoteStorage);
    }

    /// <summary>Whether the games are as the back end has them now.</summary>
    public Knowledge HasFetchedGamesSinceColdLaunch { get; }

    public bool HasFetchedGamesSinceInstall => Model.HasFetchedGamesSinceInstall;

    public IReadOnlyCollection<GameModel> AllGames => Model.AllGames.Values;

    public IEnumerable<GameModel> Games => AllGames.Where(game => game.GameType != Simulation.GameType.WordRivals);

    public IEnumerable<GameModel> ActiveGames => AllGames.Where(game => game.IsActive);

    /// <summary>
    /// In which the player is to move: with people before those with programs, and of each the one that waits longest first.
    /// Those that the list doesn't show aren't here.
    /// </summary>
    public IEnumerable<GameModel> WaitingGames =>
        ActiveGames
            .Where(game =>
                game is { IsLocalPlayersTurn: true, IsOutOfSync: false, Opponent: not null }
                && IsGameSupported(game)
                && FindFilter(game) is null
            )
            .OrderBy(static game => game.IsAgainstBot)
            .ThenBy(static game => game.LastGameActionTimestamp);

    public bool IsAtMaxGames =>
        ActiveGames.Count(static game => game.IsChosen) > _config.CurrentConfiguration.MaxActiveGamesForCreate;

    /// <summary>The player has begun a game that still runs. Solo games begin by themselves.</summary>
    public bool HasBegunGame =>
        ActiveGames.Any(static game => game is { IsCreatedByLocalPlayer: true, GameType: GameType.Classic });

    public GameModel? GetGame(long gameId) => Model.AllGames.GetValueOrDefault(gameId);

    /// <summary>Who asks for a game that the other has asked for too gets that one.</summary>
    public bool HasActiveGameWithUser(HqxId userId) =>
        AllGames.Any(game => game.Opponent?.HqxId == userId && game is { IsActive: true, IsYetToCome: false });

    /// <summary>
    /// One of the two has refused a game of theirs or resigned it, some days ago at most. The player may ask for another one,
    /// but nothing suggests it. Programs don't mind.
    /// </summary>
    public bool HaveParted(UserModel user) =>
        !user.IsBot
        && AllGames.Any(game =>
            game.Opponent == user
            && game
                is { IsGameOver: true, LastMoveType: MoveType.Resign }
                    or { LastMoveType: MoveType.Decline, LastMove.IsAutoDecline: false }
            && TimeUtils.ServerUnix() - game.LastGameActionTimestamp < SecondsApart
        );

    /// <summary>All with whom the player has games.</summary>
    public HashSet<UserModel> GetOpponents(Func<GameModel, bool>? gameFilter = null) =>
        [
            .. AllGames
                .Where(gameFilter ?? (static _ => true))
                .SelectMany(game => game.Users)
                .Where(user => !user.IsCurrentUser && !user.HqxId.IsEmpty()),
        ];

    public int NumRecentMovesMadeByLocalPlayer =>
        Games.SelectMany(game => game.Moves).Count(move => move?.UserId == _users.CurrentUserId);

    public int NumLifetimePvpMovesMadeByLocalPlayer => _stats.GetLoggedInUserStats()?.Stats.TotalMoves ?? 0;

    public int NumPvpMovesMadeByLocalPlayerToday =>
        Games
            .Where(game => !game.IsAgainstBot || game.IsAgainstPracticePartner)
            .Sum(game => game.MovesByLocalUserToday().Count(move => move.IsValidLocalPlayerPvpMove(game)));

    public bool HasMadeMove() => NumLifetimePvpMovesMadeByLocalPlayer > 0 || NumRecentMovesMadeByLocalPlayer > 0;

    public bool IsFirstMove() =>
        _stats.GetLoggedInUserStats() is { Stats.TotalMoves: 0 } && NumRecentMovesMadeByLocalPlayer == 1;

    /// <summary>What keeps a game from the player, such as one with somebody whom he has blocked.</summary>
    public IGamesListGameFilterProvider? FindFilter(GameModel game) =>
        _filters().FirstOrDefault(filter => filter.ShouldFilterGameList() && !filter.ShouldShowGameInGameList(game));

    /// <summary>Whether this version of the app can play the game.</summary>
    public bool IsGameSupported(GameModel game) =>
        game.Language != Common.Localisation.LocaleCode.Invalid
        && (game.GameData.GameVersion ?? 0) <= HighestSupportedGameVersion;

    public int HighestSupportedGameVersion { get; private set; }

    public void SaveAndNotifyGame(GameModel game)
    {
        if (!IsStored(game))
            return;
        SaveGame(game);
        NotifyGamesChanged(game);
    }

    public Task SaveNowAndNotifyGame(GameModel game)
    {
        if (!IsStored(game))
            return Task.CompletedTask;
        var saving = Storage.SaveNow(KeyOf(game.Id!.Value));
        NotifyGamesChanged(game);
        return saving;
    }

    public void NotifyGamesChanged(params IReadOnlyList<GameModel> games) =>
        GameEventBus.Instance.Dispatch(new GamesUpdatedEvent(games));

    /// <summary>Takes the game off the player's list. One that only this device has is gone then.</summary>
    public bool HideGame(GameModel game)
    {
        if (game.Id is not { } id)
            return false;
        game.IsHiddenByUser = true;
        if (game.IsLocalGame())
        {
            RemoveGame(id);
            GameEventBus.Instance.Dispatch(GamesListNeedsUpdateEvent.Instance);
        }
        SaveNowAndNotifyGame(game).DoNotAwait(Log<GamesManager>.Instance);
        return true;
    }

    public void MarkGameOutOfSync(GameModel game, GameOOSStatus status, string? reason = null)
    {
        game.MarkOutOfSync(status, reason);
        SaveAndNotifyGame(game);
    }

    public IReadOnlyDictionary<string, string> ProvideAttributes() =>
        new Dictionary<string, string>
        {
            ["request.custom.num_active_games"] = ActiveGames.Count().ToString(CultureInfo.InvariantCulture),
        };

    protected override void InitializeAfterHydrate()
    {
        UpdateFlavor();
        ReadGames();
        Events.Add<GameMessageReceivedHubletEvent>(this);
        Events.Add<ConfigUpdatedEvent>(UpdateFlavor);
        _rows.Changed += OnProtoDBChanged;
        _users.CurrentUserObservable.Changed += OnCurrentUserChanged;
        OnCurrentUserChanged(this, null);
    }

    protected override void DeInitializeBeforeModelReset()
    {
        _rows.Changed -= OnProtoDBChanged;
        _users.CurrentUserObservable.Changed -= OnCurrentUserChanged;
    }

    protected override void DoLogout()
    {
        Model.AllGames.Clear();
        Model.AcceptedPausedGames.Clear();
        (Model.HighestMoveId, Model.HasFetchedGamesSinceInstall) = (0, false);
        HasFetchedGamesSinceColdLaunch.Value = false;
    }

    private bool IsStored(GameModel game) => game.Id is { } id && GetGame(id) == game;

    private void UpdateFlavor()
    {
        _flavor.ClassicGameDurationSeconds = _config.CurrentConfiguration.ClassicGameDurationSeconds;
        _flavor.FastModeTimeBetweenMovesInSeconds = _config.CurrentConfiguration.FastModeTimeBetweenMovesInSeconds;
        _flavor.FastGameDurationSeconds = _rows.GetSetting("FastGameDurationSeconds");
        _flavor.NudgeCooldownTimeHours = _rows.GetSetting("NudgeCooldownTimeHours");
        HighestSupportedGameVersion = FindHighestSupportedGameVersion();
    }

    /// <summary>The setting says from which version of the app on which games can be played.</summary>
    private int FindHighestSupportedGameVersion()
    {
        if (_rows.GetSetting("SupportedGameVersions").ParseStringToIntDictionary() is not { } versions)
        {
            Log<GamesManager>.Error("Can't get setting's value for supportedGameVersions");
            return 0;
        }
        var app = NumberOf(_appInfo.BuildVersion);
        return versions.Where(entry => NumberOf(entry.Key) <= app).Select(entry => entry.Value).DefaultIfEmpty().Max();
    }

    /// <summary>Whether the player is new, or comes back after long.</summary>
    private void UpdateCurrentUserType()
    {
        if (_users.CurrentUser is not { } player)
            return;
        var last = AllGames.Select(game => game.LastGameActionTimestamp).DefaultIfEmpty().Max();
        player.UpdateCurrentUserType(
            TimeUtils.Epoch.AddSeconds(last),
            _rows.GetSetting("UsersLapserDays"),
            HasMadeMove()
        );
    }

    private void OnProtoDBChanged(object? sender, ChangedEventArgs e) => UpdateFlavor();

    private void OnCurrentUserChanged(object? sender, EventArgs? e)
    {
        if (HasFetchedGamesSinceColdLaunch.Value)
            UpdateCurrentUserType();
    }

    private static float NumberOf(string version) =>
        float.TryParse(version, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : 0;
}
