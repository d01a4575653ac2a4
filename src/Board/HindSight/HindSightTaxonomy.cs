/*
 * Counts three moments of the helper: a tap while it isn't free, a paid use, and a word that comes
 * while none is showing. The button reports the first and HindSightManager the other two. Game and
 * simulation are read from HelperTaxonomy at the time of the call, so a caller passes neither.
 */
using Lexaloo.Simulation.Moves;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of better words that were missed.</summary>
public static class HindSightTaxonomy
{
    private const string Currency = "currency";
    private const string Boosts = "boosts";
    private const string HindSight = "hindsight";

    /// <summary>The player taps the helper while it costs something.</summary>
    public static void TrackHindsightUse()
    {
        // The pattern fails only while there is no ModelRoot, and then nothing is counted.
        if (ModelRoot.Instance is { PowerupManager: var powerups })
            Counters.Count(
                "iap_quick_hits",
                "use",
                "power_ups",
                family: HindSight,
                genus: ToStringInvariant(HelperTaxonomy.Coins),
                value: powerups.GetRemainingUses(PowerupType.HindSight),
                attribute: ToStringInvariant(powerups.GetMaxPowerupUIQuantity())
            );
    }

    /// <summary>
    /// For paid words only; HindSightManager reports free ones through TimedPowerupTaxonomy
    /// instead.
    /// </summary>
    public static void TrackHindsightSpend() =>
        Counters.Count(Currency, Boosts, HindSight, "spend", genus: ToStringInvariant(HelperTaxonomy.Game?.Id));

    /// <param name="inventoryCount">Or the seconds for which it costs nothing.</param>
    public static void TrackHindsightActivated(int inventoryCount) =>
        Counters.Count(
            Currency,
            Boosts,
            HindSight,
            "activated",
            SwapPlusTaxonomy.GetGameMode(HelperTaxonomy.Game),
            ToStringInvariant(inventoryCount),
            MoveUtils.GetLocalPlayerMoveCount(HelperTaxonomy.Simulation),
            ToStringInvariant(HelperTaxonomy.Game?.Id)
        );
}
