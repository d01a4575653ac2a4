/*
 * Turns what players do around word wheels into counter calls with fixed taxonomy slots. Calls
 * about a given puzzle mostly run through CountPuzzle into Count, which adds its difficulty,
 * number and id; the card calls share CountCard, and the rest go to Counters.Count directly. Where
 * no puzzle is passed in, the state is asked of the WordWheelManager at the moment of the call.
 * Nothing is stored here, and a missing manager gives empty text or 0 instead of a failure.
 */
using System.Globalization;
using Lexaloo.Simulation.WordWheel;

namespace Lexaloo.Events;

/// <summary>Counts what players do with word wheels.</summary>
public static class WordWheelUITaxonomy
{
    /// <summary>
    /// Mostly the counter's name, but it fills the class slot where the counter is another one, as
    /// with "game_actions" and "mystery_box". A change reaches both uses.
    /// </summary>
    private const string Feature = "word_wheel";
    private const string Event = "casual_game";
    private const string Board = "gameboard";

    /// <summary>
    /// Looked up anew on each use, so nothing stale is held. It is null while there is no
    /// ModelRoot, which is why its users go on with "?.".
    /// </summary>
    private static WordWheelManager? WordWheel => ModelRoot.Instance?.Find<WordWheelManager>();

    /// <summary>
    /// Goes past CountPuzzle, so only the id is told, without difficulty or number.
    /// </summary>
    public static void TrackFtueView(WordWheelPuzzleData puzzle) =>
        Counters.Count(Feature, Board, "ftue", "view", attribute: $"{puzzle.Id}");

    /// <param name="cost">0 for a gift.</param>
    public static void TrackHintGranted(WordWheelPuzzleData puzzle, int cost) =>
        CountPuzzle(puzzle, "hint", "used", value: cost);

    public static void TrackHintButton(WordWheelPuzzleData puzzle) => CountPuzzle(puzzle, "hint", "click");

    public static void TrackBonusWordClick(WordWheelPuzzleData puzzle) => CountPuzzle(puzzle, "bonus", "click");

    /// <param name="isNew">Nothing was played on it yet.</param>
    /// <param name="isBonus">It is none of the event's own.</param>
    public static void TrackLoaded(WordWheelPuzzleData puzzle, bool isNew, bool isBonus)
    {
        // Each load is counted; a new puzzle adds a second count under another counter, so the two
        // must not be summed.
        CountPuzzle(puzzle, "loaded", null);
        if (isNew)
            Count("new_game_creations", isBonus ? "bonus_puzzle" : "puzzle", "succeeded", null, puzzle);
    }

    /// <param name="isBonus">The word is none of the grid.</param>
    public static void TrackMovePlayed(WordWheelPuzzleData puzzle, WheelMoveStatus status, bool isBonus)
    {
        // Invalid is looked at first and wins over isBonus. A repeat is not Invalid, so it is
        // named "bonus" or "valid" here and gets its prefix below: Repeat with isBonus gives
        // "repeat_bonus", and "repeat_invalid" can't come up.
        var move =
            status == WheelMoveStatus.Invalid ? "invalid"
            : isBonus ? "bonus"
            : "valid";
        CountPuzzle(puzzle, "move_played", status == WheelMoveStatus.Repeat ? $"repeat_{move}" : move);
    }

    public static void TrackPuzzleComplete(WordWheelPuzzleData puzzle)
    {
        // A finished puzzle is counted twice: as "completed" on the board, and as a game played
        // among all "game_actions", where the feature's name goes into the class slot.
        CountPuzzle(puzzle, "completed", null);
        Count("game_actions", "played", null, Feature, puzzle);
    }

    public static void TrackViewed() => Counters.Count(Feature, "event_page", clazz: "view");

    /// <summary>
    /// No puzzle is passed in, so the first incomplete one stands for it. If there is none,
    /// difficulty, number and id are empty.
    /// </summary>
    public static void TrackClickPlay(bool isBonus) =>
        Count(Feature, "click", isBonus ? "bonus_page" : "event_page", null, WordWheel?.FirstIncomplete);

    /// <param name="isDeclined">Else the player has got them.</param>
    public static void TrackPuzzlesForSale(
        WordWheelPuzzlePricingInfo price,
        bool isBonus,
        bool isDeclined,
        bool isEndOfPuzzle
    ) =>
        Counters.Count(
            Feature,
            isDeclined ? "cancel"
                : isBonus ? "play"
                : "play_now",
            isBonus ? "bonus_purchase_dialog" : "event_cooldown_dialog",
            $"{WordWheel?.FirstIncomplete?.Number ?? WordWheel?.NumComplete}",
            price.PuzzlePaymentType switch
            {
                WordWheelPuzzlePaymentType.Coin => "coins",
                WordWheelPuzzlePaymentType.WatchToEarn => "w2p",
                _ => null,
            },
            price.CoinCost.ToString(CultureInfo.InvariantCulture),
            attribute: isEndOfPuzzle ? "previous_puzzle" : "game_menu"
        );

    /// <summary>The next wheel among the games.</summary>
    /// <param name="action">"view" or "click".</param>
    public static void TrackGamesListCell(string action) =>
        Counters.Count(
            "flows",
            "gameslist",
            clazz: Event,
            family: action,
            genus: $"{WordWheel?.FirstPlayable?.Number ?? 0}",
            attribute: $"{WordWheel?.Model.ChallengeId}"
        );

    /// <summary>The card on the events' tab.</summary>
    public static void TrackView() => CountCard("5th_tab", "viewed");

    /// <param name="source">"feature_carousel" or "5th_tab".</param>
    public static void TrackClick(string source) => CountCard(source, "click");

    /// <summary>The box for all wheels.</summary>
    /// <param name="action">"view" or "click".</param>
    public static void TrackRewardDialogWithAction(string action, string packageId) =>
        Counters.Count("mystery_box", action, "package_grant_overlay", Feature, packageId);

    /// <summary>
    /// With no incomplete wheel the genus is empty text here, whereas TrackGamesListCell sends 0
    /// when nothing is playable.
    /// </summary>
    private static void CountCard(string source, string action) =>
        Counters.Count(
            source,
            Event,
            clazz: action,
            genus: $"{WordWheel?.FirstIncomplete?.Number}",
            attribute: $"{WordWheel?.Model.ChallengeId}"
        );

    /// <summary>
    /// A value of 0 differs from none: a hint given as a gift sends 0, while a click on the hint
    /// button sends null.
    /// </summary>
    private static void CountPuzzle(WordWheelPuzzleData puzzle, string phylum, string? clazz, long? value = null) =>
        Count(Feature, Board, phylum, clazz, puzzle, value);

    /// <summary>
    /// The puzzle may be null because TrackClickPlay may find none; interpolation then makes empty
    /// strings, not nulls. The arguments go by position, so their order must follow that of
    /// Counters.Count.
    /// </summary>
    private static void Count(
        string counter,
        string kingdom,
        string? phylum,
        string? clazz,
        WordWheelPuzzleData? puzzle,
        long? value = null
    ) =>
        Counters.Count(
            counter,
            kingdom,
            phylum,
            clazz,
            $"{puzzle?.Board?.Difficulty}",
            $"{puzzle?.Number}",
            value,
            $"{puzzle?.Id}"
        );
}
