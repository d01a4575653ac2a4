/*
 * Keeps the radar of the position on the board and decides when it shows. Find builds the model
 * from the moves that were found. A radar must be activated before its plus can be, and both note
 * their turn in the game's data, from which the IsActivated properties are worked out. Every
 * change of visibility after the defaults goes through Show, which tells the subscribers. The
 * radar hides when a word clue appears.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Search;

namespace Lexaloo.Board;

/// <summary>Shows the player where words can be played.</summary>
public sealed class WordRadarManager
    : WordHelperManager<WordRadarModel>,
        IEventSubscriber<WordClueVisibilityChangedEvent>
{
    private readonly IExvoManager _experiments;
    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly TimedPowerUpManager _timed;

    /// <summary>
    /// With None no best words are marked, so a model calculated with it never allows the plus.
    /// </summary>
    private WordRadarConfig _config = WordRadarConfig.None;

    /// <summary>The turn in which it costs nothing.</summary>
    private (GameModel Game, int Turn)? _freeTurn;

    public WordRadarManager(
        IExvoManager experiments,
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games,
        TimedPowerUpManager timed
    )
        : base(PowerupModelsReadyDisabler.WordRadarModel, powerups, gameboard)
    {
        (_experiments, _powerups, _gameboard) = (experiments, powerups, gameboard);
        (_games, _timed) = (games, timed);
        // The overrides below read these fields, so they are filled before Init is called.
        Init(powerups, gameboard, games, timed);
    }

    /// <summary>For the position on the board; none while nobody knows one.</summary>
    public WordRadarModel? WordRadarModel => Found;

    public bool IsWordRadarVisible { get; private set; }

    public string? WordRadarPlusPackageId => _gameboard.Mode?.NamePackage("lxo3_heat_map_plus");

    public bool IsWordRadarActivated => _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastHeatMapMoveIndex);

    public bool IsWordRadarPlusActivated =>
        _gameboard.IsPlayersTurn(_gameboard.Game?.GameData.LastHeatMapPlusMoveIndex);

    /// <summary>
    /// An upgrade that costs 0 is still on offer; a negative cost means that there is none.
    /// </summary>
    public bool IsWordRadarPlusAvailable =>
        IsWordRadarActivated
        && !IsWordRadarPlusActivated
        && WordRadarModel?.ShouldAllowWordRadarPlus == true
        && _gameboard.Mode?.OffersMore(_experiments.GetOptimization(ExvoOptimizations.HeatMap), "feat") == true
        && _powerups.GetUpgradeCost(WordRadarPlusPackageId) >= 0;

    /// <summary>Has the best places stand out, for coins.</summary>
    public async Task<PowerupUse> ActivateWordRadarPlus()
    {
        if (
            !IsWordRadarPlusAvailable
            || WordRadarModel is not { } radar
            || _gameboard is not { GameboardState: { } state, Game: { } game }
        )
            return PowerupUse.NotNow;
        // Read before the wait, since the game may move on during a purchase. The upgrade counts
        // for the turn in which it was asked for.
        var turn = game.CurrentMoveIndex;
        var use = await _powerups.UseOrBuyUpgrade(PowerupType.WordRadar, WordRadarPlusPackageId);
        if (use != PowerupUse.Used)
            return use;
        WordRadarTaxonomy.TrackHeatMapPlusUse();
        WordRadarTaxonomy.PurchasedWordRadarPlus(radar);
        game.GameData.LastHeatMapPlusMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        // If another position is on the board by now, the use is kept with its game but nothing is
        // shown.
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
        // Asked before the use, because the timed powerup may run out while waiting.
        var isFree = _powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.WordRadar);
        var use = await _powerups.UseOrBuy(PowerupType.WordRadar);
        if (use != PowerupUse.Used)
            return use;
        // A radar that was paid for clears this, so that the end of a timed powerup can't take it
        // away.
        _freeTurn = isFree ? (game, turn) : null;
        WordRadarTaxonomy.TrackHeatMapActivated(isReuse: false);
        game.GameData.LastHeatMapMoveIndex = turn;
        _games.KeepHelpedTurn(game);
        if (_gameboard.GameboardState == state)
            Show(isVisible: true);
        return use;
    }

    /// <summary>
    /// A visible radar always hides. A hidden one comes back only in the turn in which it was
    /// activated.
    /// </summary>
    public void ToggleWordRadarVisibility() => Show(IsWordRadarActivated && !IsWordRadarVisible);

    /// <summary>A radar that cost nothing goes with the prize. What was paid for stays until the turn ends.</summary>
    public void HandleTimedWordRadarExpired()
    {
        // Only a free radar of this very game and turn is taken back. If it was free in turn 6 and
        // the prize ends in turn 7, the pairs differ and nothing happens. A null _freeTurn differs
        // from every pair, and an upgraded radar stays.
        if (
            _gameboard.Game is not { } game
            || _freeTurn != (game, game.CurrentMoveIndex)
            || !IsWordRadarActivated
            || IsWordRadarPlusActivated
        )
            return;
        // The same mark that ForgetTurns sets. It is set before Show, so that the radar no longer
        // counts as activated when the subscribers hear of it.
        game.GameData.LastHeatMapMoveIndex = -1;
        _games.KeepHelpedTurn(game);
        Show(isVisible: false);
    }

    /// <summary>The two never show together.</summary>
    public void OnEvent(WordClueVisibilityChangedEvent eventData)
    {
        // A clue that disappears brings no radar back, and a radar that is already hidden sends no
        // further event.
        if (eventData.WordClueModel is not null && IsWordRadarVisible)
            Show(isVisible: false);
    }

    /// <summary>
    /// Sets the property directly, so no event goes out from here.
    /// </summary>
    protected override void InitializeDefaults() => (_freeTurn, IsWordRadarVisible) = (null, false);

    protected override void InitializeInternal()
    {
        base.InitializeInternal();
        Events.Add<WordClueVisibilityChangedEvent>(this);
        // A timed radar is counted when a board opens and again after each word that
        // TrackWordPlayed reports.
        Events.Add<GameboardOpenedEvent>(TrackTimedUse);
    }

    protected override void ReadSettings(GameSimulation simulation) =>
        _config = WordRadarConfig.Read(
            _experiments.GetOptimization(ExvoOptimizations.HeatMap),
            simulation.Game.GameType
        );

    /// <summary>
    /// None if there are no moves, and then there is nothing to activate or show.
    /// </summary>
    protected override WordRadarModel? Find(GameSimulation simulation, AllMovesCollector moves) =>
        WordRadarModel.Calculate(simulation, moves.Moves, _config);

    protected override (int? Turn, int? PlusTurn) TurnsOf(GameDataModel game) =>
        (game.LastHeatMapMoveIndex, game.LastHeatMapPlusMoveIndex);

    protected override void ForgetTurns(GameDataModel game) =>
        game.LastHeatMapMoveIndex = game.LastHeatMapPlusMoveIndex = -1;

    protected override void TrackWordPlayed(WordRadarModel found, MoveHistory move, bool isPlus)
    {
        WordRadarTaxonomy.MadeMoveTrackWordRadarStats(
            found,
            IsWordRadarVisible,
            isPlus,
            found.IsWordRadarPlusMove(move.PieceMoves)
        );
        TrackTimedUse();
    }

    protected override void Show(bool isVisible)
    {
        // Asking for a radar without a model hides it. The event goes out even if nothing has
        // changed, because the plus may have just been added to a radar that already shows.
        IsWordRadarVisible = isVisible && WordRadarModel is not null;
        GameEventBus.Instance.Dispatch(
            new WordRadarVisibilityChangedEvent(IsWordRadarVisible ? WordRadarModel : null, IsWordRadarPlusActivated)
        );
    }

    private void TrackTimedUse()
    {
        if (_timed.IsTimedPowerUpEnabled(PowerupType.WordRadar))
            TimedPowerupTaxonomy.TrackUsed(PowerupType.WordRadar);
    }
}
