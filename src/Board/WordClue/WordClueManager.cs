using System.Runtime.CompilerServices;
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
    public const string SuperchargePackage = "lxo3_vision_plus_classic";

    private static readonly WordClueBotConfig DefaultBotConfig = new(90, 35, 1);

    private readonly IExvoManager _experiments;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly PlayerStatsManager _playerStats;

    // What a search found waits here until the search is announced; those that nobody hears of go with their moves.
    private readonly ConditionalWeakTable<AllMovesCollector, Clues> _found = [];
    private Choice _choice = new(DefaultBotConfig, DefaultBotConfig, 0);
    private readonly EventSubscriptions _events = new();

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

    /// <summary>A better word.</summary>
    public WordClueModel? WordClueSupercharge { get; private set; }

    public bool IsUsable => WordClue is not null && _gameboard.GameSimulation?.IsLocalPlayersTurn == true;

    public bool IsWordClueHintsVisible { get; private set; }

    public bool IsWordCluePowerUsedThisTurn =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastWordclueMoveIndex);

    public bool IsWordClueSuperchargeUsedThisTurn =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastWordclueSuperchargeMoveIndex);

    public bool IsWordClueSuperchargeAvailable =>
        IsWordCluePowerUsedThisTurn
        && !IsWordClueSuperchargeUsedThisTurn
        && WordClueSupercharge is not null
        && _powerups.GetUpgradeCost(SuperchargePackage) >= 0;

    /// <summary>Shows the better word for coins, and lays its first tile.</summary>
    public async Task<PowerupUse> AttemptPurchaseWordClueSuperchargePowerupAsync()
    {
        if (
            !IsWordClueSuperchargeAvailable
            || WordClueSupercharge is not { } better
            || _gameboard is not { GameboardState: { } state, Game: { } game }
        )
            return PowerupUse.NotNow;
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuyUpgrade(PowerupType.WordClue, SuperchargePackage);
        if (use != PowerupUse.Used)
            return use;
        game.GameData.LastWordclueSuperchargeMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        if (_gameboard.GameboardState != state || better != WordClueSupercharge)
            return use;
        state.RecallTiles(isLocalPlayerAction: true);
        Show(isVisible: true);
        LayFirstTile(state, better);
        return use;
    }

    /// <summary>Spends one, or buys it, and shows the word.</summary>
    public async Task<PowerupUse> UseWordCluePowerupAndActivateAsync()
    {
        if (WordClue is null || _gameboard is not { GameboardState: { } state, Game: { } game })
            return PowerupUse.NotNow;
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuy(PowerupType.WordClue);
        if (use != PowerupUse.Used)
            return use;
        HelperTaxonomy.TrackActivated(PowerupType.WordClue);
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
        if (WordClueModel.Find(simulation, moves, choice.Config, choice) is not { } clue)
            return;
        var better = WordClueModel.Find(simulation, moves, choice.BetterConfig, choice);
        _found.Add(moves, new(clue, better?.Score > clue.Score ? better : null));
    }

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (eventData.Simulation != _gameboard.GameSimulation)
            return;
        TrackWordPlayed(eventData);
        _powerups.ResetPowerupModelsReadyToggle(PowerupModelsReadyDisabler.WordClueModel);
        _choice = new(
            ReadConfig("bot_config"),
            ReadConfig("plus_bot_config"),
            _playerStats.GetLoggedInUserAverageMoveScore()
        );
        (WordClue, WordClueSupercharge) = (null, null);
        // It was about other tiles.
        if (eventData.HasSwappedInTurn && _gameboard.Game is { } game)
            game.GameData.LastWordclueMoveIndex = game.GameData.LastWordclueSuperchargeMoveIndex = -1;
        Show(isVisible: false);
    }

    public void OnEvent(PossibleMovesChangedEvent eventData)
    {
        (WordClue, WordClueSupercharge) = _found.TryGetValue(eventData.MovesCollector, out var clues)
            ? (clues.Clue, clues.Better)
            : (null, null);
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
        _events.Add<SimulationChangedEvent>(this);
        _events.Add<PossibleMovesChangedEvent>(this);
        _events.Add<WordRadarVisibilityChangedEvent>(this);
    }

    protected override void DeInitializeInternal()
    {
        _events.End();
        WordClue = null;
    }

    private void Show(bool isVisible)
    {
        IsWordClueHintsVisible = isVisible && WordClue is not null;
        var isBetter = IsWordClueSuperchargeUsedThisTurn && WordClueSupercharge is not null;
        GameEventBus.Instance.Dispatch(
            new WordClueVisibilityChangedEvent(
                !IsWordClueHintsVisible ? null
                    : isBetter ? WordClueSupercharge
                    : WordClue,
                isBetter
            )
        );
    }

    private void TrackWordPlayed(SimulationChangedEvent played)
    {
        if (
            played is not { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, HasSwappedInTurn: false }
            || WordClue is not { } clue
            || played.Simulation.LastMoveHistory is not { } move
            || _gameboard.Game is not { } game
            || !game.HasHelpedLastTurn(game.GameData.LastWordclueMoveIndex)
        )
            return;
        var isPlus = game.GameData.LastWordclueSuperchargeMoveIndex == game.GameData.LastWordclueMoveIndex;
        var shown = isPlus && WordClueSupercharge is { } better ? better : clue;
        HelperTaxonomy.TrackWordPlayed(
            PowerupType.WordClue,
            IsWordClueHintsVisible && shown.IsWordClueMove(move.PieceMoves),
            isPlus,
            clue.Score,
            Math.Max(clue.Score, WordClueSupercharge?.Score ?? 0)
        );
    }

    private WordClueBotConfig ReadConfig(string variable) =>
        _experiments.GetOptimization(ExvoOptimizations.WordFinderTuning)?.GetJSONVariable<WordClueBotConfig>(variable)
        ?? DefaultBotConfig;

    /// <summary>A blank, if the word needs one: its letter is the hardest to find.</summary>
    private static void LayFirstTile(GameboardState state, WordClueModel clue)
    {
        var piece = clue.PieceMoves.FirstOrDefault(static piece => piece.Tile.IsBlankTile)
            ?? clue.PieceMoves[clue.Score % clue.PieceMoves.Count];
        var tile = Array.FindIndex(state.Tiles, one => one.Value.Tile?.TileBagIndex == piece.Tile.TileBagIndex);
        if (tile >= 0)
            state.MoveTileToBoard(
                tile,
                piece.Coord,
                autoZoomInGameboardPos: false,
                piece.Tile.IsBlankTile ? piece.Tile.LetterIndex : null
            );
    }

    private sealed record Clues(WordClueModel Clue, WordClueModel? Better);

    private sealed record Choice(WordClueBotConfig Config, WordClueBotConfig BetterConfig, float AverageMoveScore)
        : IPlayerStatsManager
    {
        public float? GetLoggedInUserAverageMoveScore() => AverageMoveScore;
    }
}
