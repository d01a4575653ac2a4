using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Brisko.ProtoDB;
using Lexaloo.App;
using Lexaloo.Common.Conditions;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Game;

/// <summary>Knows which game is on the board, makes it ready for that, and follows it while it is there.</summary>
public sealed class GameboardManager
    : InjectableBase,
        IEventSubscriber<GamesUpdatedEvent>,
        IEventSubscriber<GameboardStagedMoveUpdatedEvent>,
        IEventSubscriber<WarmLaunchedEvent>
{
    private static readonly int[] SubsetsOfBots = [1, 2, 3];

    private readonly Observable<long?> _activeGameId = new(null);
    private readonly Dictionary<GameType, ProtoGameboardType> _templates = [];
    private readonly IGamesManager _gamesManager;
    private readonly IMovesManager _movesManager;
    private readonly IDictionaryContent _dictionaries;
    private readonly Func<IHapticsManager?> _haptics;
    private readonly Random _random;
    private readonly EventSubscriptions _events = new();

    /// <param name="random">Shuffles the player's tiles.</param>
    public GameboardManager(
        IProtoDatabase protoDb,
        IGamesManager gamesManager,
        IMovesManager movesManager,
        IDictionaryContent dictionaries,
        Func<IHapticsManager?> haptics,
        Random random
    )
    {
        (_gamesManager, _movesManager, _dictionaries) = (gamesManager, movesManager, dictionaries);
        (_haptics, _random) = (haptics, random);
        foreach (var template in protoDb.GetDataByType<ProtoGameboardType>().Values)
            _templates.TryAdd(template.GameType, template);
        CanFollow.IsEnabledObservable.Changed += (_, _) =>
        {
            if (CanFollow.IsEnabled() && GameSimulation?.Game is GameModel game)
                Follow(game);
        };
        Init([.. new object[] { gamesManager, movesManager }.OfType<InjectableBase>()]);
    }

    /// <summary>None while no game is on the board.</summary>
    public IReadOnlyObservable<long?> ActiveGameId => _activeGameId;

    public GameboardState? GameboardState
    {
        get;
        private set
        {
            if (GameSimulation?.Game is GameModel left)
                left.IsAtBoard = false;
            if (value?.Simulation.Game is GameModel entered)
                entered.IsAtBoard = true;
            field = value;
            _activeGameId.Value = value?.Simulation.Game.Id;
        }
    }

    public GameSimulation? GameSimulation => GameboardState?.Simulation;

    /// <summary>Else what others play comes to the board afterwards.</summary>
    public MultiToggler<FollowDisabler> CanFollow { get; } = new();

    public bool IsAttachedTo(GameType gameType) => GameboardState?.GameType == gameType;

    /// <summary>Of the games that are played most.</summary>
    public IEnumerable<string> TemplatesToPreload =>
        _templates.Values.Where(static row => row.ShouldPreloadOnStart).Select(static row => row.PrefabPath ?? "");

    /// <summary>The screen for that kind of game.</summary>
    public ProtoGameboardType? GetGameboardTemplateProtoData(GameType gameType) =>
        _templates.GetValueOrDefault(gameType);

    /// <summary>
    /// For what opens in the place of the open game: who leaves it comes back, or once the game is over to where its board
    /// leads.
    /// </summary>
    public BackNavigationParams? GetWayBack() =>
        GameboardState is not { GameboardNavigationRouteParameters.BackNavigationParams: var other } state ? null
        : state.Simulation.Game is GameModel { IsGameOver: true } && other is { Replace: true } ? other
        : new(
            NavigationRoute.Gameboard,
            new GameboardNavigationRouteParameters(state.Simulation.Game) { BackNavigationParams = other },
            Replace: true
        );

    /// <summary>Loads the words of a game and replays its moves.</summary>
    /// <param name="showErrorDialogs">Has the player told why there is nothing to play.</param>
    public async Task<GameSimulation?> PreloadGame(IGameModel game, bool showErrorDialogs)
    {
        CrashReporter.LeaveBreadcrumb(
            "Preload Game",
            new Dictionary<string, object?>
            {
                ["id"] = game.Id,
                ["type"] = game.GameType,
                ["language"] = game.Language,
                ["numMoves"] = game.GetNumberOfMoves(),
            }
        );
        var dictionaries = await Task.WhenAll(DictionariesOf(game).Select(Load));
        var simulation = dictionaries.All(static dictionary => dictionary is not null) ? Replay(game) : null;
        // The game may have gone while its words were loaded.
        if (game is GameModel { Absence: not null } gone)
        {
            if (showErrorDialogs)
                GameEventBus.Instance.Dispatch(new GameGoneEvent(gone, IsMissed: true));
            return null;
        }
        if (simulation is null && showErrorDialogs)
            GameEventBus.Instance.Dispatch(new GameBecameUnsupportedEvent());
        if (simulation is not { IsOutOfSync: true })
            return simulation;
        if (showErrorDialogs)
            GameEventBus.Instance.Dispatch(new GameBecameOutOfSyncEvent("PreloadGame: ", game.Id ?? 0));
        return null;
    }

    public async Task ActivateGame(IGameModel game, GameboardNavigationRouteParameters gameParams)
    {
        if (await PreloadGame(game, showErrorDialogs: true) is { } simulation)
            ActivateGame(simulation, gameParams);
    }

    public void ActivateGame(GameSimulation simulation, GameboardNavigationRouteParameters gameParams)
    {
        LeaveBreadcrumb("Activate Game", gameParams.GameId);
        if (simulation.Game is GameModel { IsGameOver: false } entered)
            _gamesManager.RecallBoard(entered);
        simulation.MakeGameOverMoveAsNeeded(_gamesManager, _movesManager);
        GameboardState = new GameboardState(simulation, gameParams, _movesManager, _haptics(), _random)
        {
            AsLeft = (simulation.Game as GameModel)?.TilesAsLeft,
        };
        GameboardState.TriggerSimulationChangedEvent(SimulationUpdateReason.Unknown);
        _events.Add<GamesUpdatedEvent>(this);
        _events.Add<GameboardStagedMoveUpdatedEvent>(this);
        _events.Add<WarmLaunchedEvent>(this);
        // Others may have moved since it was made ready, or it has gone.
        if (simulation.Game is GameModel { Absence: not null } gone)
            GameEventBus.Instance.Dispatch(new GameGoneEvent(gone, IsMissed: true));
        else if (simulation.Game is GameModel game)
            Follow(game);
    }

    public void Deactivate()
    {
        if (GameboardState is not null)
            LeaveBreadcrumb("Game Deactivated", _activeGameId.Value);
        KeepTiles();
        GameboardState = null;
        _events.End();
    }

    /// <summary>Has them lie there again the next time, also after another start.</summary>
    public void KeepTiles()
    {
        // A turn may take days, a board of the daily challenge waits all day, and that of the hour's word as long as its clock
        // runs. Other games go on at once, or end when they are left.
        if (
            GameboardState
            is not {
                GameType: GameType.Classic or GameType.FastPlay or GameType.DailyChallenge or GameType.OneWord,
                Simulation.Game: GameModel game
            } state
        )
            return;
        game.TilesAsLeft = state.Leave();
        _gamesManager.SaveGame(game);
    }

    public void OnEvent(GamesUpdatedEvent eventData)
    {
        if (eventData.Games.FirstOrDefault(game => game.Id == _activeGameId.Value) is { } game)
            Follow(game);
    }

    /// <summary>The app may end at any moment.</summary>
    public void OnEvent(GameboardStagedMoveUpdatedEvent eventData) => KeepTiles();

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        if (_activeGameId.Value is { } id)
            _gamesManager.ResyncGame(id).DoNotAwait(Log<GameboardManager>.Instance);
    }

    protected override async Task DoLogin()
    {
        await _gamesManager.HasFetchedGamesSinceColdLaunch.WhenValueIsTrueAsync();
        foreach (var game in _gamesManager.AllGames.Where(IsWordConfirmed).ToArray())
            await PlayConfirmedWord(game);
    }

    protected override void Dispose(bool disposing)
    {
        Deactivate();
        base.Dispose(disposing);
    }

    private static bool IsWordConfirmed(GameModel game) =>
        game is { IsLocalPlayersTurn: true, HasPendingMove: false, TilesAsLeft.IsWordConfirmed: true };

    /// <summary>The app has ended between the player's tap and his move.</summary>
    private async Task PlayConfirmedWord(GameModel game)
    {
        // At the board he sees himself how it stands.
        if (
            await PreloadGame(game, showErrorDialogs: false) is not { IsLocalPlayersTurn: true } simulation
            || _activeGameId.Value == game.Id
            || !IsWordConfirmed(game)
        )
            return;
        var state = new GameboardState(simulation, new(game), _movesManager, null, _random)
        {
            AsLeft = game.TilesAsLeft,
        };
        game.TilesAsLeft = null;
        if (state.LayWordAsLeft() is { Count: > 0 } word)
        {
            var move = new GameSimulation.NormalMove(word, game.LocalPlayer!.HqxId, new Dictionary<string, string>());
            if (move.Apply(simulation))
                _movesManager.Commit(move, simulation);
        }
        _gamesManager.SaveGame(game);
    }

    private void Follow(GameModel game)
    {
        if (game.IsOutOfSync || GameboardState is not { Simulation: var simulation } state)
            return;
        if (
            !CanFollow.IsEnabled()
            && game.GetMoveAtMoveIndex(simulation.LastTurnIndex + 1) is { UserId: var mover }
            && mover != game.LocalPlayer?.HqxId
        )
            return;
        // Nothing follows for who has resigned, though the other one may have moved before he heard of it.
        if (simulation.GetPlayerWhoResigned() == simulation.LocalPlayerIndex)
            return;
        var hasOtherEnd = simulation.UpdateGameOverMoveCount();
        simulation.UpdateTileFreezeRuleData();
        var hasAdvanced = simulation.StepToLastMoveAndCheckSimulation(_gamesManager);
        if (simulation.IsOutOfSync)
            GameEventBus.Instance.Dispatch(
                new GameBecameOutOfSyncEvent(nameof(GamesUpdatedEvent), simulation.Game.Id ?? 0)
            );
        else if (simulation.MakeGameOverMoveAsNeeded(_gamesManager, _movesManager) || hasAdvanced || hasOtherEnd)
            state.OnGameChanged();
    }

    /// <summary>Clues and the opponents of some games choose from the everyday words alone.</summary>
    private static IEnumerable<(LocaleCode Language, int Subset)> DictionariesOf(IGameModel game)
    {
        yield return (game.Language, LocDictionary.FullWordList);
        if (game.Language == LocaleCode.GB)
            yield return (LocaleCode.EN, LocDictionary.FullWordList);
        if (LocDictionary.HasOpponentWords(game.Language))
            yield return (game.Language, LocDictionary.OpponentWords);
        if (game.GameType is not (GameType.SoloSeries or GameType.LegendaryLadder))
            yield break;
        foreach (var subset in SubsetsOfBots)
            yield return (LocaleCode.EN, subset);
    }

    private static void LeaveBreadcrumb(string title, long? gameId) =>
        CrashReporter.LeaveBreadcrumb(title, new Dictionary<string, object?> { ["id"] = gameId });

    // Lists of megabytes are unpacked.
    private Task<LocDictionary?> Load((LocaleCode Language, int Subset) list) =>
        LocDictionaryCache.GetSubsetInstance(list.Language, list.Subset) is { } loaded
            ? Task.FromResult<LocDictionary?>(loaded)
            : Aside.Run(() => LocDictionaryCache.Prefetch(list.Language, list.Subset, _dictionaries));

    private GameSimulation? Replay(IGameModel game)
    {
        try
        {
            var simulation = GameSimulationFactory.CreateSimulation(game);
            simulation.StepToLastMoveAndCheckSimulation(_gamesManager);
            return simulation;
        }
        catch (Exception e)
        {
            Log<GameboardManager>.Error(
                e,
                "Unsupported game simulation, GameId: {0}, GameType: {1}",
                game.Id,
                game.GameType
            );
            return null;
        }
    }
}
