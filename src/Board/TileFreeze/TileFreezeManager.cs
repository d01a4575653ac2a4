/*
 * Decides whether ice can be laid in the game on the board, lays it, and takes it back when the
 * use is refused. FindState derives the state from the simulation, the game's rule data and its
 * settings. Freeze goes through UseOrBuy, then writes the ice into the game, reports the use, and
 * has Show update the simulation, the saved game and the listeners. Beside this runs the player's
 * flag: GiveFirst grants it after login, the tooltip moves it on, and the first use completes it.
 */
using Lexaloo.Common.Observables;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Rules;

namespace Lexaloo.Board;

/// <summary>Closes some squares to an opponent of a ladder for a while. The ice lies there before the back end knows.</summary>
public sealed class TileFreezeManager : HelperUIManager, IEventSubscriber<InventoryUseRefusedEvent>
{
    /// <summary>
    /// Steps from the centre to itself and its four neighbours. FindSquares drops those off the
    /// board, so the corner (0, 0) gives three squares: (0, 0), (0, 1) and (1, 0).
    /// </summary>
    private static readonly Coord[] Cross = [new(0, 0), new(0, -1), new(0, 1), new(-1, 0), new(1, 0)];

    private readonly PowerupManager _powerups;
    private readonly GameboardManager _gameboard;
    private readonly GamesManager _games;
    private readonly FtueFlagManager _flags;
    private readonly IExvoManager _experiments;

    /// <summary>
    /// The fields aren't set yet while the base constructor runs, so the delegate takes the
    /// gameboard from the parameter and calls the static FindState.
    /// </summary>
    public TileFreezeManager(
        PowerupManager powerups,
        GameboardManager gameboard,
        GamesManager games,
        FtueFlagManager flags,
        IExvoManager experiments
    )
        : base(
            PowerupType.TileFreeze,
            "TileFreezePowerupIntroTooltip",
            powerups,
            () => FindState(gameboard.GameSimulation) == TileFreezeState.Usable,
            static _ => null
        )
    {
        (_powerups, _gameboard, _games) = (powerups, gameboard, games);
        (_flags, _experiments) = (flags, experiments);
    }

    /// <summary>Some ladders have ice.</summary>
    public bool IsEnabled =>
        _experiments
            .GetOptimization(ExvoOptimizations.SoloChallengeImprovements)
            ?.GetJSONVariable<TileFreezeExperimentModel>("tile_freeze_powerup")
            is { FreezeSoloLadderEnabled: true }
                or { FreezeFlashSoloEnabled: true };

    /// <summary>The player hasn't frozen anything yet, on any device.</summary>
    public bool IsTourDue => FlagState is FtueFlagState.Granted or FtueFlagState.IntroSeen;

    /// <summary>
    /// Waits for the flag data, and stays false once the intro was seen or ice was used.
    /// </summary>
    public override bool CanShowFtue =>
        base.CanShowFtue
        && _flags.FlagDataReady.Value
        && FlagState is not (FtueFlagState.IntroSeen or FtueFlagState.FtueComplete);

    public TileFreezeState State => FindState(_gameboard.GameSimulation);

    /// <summary>Of each player, on the board as it is.</summary>
    public int TurnsLeft => Rule?.GetTurnsRemaining() ?? 0;

    /// <summary>That ice lasts in the game on the board.</summary>
    public int Turns => SettingsOf(_gameboard.GameSimulation)?.NumTurns ?? 0;

    /// <summary>
    /// The rule counts squares row by row: on a board 15 wide, index 32 is x 2, y 2. Without a game
    /// or its rule there are none.
    /// </summary>
    public IEnumerable<Coord> FrozenSquares =>
        _gameboard.GameSimulation is { Width: var width } && Rule is { } rule
            ? rule.GetBlockedCoordinates().Select(index => new Coord(index % width, index / width))
            : [];

    private FtueFlagState FlagState => _flags.GetFlagState(FtueFlagType.TileFreeze);

    private TileFreezeRule? Rule => _gameboard.GameSimulation?.GetRule<TileFreezeRule>();

    /// <summary>The square, and those beside it on the board.</summary>
    public static IReadOnlyList<Coord> FindSquares(Coord centre, int width, int height) =>
        [
            .. from step in Cross
            let square = new Coord(centre.X + step.X, centre.Y + step.Y)
            where square.X >= 0 && square.X < width && square.Y >= 0 && square.Y < height
            select square,
        ];

    /// <summary>Uses up one, which is bought first when the player has none.</summary>
    public Task<PowerupUse> Freeze(Coord centre) =>
        _gameboard.GameboardState is { } board && State == TileFreezeState.Usable
            ? _powerups.UseOrBuy(PowerupType.TileFreeze, () => Freeze(board, centre))
            : Task.FromResult(PowerupUse.NotNow);

    /// <summary>The ice goes again. Some may lie there that another device of the player has laid.</summary>
    public void OnEvent(InventoryUseRefusedEvent eventData)
    {
        // Refusals of other helpers carry no ice and end here, as do those for a game that is gone
        // or has no list of ice.
        if (
            eventData.Use.Data?.TileFreezeInfo is not { } ice
            || _games.GetGame(eventData.Use.GameId) is not { } game
            || RuleOf(game) is not { TileFreezeInfo: { } all }
        )
            return;
        // Ice is told apart by its start turn alone, so ice from other turns stays.
        all.RemoveAll(one => one.StartTurn == ice.StartTurn);
        // Shown at once without the refused ice; FetchIce shows the game again after a successful
        // resync.
        Show(game);
        FetchIce(game).DoNotAwait(Log<TileFreezeManager>.Instance);
    }

    public override void ShowFtueTooltip()
    {
        base.ShowFtueTooltip();
        _flags.SetFtueFlagData(FtueFlagType.TileFreeze, FtueFlagState.IntroSeen);
    }

    protected override async Task DoLogin()
    {
        await base.DoLogin();
        // Not awaited, since GiveFirst waits for the flag data and would hold up the login with
        // it.
        GiveFirst().DoNotAwait(Log<TileFreezeManager>.Instance);
    }

    protected override void InitializeAfterHydrate()
    {
        base.InitializeAfterHydrate();
        Events.Add<InventoryUseRefusedEvent>(this);
    }

    private static TileFreezeRuleData? RuleOf(GameModel? game) =>
        game?.GameData.ExtraRules?.Find(static rule => rule.TileFreezeRule is not null)?.TileFreezeRule;

    private static TileFreezePowerupData? SettingsOf(GameSimulation? simulation) =>
        (simulation?.Game as GameModel)?.GameData.PowerupData?.TileFreezePowerupData;

    private static TileFreezeState FindState(GameSimulation? simulation)
    {
        // A move still pending counts as not now, even if the simulation says it is the player's
        // turn. The pattern also turns away a missing simulation.
        if (
            simulation
                is not { IsLocalPlayersTurn: true, IsGameOver: false, Game: GameModel { HasPendingMove: false } game }
            || simulation.GetRule<TileFreezeRule>() is not { } rule
            || SettingsOf(simulation) is not { } settings
        )
            return TileFreezeState.NotNow;
        // The order picks the reason shown. With one use allowed and its ice still lying, the
        // state is AlreadyActive; once that has melted it becomes MaxUsageReached.
        return rule.GetTurnsRemaining() > 0 ? TileFreezeState.AlreadyActive
            : (RuleOf(game)?.TileFreezeInfo?.Count ?? 0) >= settings.NumUses ? TileFreezeState.MaxUsageReached
            : IsOpponentDone(simulation, game) ? TileFreezeState.OpponentIsDone
            : TileFreezeState.Usable;
    }

    /// <summary>
    /// Fewer than two full moves left is too late. With a limit of 20, ice is possible after 18
    /// moves but not after 19; partial moves don't count. Without a move limit only the first test
    /// applies.
    /// </summary>
    private static bool IsOpponentDone(GameSimulation simulation, GameModel game) =>
        game.GameData.NumOfDesperateBuyUses > 0
        || simulation.GetRule<MoveCountGameOverRule>() is { Data.MoveCount: var moves }
            && moves - simulation.MoveHistories.Count(static move => !MoveUtils.IsPartialMove(move.MoveType)) < 2;

    private bool Freeze(GameboardState board, Coord centre)
    {
        var simulation = board.Simulation;
        // While he paid, the turn may have ended.
        if (_gameboard.GameboardState != board || State != TileFreezeState.Usable)
            return false;
        var game = (GameModel)simulation.Game;
        // StartTurn is the turn after the last one, 7 after turn 6. It is sent as MoveIndex too,
        // and OnEvent finds refused ice by it.
        var ice = new TileFreezeInfo
        {
            StartTurn = simulation.LastTurnIndex + 1,
            CoordinateList =
            [
                .. FindSquares(centre, simulation.Width, simulation.Height)
                    .Select(static square => (int[])[square.X, square.Y]),
            ],
        };
        // The game must hold the ice before Show, which hands the game's rule data to the
        // simulation.
        game.AddTileFreezeCoordinates(ice);
        _powerups.Use(PowerupType.TileFreeze, new() { MoveIndex = ice.StartTurn, TileFreezeInfo = ice });
        Show(game);
        if (FlagState != FtueFlagState.FtueComplete)
            _flags.SetFtueFlagData(FtueFlagType.TileFreeze, FtueFlagState.FtueComplete);
        return true;
    }

    /// <summary>The flag brings them.</summary>
    private async Task GiveFirst()
    {
        // Before the flag data is there, the state read below says nothing reliable about an
        // earlier grant.
        await _flags.FlagDataReady.WhenValueIsTrueAsync();
        if (!IsEnabled || FlagState != FtueFlagState.Unassigned)
            return;
        // Setting the flag is what brings the uses, so the grant is the difference: 0 before and 2
        // after counts 2.
        var before = _powerups.GetRemainingUses(PowerupType.TileFreeze);
        await _flags.SetFtueFlagDataWithResult([new(FtueFlagType.TileFreeze, FtueFlagState.Granted)]);
        TileFreezeTaxonomy.TrackFtueGrant(_powerups.GetRemainingUses(PowerupType.TileFreeze) - before);
    }

    private async Task FetchIce(GameModel game)
    {
        if (await _games.ResyncGame(game.Id!.Value))
            Show(game);
    }

    private void Show(GameModel game)
    {
        // The simulation is updated only if this game is on the board; saving and the event happen
        // for other games as well.
        if (_gameboard.GameSimulation is { } simulation && simulation.Game == game && RuleOf(game) is { } rule)
            simulation.UpdateTileFreezeRuleData(rule);
        _games.SaveAndNotifyGame(game);
        GameEventBus.Instance.Dispatch(TileFreezeUsedEvent.Instance);
    }
}
