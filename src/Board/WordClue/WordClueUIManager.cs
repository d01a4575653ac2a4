/*
 * Gives HelperUIManager what is particular to the word clue: a test that a clue is usable and not
 * yet used this turn, and an array of numbers for the game type, read from an experiment. Popups
 * puts the clue's own two entries before those of the base class. Their conditions are passed as
 * methods, so they follow the managers' state at the moment they are asked.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Board;

public sealed class WordClueUIManager(
    PowerupManager powerups,
    WordClueManager clues,
    IExvoManager experiments,
    EconomyManager economy,
    TimedPowerUpManager timed
)
    : HelperUIManager(
        PowerupType.WordClue,
        "VisionFtue",
        powerups,
        () => clues is { IsUsable: true, IsWordCluePowerUsedThisTurn: false },
        game => FindSchedule(experiments.GetOptimization(ExvoOptimizations.WordFinderTuning), game)
    )
{
    private readonly PowerupManager _powerups = powerups;

    public override IEnumerable<PopupConfig> Popups =>
        [
            TellFree("TimedWordClueFtueTooltip", () => clues.IsUsable),
            new("TimedWordClueAutopopSelectorTooltip", ShouldOfferMoreThanFree, () =>
            {
                // The grant is taken before the event goes out, so whoever opens the selector
                // finds it already taken.
                timed.TakeFreshGrant(PowerupType.WordClue);
                GameEventBus.Instance.Dispatch(new HelperSelectorEvent(PowerupType.WordClue));
            }),
            .. base.Popups,
        ];

    /// <summary>He can also buy his first.</summary>
    protected override bool HasSomeToTry =>
        base.HasSomeToTry
        || _powerups.GetPowerupCost(PowerupType.WordClue) is >= 0 and var price && economy.CoinBalance > price;

    /// <summary>The first free one shows, and there is a better word.</summary>
    private bool ShouldOfferMoreThanFree() =>
        clues is { IsUsable: true, IsWordClueSuperchargeAvailable: true }
        && timed.IsFreshlyGranted(PowerupType.WordClue)
        && !_powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.WordRadar)
        && !_powerups.IsTimedPowerupActiveForCurrentGame(PowerupType.SwapPlus);

    // Gives null if the game's mode doesn't offer "wc_plus" under this experiment, or if there is
    // no experiment or no entry for the mode.
    private static int[]? FindSchedule(ExvoResult? experiment, GameType game) =>
        GameMode.Of(game).OffersMore(experiment, "wc_plus")
            ? experiment?.GetJSONVariable<ValuesByMode<int[]>>("wc_plus_cooldown_autoprompt")?.Of(game)
            : null;
}
