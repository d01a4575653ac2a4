/*
 * Turns what players do with helpers into calls of Counters.Count, choosing the names and numbers
 * by helper type and action. TrackFtue covers explanations, TrackAutoPrompt and TrackSelector
 * offers of more, TrackToggle hiding and showing, and TrackReminder prompts during a game. The
 * static properties look up the current game, coins and free clues through ModelRoot.Instance at
 * each call, so nothing is stored here and a count reflects the moment it is made. Counts have to
 * be made before the state they describe changes.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted alike of all helpers on the board.</summary>
public static class HelperTaxonomy
{
    /// <summary>
    /// These strings are part of what is counted, so changing one splits the numbers from those
    /// gathered before.
    /// </summary>
    private const string Currency = "currency";
    private const string Boosts = "boosts";
    private const string QuickHits = "iap_quick_hits";
    private const string Prompt = "powerup_prompt";

    /// <summary>
    /// Null without a root, a board manager or a running game, so callers have to cope with each of
    /// these.
    /// </summary>
    internal static GameSimulation? Simulation => ModelRoot.Instance?.Find<GameboardManager>()?.GameSimulation;

    /// <summary>
    /// Also null when the simulation's game is of a type other than GameModel.
    /// </summary>
    internal static GameModel? Game => Simulation?.Game as GameModel;

    /// <summary>
    /// Falls back to 0, so a counted 0 can mean an empty purse or that no economy manager was
    /// found.
    /// </summary>
    internal static long Coins => ModelRoot.Instance?.Find<EconomyManager>()?.CoinBalance ?? 0;

    /// <summary>The player has clues that cost nothing, and wants to see them.</summary>
    internal static bool IsClueFree =>
        ModelRoot.Instance?.Find<TimedPowerUpManager>()?.IsTimedPowerUpEnabled(PowerupType.WordClue) == true;

    /// <summary>A player learns what it does.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackFtue(PowerupType type, string what)
    {
        // A pair that matches no case is dropped silently: WordRadar with "click", for instance,
        // counts nothing.
        switch (type, what)
        {
            // Only "view" keeps its name. Both "click" and "dismiss" become "finish", so the two
            // can't be told apart afterwards.
            case (PowerupType.WordClue, _):
                Counters.Count(Currency, "currency_ftue", "word_finder", what == "view" ? "view" : "finish");
                break;
            case (PowerupType.WordRadar, "view"):
                Counters.Count(Currency, Boosts, "heat_map_tooltip", "view", "ftue");
                break;
            case (PowerupType.SwapPlus, "view"):
                // Looked up with Find and null checks, so the view is still counted when there is
                // no manager.
                var powerups = ModelRoot.Instance?.Find<PowerupManager>();
                Counters.Count(
                    Currency,
                    Boosts,
                    "ftue_swap_plus",
                    "view",
                    "swap_plus",
                    ToStringInvariant(Coins),
                    powerups?.GetRemainingUses(type),
                    ToStringInvariant(powerups?.GetMaxPowerupUIQuantity())
                );
                break;
            // Passes on every action, unlike the cases that name the ones they accept.
            case (PowerupType.Tileboost, _):
                TileBoostTaxonomy.TrackFtue(what);
                break;
            case (PowerupType.TileFreeze, "view"):
                TileFreezeTaxonomy.TrackInitialFtueView(Game);
                break;
            // "dismiss" is left out here, and "view" and "click" are counted under their own
            // names.
            case (PowerupType.HindSight, "view" or "click"):
                Counters.Count(Currency, Boosts, "ftue_hindsight_postmove", what, "hindsight");
                break;
        }
    }

    /// <summary>The player is offered more of what a helper has shown, unasked.</summary>
    /// <param name="what">"view", "upgrade" or "dismiss".</param>
    public static void TrackAutoPrompt(PowerupType type, string what)
    {
        // SwapPlus has its own counts because the names below know only clue and radar.
        if (type == PowerupType.SwapPlus)
            SwapPlusTaxonomy.TrackSwapPlusAutoPrompt(Game, what);
        else
            Counters.Count(
                QuickHits,
                NameAnswer(type, what),
                "upgrade_auto_prompt",
                $"{Game?.GameType}",
                NameMore(type),
                value: Coins
            );
    }

    /// <summary>The same when he has asked for it.</summary>
    /// <param name="what">Also "turn_on" and "turn_off".</param>
    /// <param name="cost">Of an upgrade.</param>
    public static void TrackSelector(PowerupType type, string what, int? cost = null) =>
        Counters.Count(
            QuickHits,
            NameAnswer(type, what),
            what is "turn_on" or "turn_off" ? $"{NameSwitch(type)}_dialog" : $"{NameMore(type)}_dialog",
            $"{Game?.GameType}",
            NameMore(type),
            cost is null ? null : ToStringInvariant(cost),
            Coins
        );

    /// <summary>He hides or shows what he has paid for.</summary>
    public static void TrackToggle(PowerupType type, bool isOn) =>
        Counters.Count(
            QuickHits,
            isOn ? "turn_on" : "turn_off",
            $"{NameSwitch(type)}_icon",
            $"{Game?.GameType}",
            NameMore(type)
        );

    /// <summary>The player is reminded of a helper when it would help.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackReminder(PowerupType type, string what)
    {
        // A reminder describes a position in a game, so without one nothing is counted.
        if (ModelRoot.Instance is not { } root || Simulation is not { } simulation)
            return;
        var uses = ToStringInvariant(root.PowerupManager.GetRemainingUses(type));
        // The radar is counted with the player's deficit: 120 against his 95 gives 25, and a lead
        // gives a negative number. The tile count adds his own rack to the remaining tiles, so 30
        // and 7 give 37. Other helpers are counted with coins and vowels instead.
        if (type == PowerupType.WordRadar)
            Counters.Count(
                Prompt,
                what,
                "word_radar",
                $"{simulation.Game.GameType}",
                ToStringInvariant(simulation.OpponentScore - simulation.LocalPlayerScore),
                ToStringInvariant(MoveUtils.GetLocalPlayerMoveCount(simulation)),
                simulation.RemainingTileCount + simulation.GetLocalPlayerTileRack().Tiles.Count,
                uses
            );
        else
            Counters.Count(
                Prompt,
                what,
                PowerupTaxonomy.GetPowerUpType(type, isPlus: false),
                genus: ToStringInvariant(Coins),
                value: SwapPlusUIManager.CountVowels(simulation),
                attribute: uses
            );
    }

    /// <summary>
    /// Every type but WordClue gets the radar's name, so a further helper with an upgrade needs its
    /// own case here.
    /// </summary>
    private static string NameMore(PowerupType type) =>
        type == PowerupType.WordClue ? "word_clue_plus" : "word_radar_plus";

    /// <summary>
    /// Used for the dialog or icon, while the callers still pass the plain NameMore beside it.
    /// Turning on a free clue in the dialog gives "tpu_word_clue_plus_dialog" together with
    /// "word_clue_plus".
    /// </summary>
    private static string NameSwitch(PowerupType type) =>
        type == PowerupType.WordClue && IsClueFree ? $"tpu_{NameMore(type)}" : NameMore(type);

    /// <summary>
    /// Only "upgrade" is renamed, and only for a clue that is free at that moment; "view" or
    /// "dismiss" pass unchanged.
    /// </summary>
    private static string NameAnswer(PowerupType type, string what) =>
        what == "upgrade" && type == PowerupType.WordClue && IsClueFree ? "timed_upgrade" : what;
}
