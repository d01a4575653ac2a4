/*
 * Offers two popups about the tile boost, each with a condition and a way to show it. The reminder
 * depends on saved counts of solo games and moves, which OnEvent raises and ShowReminder sets back
 * to zero. The contextual hint ignores those counts and compares the score, the rack and the
 * opponent's strength with limits from an experiment. Both end in Show, which dispatches an event
 * that carries the text and the function for tracking.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Solo;

/// <summary>Reminds players of the tile boost: when they fall behind, and when they haven't heard of it for some games.</summary>
public sealed class TileBoostHints
    : InjectableBaseWithModel<TileBoostHints.SavedModel>,
        IPopupSource,
        IEventSubscriber<SimulationChangedEvent>
{
    private readonly TileBoostManager _boosts;
    private readonly SoloChallengeManager _solo;
    private readonly GameboardManager _gameboard;
    private readonly PowerupManager _powerups;
    private readonly IExvoManager _experiments;

    public TileBoostHints(
        TileBoostManager boosts,
        SoloChallengeManager solo,
        GameboardManager gameboard,
        PowerupManager powerups,
        IExvoManager experiments
    )
    {
        (_boosts, _solo, _gameboard, _powerups, _experiments) = (boosts, solo, gameboard, powerups, experiments);
        Init(boosts, solo, gameboard, powerups);
    }

    public IEnumerable<PopupConfig> Popups =>
        [
            new("TileBoostPowerupReminder", () => _boosts.CanRemind && IsReminderDue(), ShowReminder),
            new("TileBoostContextualTooltip", () => _boosts.CanRemind && WouldHelp(), ShowHint),
        ];

    public void OnEvent(SimulationChangedEvent eventData)
    {
        if (
            eventData.Simulation != _gameboard.GameSimulation
            || eventData.Simulation.Game is not GameModel { IsSoloSeries: true, Id: { } id }
        )
            return;
        // A partial move changes the simulation too, but isn't counted.
        var isMove =
            eventData is { SimulationUpdateReason: SimulationUpdateReason.PlayerMadeMove, IsPartialMove: false };
        // Counts a game once, relying on newer games having higher ids. With 50 saved, game 50 or
        // 49 adds nothing, while 51 adds one and becomes the newest.
        var isNew = id > Model.NewestGame;
        // Other changes of the simulation leave the model as it is, so it isn't saved for them.
        if (!isMove && !isNew)
            return;
        if (isMove)
            Model.Moves++;
        if (isNew)
            (Model.NewestGame, Model.Games) = (id, Model.Games + 1);
        Save();
    }

    protected override void InitializeAfterHydrate() => Events.Add<SimulationChangedEvent>(this);

    private bool IsReminderDue()
    {
        // Without the experiment or its variables, three games and five moves must have passed. A
        // negative number of games turns the reminder off.
        var settings = _experiments.GetOptimization(ExvoOptimizations.TileBoostPowerup);
        var games = settings?.GetOrDefaultVariable("num_games_reminder_throttle", 3) ?? 3;
        if (
            games < 0
            || Model.Games < games
            || Model.Moves < (settings?.GetOrDefaultVariable("num_moves_reminder_throttle", 5) ?? 5)
            || _gameboard.GameSimulation is not { Game: GameModel game } simulation
        )
            return false;
        // The reminder is due after exactly two moves if the player is behind, or after exactly
        // four if the last of three star thresholds isn't reached yet. A goal without exactly
        // three thresholds gives no reminder at the fourth move.
        return MoveUtils.GetLocalPlayerMoveCount(simulation) switch
        {
            2 => simulation.LocalPlayerScore < simulation.OpponentScore,
            4 => _solo.GetGoalModelForGame(game)?.StarThresholds is [_, _, var best]
                && simulation.LocalPlayerScore < best,
            _ => false,
        };
    }

    /// <summary>
    /// NewestGame stays as it is, so the game in which the reminder appears isn't counted again
    /// towards the next one.
    /// </summary>
    private void ShowReminder()
    {
        (Model.Games, Model.Moves) = (0, 0);
        Save();
        Show("helper_hint_tile_boost_again", static (_, what) => TileBoostTaxonomy.TrackReminder(what));
    }

    private bool WouldHelp()
    {
        // Each of these must be there before scores are compared. A running word radar also rules
        // the hint out.
        if (
            _gameboard.GameSimulation is not { Game: GameModel game } simulation
            || _powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.WordRadar)
            || _experiments.GetOptimization(ExvoOptimizations.ContextualPowerupsTooltip) is not { } limits
            || !limits.IsOn("tile_boost_enabled")
            || limits.GetJSONVariable<TileBoostContextualTooltipConfig>("tile_boost")
                is not { ScoreDelta: { } lead } config
            || !config.EnableGametype.Contains(game.GameType)
            || _solo.GetSoloChallengeSequenceForGame(game) is not { } sequence
        )
            return false;
        // Positive when the opponent leads: 120 against 100 gives 20, which fits limits of 15 and
        // 40, both included.
        var behind = simulation.OpponentScore - simulation.LocalPlayerScore;
        // If the goal or its data is missing this is null, the comparison below is false and no
        // hint is shown.
        var strength = sequence.LatestPlayableGoal?.GetChallengeGoalConfigData()?.DisplayedDifficulty;
        return behind >= lead.MinScore
            && behind <= lead.MaxScore
            && CountRack(simulation) <= config.MaxTileRackScore
            && strength
                >= (sequence.IsFlashSoloChallenge ? config.FlashSoloMinBotDifficulty : config.MainSoloMinBotDifficulty);
    }

    private void ShowHint() => Show("helper_hint_tile_boost", TrackHint);

    private static void Show(string text, Action<PowerupType, string> track) =>
        GameEventBus.Instance.Dispatch(new HelperFtueEvent(PowerupType.Tileboost, text, track));

    /// <summary>
    /// Reads the game again, as it may have changed since the hint was dispatched. If there is no
    /// fitting game left, nothing is counted.
    /// </summary>
    private void TrackHint(PowerupType type, string what)
    {
        if (
            _gameboard.GameSimulation is not { Game: GameModel game } simulation
            || _solo.GetSoloChallengeSequenceForGame(game) is not { } sequence
        )
            return;
        Counters.Count(
            "powerup_prompt",
            what,
            "tile_boost",
            family: (simulation.OpponentScore - simulation.LocalPlayerScore).ToString(CultureInfo.InvariantCulture),
            genus: $"{sequence.Id}-{sequence.LatestPlayableGoal?.GetChallengeGoalConfigData()?.BotIndex}",
            value: CountRack(simulation),
            attribute: _powerups.GetRemainingUses(type).ToString(CultureInfo.InvariantCulture)
        );
    }

    /// <summary>
    /// Adds up the tiles' own scores, without the board's bonuses; an empty rack gives 0.
    /// </summary>
    private static int CountRack(GameSimulation simulation) =>
        simulation.GetLocalPlayerTileRack().Tiles.Sum(static tile => tile.Score);

    public sealed class SavedModel
    {
        /// <summary>Since the last reminder.</summary>
        public int Games { get; set; }

        /// <inheritdoc cref="Games"/>
        public int Moves { get; set; }

        /// <summary>
        /// The highest id counted so far, which keeps a game that is opened again from counting
        /// twice.
        /// </summary>
        public long NewestGame { get; set; }
    }
}
