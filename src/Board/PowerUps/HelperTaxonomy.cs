using Lexaloo.App;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of the helpers on the board.</summary>
public static class HelperTaxonomy
{
    private const string Currency = "currency";
    private const string Boosts = "boosts";
    private const string QuickHits = "iap_quick_hits";
    private const string Timed = "timed_boost";
    private const string Prompt = "powerup_prompt";

    /// <summary>How the counters call each, more of it, and what a prize makes of it.</summary>
    private static readonly Dictionary<PowerupType, (string Name, string Plus, string Timed)> Names = new()
    {
        [PowerupType.WordClue] = ("word_finder", "word_clue_plus", "tpu_word_clue"),
        [PowerupType.WordRadar] = ("heat_map", "word_radar_plus", "tpu_word_radar"),
        [PowerupType.SwapPlus] = ("swap_plus", "swap_plus_supercharge", "tpu_swap_plus"),
        [PowerupType.HindSight] = ("hindsight", "", "tpu_hindsight"),
    };

    private static GameModel? Game => ModelRoot.Instance?.Find<GameboardManager>()?.Game;

    private static string Mode =>
        Game switch
        {
            { IsPracticeMode: true, Id: < 0 } => "practice_mode",
            { GameType: GameType.SoloSeries } => "sochal",
            { GameType: GameType.LegendaryLadder } => "legendary_ladder",
            { GameType: GameType.Classic } => "pvp_classic",
            { GameType: GameType.OneWord } => "one_word",
            _ => "",
        };

    private static string Type => Game is { IsPracticeMode: true } ? "practice_mode" : $"{Game?.GameType}";

    private static long Coins => ModelRoot.Instance?.Find<EconomyManager>()?.CoinBalance ?? 0;

    /// <summary>A player learns what it does.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackFtue(PowerupType type, string what)
    {
        var name = Names[type].Name;
        switch (type, what)
        {
            case (PowerupType.WordClue, _):
                Counters.Count(Currency, "currency_ftue", name, what == "view" ? "view" : "finish");
                break;
            case (PowerupType.WordRadar, "view"):
                Counters.Count(Currency, Boosts, "heat_map_tooltip", "view", "ftue");
                break;
            case (PowerupType.SwapPlus, "view"):
                Counters.Count(Currency, Boosts, "ftue_swap_plus", "view", name);
                break;
            case (PowerupType.HindSight, "view" or "click"):
                Counters.Count(Currency, Boosts, "ftue_hindsight_postmove", what, name);
                break;
        }
    }

    /// <summary>One was used in this turn, or shows once more what it found.</summary>
    public static void TrackActivated(PowerupType type, bool isReuse = false)
    {
        if (ModelRoot.Instance is not { } root || root.Find<GameboardManager>()?.GameSimulation is not { } simulation)
            return;
        Counters.Count(
            Currency,
            Boosts,
            Names[type].Name,
            isReuse ? "reuse" : "activated",
            Mode,
            ToStringInvariant(root.PowerupManager.GetRemainingUses(type)),
            MoveUtils.GetLocalPlayerMoveCount(simulation),
            ToStringInvariant(Game?.Id ?? 0)
        );
        if (!isReuse && root.PowerupManager.GetTimeLeftInSeconds(type) is > 0 and var seconds)
            Counters.Count(
                Timed,
                "used",
                Names[type].Timed,
                ToStringInvariant(seconds / 60),
                genus: Mode,
                attribute: ToStringInvariant(Game?.Id ?? 0)
            );
    }

    /// <param name="what">"view", "upgrade" or "dismiss".</param>
    public static void TrackAutoPrompt(PowerupType type, string what) =>
        Counters.Count(QuickHits, what, "upgrade_auto_prompt", Type, Names[type].Plus, value: Coins);

    /// <param name="what">"view", "upgrade", "dismiss", "turn_on" or "turn_off".</param>
    public static void TrackSelector(PowerupType type, string what) =>
        Counters.Count(QuickHits, what, $"{Names[type].Plus}_dialog", Type, Names[type].Plus, value: Coins);

    public static void TrackToggle(PowerupType type, bool isOn) =>
        Counters.Count(QuickHits, isOn ? "turn_on" : "turn_off", $"{Names[type].Plus}_icon", Type, Names[type].Plus);

    /// <summary>The player has swapped twice in a turn.</summary>
    /// <param name="first">The letters that he gave away at first.</param>
    public static void TrackSwappedLetters(int moveIndex, string first, string second, bool isTimed) =>
        Counters.Count(
            QuickHits,
            "info",
            isTimed ? "swap_plus_supercharge_timed" : "swap_plus_supercharge_normal",
            Type,
            first,
            second,
            moveIndex
        );

    /// <summary>A word was played in a turn in which it had helped.</summary>
    /// <param name="isItsWord">Whether it was what the helper had shown.</param>
    public static void TrackWordPlayed(PowerupType type, bool isItsWord, bool isPlus, int shownScore, int highestScore)
    {
        var name = type == PowerupType.WordClue ? "wc" : "wr";
        name = isPlus ? $"{name}_plus" : name;
        Counters.Count(
            QuickHits,
            isItsWord ? $"{name}_move" : "boost_unused",
            $"{name}_activated",
            Type,
            ToStringInvariant(shownScore),
            attribute: ToStringInvariant(highestScore)
        );
    }

    /// <summary>The player is reminded of a helper when it would help.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackReminder(PowerupType type, string what)
    {
        if (ModelRoot.Instance is not { } root || root.Find<GameboardManager>()?.GameSimulation is not { } simulation)
            return;
        var uses = ToStringInvariant(root.PowerupManager.GetRemainingUses(type));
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
                Names[type].Name,
                genus: ToStringInvariant(Coins),
                value: SwapPlusUIManager.CountVowels(simulation),
                attribute: uses
            );
    }

    /// <summary>The player learns that it costs nothing for a while.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackTimedFtue(PowerupType type, string what)
    {
        var name = Names[type].Timed;
        if (type == PowerupType.WordRadar)
            Counters.Count(Timed, what, "tpu_wr_ftue", genus: name);
        else
            Counters.Count(
                Timed,
                what,
                type == PowerupType.SwapPlus ? $"{name}_tooltip" : $"{name}_ftue_tooltip",
                ToStringInvariant((ModelRoot.Instance?.Find<PowerupManager>()?.GetTimeLeftInSeconds(type) ?? 0) / 60),
                genus: name
            );
    }

    /// <summary>The player is asked whether he really wants to hide what costs nothing.</summary>
    /// <param name="what">"view", "click" or "dismiss".</param>
    public static void TrackSwitchOff(PowerupType type, string what) =>
        Counters.Count(Timed, what, "tpu_wr_disable_dialog", genus: Names[type].Timed);

    /// <summary>The player sees that he has won a helper for a while.</summary>
    /// <param name="productId">As the prize calls it.</param>
    /// <param name="seconds">For which it costs nothing.</param>
    public static void TrackTimedAwarded(string productId, int seconds)
    {
        var type = ModelRoot.Instance?.PowerupManager.GetPowerupTypeFromProductId(productId) switch
        {
            PowerupType.TimedWordClue => PowerupType.WordClue,
            PowerupType.TimedWordRadar => PowerupType.WordRadar,
            PowerupType.TimedSwapPlus => PowerupType.SwapPlus,
            PowerupType.TimedHindSight => PowerupType.HindSight,
            _ => default(PowerupType?),
        };
        if (type is { } helper)
            Counters.Count(
                Timed,
                "view",
                "award_overlay",
                "mystery_box",
                ToStringInvariant(seconds / 60),
                Names[helper].Timed
            );
    }

    /// <param name="seconds">For which it still costs nothing.</param>
    public static void TrackTimedDialogPowerupViewed(PowerupType type, int seconds) =>
        Counters.Count(Timed, "view", "gameslist_dialog", ToStringInvariant(seconds / 60), genus: Names[type].Timed);

    public static void TrackTimedDialogPowerupDismissed() => Counters.Count(Timed, "dismiss", "gameslist_dialog");
}
