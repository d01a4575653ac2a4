/*
 * Turns what happens around the meter into calls of Counters.Count. It keeps no state: the game,
 * its type and the price are looked up through ModelRoot at the moment of each call, so callers
 * should report while the game concerned is still the current one. Most methods go through Track,
 * which adds the game's id, while the two about laid words go through TrackDialog, which adds the
 * opponent's.
 */
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of the meter.</summary>
public static class WordStrengthMeterTaxonomy
{
    private const string WordStrength = "word_strength";
    private const string Watch = "w2e";

    /// <summary>
    /// Null before the root, the manager or a game exists. GameType is then empty and Track sends 0
    /// as the id.
    /// </summary>
    private static GameModel? Game => ModelRoot.Instance?.Find<GameboardManager>()?.Game;

    /// <summary>
    /// The practice case has to stand before the plain Classic one, which would match it as well.
    /// Types not listed give an empty text.
    /// </summary>
    private static string GameType =>
        Game switch
        {
            { GameType: Simulation.GameType.Classic, IsPracticeMode: true } => "practice_partner",
            { GameType: Simulation.GameType.Classic } => "pvp",
            { GameType: Simulation.GameType.DailyChallenge } => "dwp",
            { GameType: Simulation.GameType.SoloSeries } => "so_chal",
            { GameType: Simulation.GameType.LegendaryLadder } => "legendary_ladder",
            _ => "",
        };

    /// <summary>
    /// Reads the price now, and gives "0" when no package or no coin price is found.
    /// </summary>
    private static string Cost =>
        ToStringInvariant(ModelRoot.Instance?.Find<WordStrengthManager>()?.BackupPackage?.CoinCost ?? 0);

    /// <summary>
    /// The type is sent by its enum name, such as "Trial", so renaming a member changes what is
    /// counted.
    /// </summary>
    public static void TrackWordStrengthButtonVisibleOnEntry(WordStrengthActivationType type) =>
        Track(WordStrength, "view", GameType, $"{type}", "ftue");

    /// <summary>
    /// The seconds are sent only for an active meter; otherwise the family stays null.
    /// </summary>
    public static void TrackWordStrengthButtonTapped(bool isActive, long secondsLeft) =>
        Track(
            WordStrength,
            "click",
            GameType,
            isActive ? "active" : "not_active",
            isActive ? ToStringInvariant(secondsLeft) : null
        );

    /// <summary>
    /// Takes the cost from the dialog, so the count matches what the player was shown.
    /// </summary>
    public static void TrackWordStrengthActivationDialogOpened(
        WordStrengthActivationType type,
        int cost,
        long activationDuration
    ) =>
        Track(WordStrength, "activate_prompt", GameType, $"{type}", ToStringInvariant(cost), value: activationDuration);

    /// <summary>Whatever it costs.</summary>
    public static void TrackWordStrengthActivationButtonTapped() =>
        Track(Watch, "launch_ad", WordStrength, "click", GameType);

    /// <summary>
    /// Has no clazz to send, so the price is named explicitly as the family and doesn't slip into
    /// the place before it.
    /// </summary>
    public static void TrackWordStrengthHasBecomeActive(long secondsLeft) =>
        Track(WordStrength, "session_start", GameType, family: Cost, value: secondsLeft);

    /// <param name="moves">Of those that the player made with it.</param>
    public static void TrackWordStrengthHasBecomeInactive(long activationDuration, long moves, long bestMoves) =>
        Track(
            WordStrength,
            "session_end",
            GameType,
            ToStringInvariant(activationDuration / 3600f),
            ToStringInvariant(moves),
            value: bestMoves
        );

    /// <summary>
    /// The word's score and the best one travel as text, because the single numeric value is taken
    /// by the seconds left.
    /// </summary>
    public static void TrackWordPlayedWithWordStrength(long secondsLeft, int wordScore, int maxWordScore) =>
        Track(
            WordStrength,
            "play_word",
            GameType,
            ToStringInvariant(wordScore),
            ToStringInvariant(maxWordScore),
            value: secondsLeft
        );

    public static void TrackWordStrengthCountdownDialogOpened(long secondsLeft) =>
        Track(WordStrength, "time_prompt", GameType, family: Cost, value: secondsLeft);

    public static void TrackWordStrengthReminderTooltipPresented() => Track(WordStrength, "ws_notif", GameType);

    /// <summary>
    /// Counted under the same counter for all ways of activation: ActivateWordStrengthMeter reports
    /// each grant here, and a coin payment that doesn't succeed reports a failure.
    /// </summary>
    public static void TrackWordStrengthGrantResult(bool granted) =>
        Track(Watch, "grant_wsm", WordStrength, granted ? "grant" : "fail", GameType);

    public static void TrackWordStrengthGameboardFtueSeen() => Track(Watch, "ftue", GameType);

    /// <summary>
    /// Sends the strength as the genus, where an invalid word, which has none, sends a fixed text.
    /// </summary>
    public static void TrackWordStrengthValidDialog(int points, float strength) =>
        TrackDialog(points, "valid", ToStringInvariant(strength));

    public static void TrackWordStrengthInvalidDialog(int points) => TrackDialog(points, "invalid", "red_invalid");

    /// <summary>The player looks at the words that he has laid.</summary>
    private static void TrackDialog(int points, string family, string genus)
    {
        if (Game is { } game)
            Counters.Count(
                "flows",
                "gameboard",
                WordStrength,
                "used",
                family,
                genus,
                value: points,
                attribute: $"{game.Opponent?.HqxId}"
            );
    }

    /// <summary>
    /// The optional parts stay null when left out. The attribute is always the game's id, written
    /// independently of the device's culture.
    /// </summary>
    private static void Track(
        string counter,
        string kingdom,
        string phylum,
        string? clazz = null,
        string? family = null,
        long? value = null
    ) =>
        Counters.Count(
            counter,
            kingdom,
            phylum,
            clazz,
            family,
            value: value,
            attribute: ToStringInvariant(Game?.Id ?? 0)
        );
}
