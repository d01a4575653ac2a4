using Brisko.EventBus.Interfaces;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;
using Lexaloo.Wire;

namespace Lexaloo.Board;

/// <summary>Shows the player where words can be played.</summary>
public sealed class WordRadarManager
    : WordHelperManager<WordRadarModel>,
        IEventSubscriber<WordClueVisibilityChangedEvent>
{
    public const string PlusPackage = "lxo3_heat_map_plus_classic";

    private readonly IExvoManager _experiments;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;

    private WordRadarConfig _config = WordRadarConfig.None;

    public WordRadarManager(
        IExvoManager experiments,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games
    )
        : base(PowerupModelsReadyDisabler.WordRadarModel, powerups, gameboard)
    {
        (_experiments, _powerups, _gameboard, _games) = (experiments, powerups, gameboard, games);
        Init(powerups, gameboard, games);
    }

    /// <summary>For the position on the board; none while nobody knows one.</summary>
    public WordRadarModel? WordRadarModel => Found;

    public bool IsWordRadarVisible { get; private set; }

    public bool IsWordRadarActivated => _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastHeatMapMoveIndex);

    public bool IsWordRadarPlusActivated =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastHeatMapPlusMoveIndex);

    public bool IsWordRadarPlusAvailable =>
        IsWordRadarActivated
        && !IsWordRadarPlusActivated
        && WordRadarModel?.ShouldAllowWordRadarPlus == true
        && _experiments.GetOptimization(ExvoOptimizations.HeatMap).OffersMore("feat", _gameboard.Game?.GameType)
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

    /// <summary>The two never show together.</summary>
    public void OnEvent(WordClueVisibilityChangedEvent eventData)
    {
        if (eventData.WordClueModel is not null && IsWordRadarVisible)
            Show(isVisible: false);
    }

    protected override void InitializeInternal()
    {
        base.InitializeInternal();
        Events.Add<WordClueVisibilityChangedEvent>(this);
    }

    protected override void ReadSettings(GameSimulation simulation) =>
        _config = WordRadarConfig.Read(
            _experiments.GetOptimization(ExvoOptimizations.HeatMap),
            simulation.Game.GameType
        );

    protected override WordRadarModel? Find(GameSimulation simulation, AllMovesCollector moves) =>
        WordRadarModel.Calculate(simulation, moves.Moves, _config);

    protected override (int? Turn, int? PlusTurn) TurnsOf(GameDataModel game) =>
        (game.LastHeatMapMoveIndex, game.LastHeatMapPlusMoveIndex);

    protected override void ForgetTurns(GameDataModel game) =>
        game.LastHeatMapMoveIndex = game.LastHeatMapPlusMoveIndex = -1;

    protected override void TrackWordPlayed(WordRadarModel found, MoveHistory move, bool isPlus) =>
        HelperTaxonomy.TrackWordPlayed(
            PowerupType.WordRadar,
            IsWordRadarVisible && (!isPlus || found.IsWordRadarPlusMove(move.PieceMoves)),
            isPlus,
            found.HighestScore,
            found.HighestScore
        );

    protected override void Show(bool isVisible)
    {
        IsWordRadarVisible = isVisible && WordRadarModel is not null;
        GameEventBus.Instance.Dispatch(
            new WordRadarVisibilityChangedEvent(IsWordRadarVisible ? WordRadarModel : null, IsWordRadarPlusActivated)
        );
    }
}
