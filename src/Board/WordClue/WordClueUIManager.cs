using Lexaloo.Simulation;

namespace Lexaloo.Board;

public sealed class WordClueUIManager(
    PowerupManager powerups,
    WordClueManager clues,
    IExvoManager experiments,
    EconomyManager economy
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

    /// <summary>He can also buy his first.</summary>
    protected override bool HasSomeToTry =>
        base.HasSomeToTry
        || _powerups.GetPowerupCost(PowerupType.WordClue) is >= 0 and var price && economy.CoinBalance > price;

    private static int[]? FindSchedule(ExvoResult? experiment, GameType game) =>
        GameMode.Of(game).OffersMore(experiment, "wc_plus")
            ? experiment?.GetJSONVariable<ValuesByMode<int[]>>("wc_plus_cooldown_autoprompt")?.Of(game)
            : null;
}
