using System.Runtime.CompilerServices;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>Shows the player where words can be played.</summary>
public sealed class WordRadarManager
    : InjectableBase,
        IWordSearchStep,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<PossibleMovesChangedEvent>,
        IEventSubscriber<WordClueVisibilityChangedEvent>
{
    public const string PlusPackage = "lxo3_heat_map_plus_classic";

    private readonly IExvoManager _experiments;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;

    // What a search found waits here until the search is announced; those that nobody hears of go with their moves.
    private readonly ConditionalWeakTable<AllMovesCollector, WordRadarModel> _found = [];
    private WordRadarConfig _config = WordRadarConfig.None;
    private readonly EventSubscriptions _events = new();

    public WordRadarManager(
        IExvoManager experiments,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games
    )
    {
        (_experiments, _powerups, _gameboard, _games) = (experiments, powerups, gameboard, games);
        Init(powerups, gameboard, games);
    }

    /// <summary>For the position on the board; none while nobody knows one.</summary>
    public WordRadarModel? WordRadarModel { get; private set; }

    public bool IsUsable => WordRadarModel is not null && _gameboard.GameSimulation?.IsLocalPlayersTurn == true;

    public bool IsWordRadarVisible { get; private set; }

    public bool IsWordRadarActivated => _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastHeatMapMoveIndex);

    public bool IsWordRadarPlusActivated =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastHeatMapPlusMoveIndex);

    public bool IsWordRadarPlusAvailable =>
        IsWordRadarActivated
        && !IsWordRadarPlusActivated
        && WordRadarModel?.ShouldAllowWordRadarPlus == true
        && _powerups.GetUpgradeCost(PlusPackage) >= 0;

    /// <summary>Has the best places stand out, for coins.</summary>
    public async Task<PowerupUse> ActivateWordRadarPlus()
    {
        if (!IsWordRadarPlusAvailable || _gameboard is not { GameboardState: { } state, Game: { } game })
            return PowerupUse.NotNow;
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuyUpgrade(PowerupType.WordRadar, PlusPackage);
        if (use != PowerupUse.Used)
            return use;
        game.GameData.LastHeatMapPlusMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        if (_gameboard.GameboardState == state)
            Show(isVisible: true);
        return use;
    }

    /// <summary>Spends one, or buys it, and shows the squares.</summary>
    public async Task<PowerupUse> CheckAndActivateWordRadar()
    {
        if (WordRadarModel is null || _gameboard is not { GameboardState: { } state, Game: { } game })
            return PowerupUse.NotNow;
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuy(PowerupType.WordRadar);
        if (use != PowerupUse.Used)
            return use;
        HelperTaxonomy.TrackActivated(PowerupType.WordRadar);
        game.GameData.LastHeatMapMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        if (_gameboard.GameboardState == state)
            Show(isVisible: true);
        return use;
    }

    public void ToggleWordRadarVisibility() => Show(!IsWordRadarVisible);

    public void WorkOut(GameSimulation simulation, AllMovesCollector moves)
    {
        if (WordRadarModel.Calculate(simulation, moves.Moves, _config) is { } radar)
            _found.Add(moves, radar);
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != _gameboard.GameSimulation)
            return;
        TrackWordPlayed(eventData);
        _powerups.ResetPowerupModelsReadyToggle(PowerupModelsReadyDisabler.WordRadarModel);
        _config = WordRadarConfig.Read(
            _experiments.GetOptimization(ExvoOptimizations.HeatMap),
            eventData.Simulation.Game.GameType
        );
        WordRadarModel = null;
        // It was about other tiles.
        if (eventData.HasSwappedInTurn && _gameboard.Game is { } game)
            game.GameData.LastHeatMapMoveIndex = game.GameData.LastHeatMapPlusMoveIndex = -1;
        Show(isVisible: false);
    }

    public void OnEvent(PossibleMovesChangedEvent eventData)
    {
        WordRadarModel = _found.TryGetValue(eventData.MovesCollector, out var radar) ? radar : null;
        _powerups.SetPowerupModelsReady(PowerupModelsReadyDisabler.WordRadarModel, true);
        Show(isVisible: false);
    }

    /// <summary>The two never show together.</summary>
    public void OnEvent(WordClueVisibilityChangedEvent eventData)
    {
        if (eventData.WordClueModel is not null && IsWordRadarVisible)
            Show(isVisible: false);
    }

    protected override void InitializeInternal()
    {
        _events.Add<SimulationChangedEvent>(this);
        _events.Add<PossibleMovesChangedEvent>(this);
        _events.Add<WordClueVisibilityChangedEvent>(this);
    }

    protected override void DeInitializeInternal()
    {
        _events.End();
        WordRadarModel = null;
    }

    private void TrackWordPlayed(SimulationChangedEvent played)
    {
        if (
            played is not { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, HasSwappedInTurn: false }
            || WordRadarModel is not { } radar
            || played.Simulation.LastMoveHistory is not { } move
            || _gameboard.Game is not { } game
            || !game.HasHelpedLastTurn(game.GameData.LastHeatMapMoveIndex)
        )
            return;
        var isPlus = game.GameData.LastHeatMapPlusMoveIndex == game.GameData.LastHeatMapMoveIndex;
        HelperTaxonomy.TrackWordPlayed(
            PowerupType.WordRadar,
            IsWordRadarVisible && (!isPlus || radar.IsWordRadarPlusMove(move.PieceMoves)),
            isPlus,
            radar.HighestScore,
            radar.HighestScore
        );
    }

    private void Show(bool isVisible)
    {
        IsWordRadarVisible = isVisible && WordRadarModel is not null;
        GameEventBus.Instance.Dispatch(
            new WordRadarVisibilityChangedEvent(IsWordRadarVisible ? WordRadarModel : null, IsWordRadarPlusActivated)
        );
    }
}
