using System.Runtime.CompilerServices;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>Shows the player a word that he can play.</summary>
public sealed class WordClueManager
    : InjectableBase,
        IWordSearchStep,
        IEventSubscriber<SimulationChangedEvent>,
        IEventSubscriber<PossibleMovesChangedEvent>,
        IEventSubscriber<WordRadarVisibilityChangedEvent>
{
    private static readonly WordClueBotConfig DefaultBotConfig = new(90, 35, 1);

    private readonly IExvoManager _experiments;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly PlayerStatsManager _playerStats;

    // What a search found waits here until the search is announced; those that nobody hears of go with their moves.
    private readonly ConditionalWeakTable<AllMovesCollector, WordClueModel> _found = [];
    private Choice _choice = new(DefaultBotConfig, 0);
    private EventHandle<SimulationChangedEvent>? _simulationChanged;
    private EventHandle<PossibleMovesChangedEvent>? _possibleMovesChanged;
    private EventHandle<WordRadarVisibilityChangedEvent>? _wordRadarChanged;

    public WordClueManager(
        IExvoManager experiments,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games,
        PlayerStatsManager playerStats
    )
    {
        (_experiments, _powerups, _gameboard) = (experiments, powerups, gameboard);
        (_games, _playerStats) = (games, playerStats);
        Init(powerups, gameboard, games, playerStats);
    }

    /// <summary>For the position on the board; none while nobody knows one.</summary>
    public WordClueModel? WordClue { get; private set; }

    public bool IsUsable => WordClue is not null && _gameboard.GameSimulation?.IsLocalPlayersTurn == true;

    public bool IsWordClueHintsVisible { get; private set; }

    public bool IsWordCluePowerUsedThisTurn =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastWordclueMoveIndex);

    /// <summary>Spends one, or buys it, and shows the word.</summary>
    public async Task<PowerupUse> UseWordCluePowerupAndActivateAsync()
    {
        if (WordClue is null || _gameboard is not { GameboardState: { } state, Game: { } game })
            return PowerupUse.NotNow;
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuy(PowerupType.WordClue);
        if (use != PowerupUse.Used)
            return use;
        game.GameData.LastWordclueMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        if (_gameboard.GameboardState != state)
            return use;
        state.RecallTiles(isLocalPlayerAction: true);
        Show(isVisible: true);
        return use;
    }

    public void ToggleWordClueActiveOnGameboard() => Show(!IsWordClueHintsVisible);

    public void WorkOut(GameSimulation simulation, AllMovesCollector moves)
    {
        var choice = _choice;
        if (WordClueModel.Find(simulation, moves, choice.Config, choice) is { } clue)
            _found.Add(moves, clue);
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != _gameboard.GameSimulation)
            return;
        _powerups.ResetPowerupModelsReadyToggle(PowerupModelsReadyDisabler.WordClueModel);
        var config = _experiments
            .GetOptimization(ExvoOptimizations.WordFinderTuning)
            ?.GetJSONVariable<WordClueBotConfig>("bot_config");
        _choice = new(config ?? DefaultBotConfig, _playerStats.GetLoggedInUserAverageMoveScore());
        WordClue = null;
        // It was about other tiles.
        if (eventData.HasSwappedInTurn && _gameboard.Game is { } game)
            game.GameData.LastWordclueMoveIndex = -1;
        Show(isVisible: false);
    }

    public void OnEvent(PossibleMovesChangedEvent eventData)
    {
        WordClue = _found.TryGetValue(eventData.MovesCollector, out var clue) ? clue : null;
        _powerups.SetPowerupModelsReady(PowerupModelsReadyDisabler.WordClueModel, true);
        Show(isVisible: false);
    }

    /// <summary>The two never show together.</summary>
    public void OnEvent(WordRadarVisibilityChangedEvent eventData)
    {
        if (eventData.WordRadarModel is not null && IsWordClueHintsVisible)
            Show(isVisible: false);
    }

    protected override void InitializeInternal()
    {
        GameEventBus.Instance.Subscribe(this, ref _simulationChanged);
        GameEventBus.Instance.Subscribe(this, ref _possibleMovesChanged);
        GameEventBus.Instance.Subscribe(this, ref _wordRadarChanged);
    }

    protected override void DeInitializeInternal()
    {
        GameEventBus.Instance.Unsubscribe(ref _simulationChanged);
        GameEventBus.Instance.Unsubscribe(ref _possibleMovesChanged);
        GameEventBus.Instance.Unsubscribe(ref _wordRadarChanged);
        WordClue = null;
    }

    private void Show(bool isVisible)
    {
        IsWordClueHintsVisible = isVisible && WordClue is not null;
        GameEventBus.Instance.Dispatch(new WordClueVisibilityChangedEvent(IsWordClueHintsVisible ? WordClue : null));
    }

    private sealed record Choice(WordClueBotConfig Config, float AverageMoveScore) : IPlayerStatsManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageMoveScore;
    }
}
