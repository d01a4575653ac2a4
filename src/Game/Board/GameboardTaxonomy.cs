/*
 * Turns taps on the board, its menu and its footer into calls of Counters.Count. Most methods pass
 * through Track, which puts "flows" in front and leaves the unused places null; menu items get
 * "hamburger_menu" and "clicked" from TrackMenuItem first. Methods that also report a number call
 * Counters themselves, as Track carries no value. Nothing is kept between calls: the active game
 * is looked up each time its id is needed.
 */
using System.Globalization;
using Lexaloo.App;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Record;

namespace Lexaloo.Game;

/// <summary>What is counted of the board.</summary>
public static class GameboardTaxonomy
{
    private const string Clicked = "clicked";

    /// <summary>
    /// Falls back to "0" when there is no model root, no manager or no active game, so that a tap
    /// is still counted.
    /// </summary>
    private static string GameId =>
        (ModelRoot.Instance?.Find<GameboardManager>()?.ActiveGameId.Value ?? 0).ToString(CultureInfo.InvariantCulture);

    public static void TrackHamburgerMenuClick() => Track("hamburger_menu", "opened");

    public static void TrackHamburgerMenuSwapClick() => TrackMenuItem("swap");

    public static void TrackHamburgerMenuTileBagClick() => TrackMenuItem("tile_bag");

    public static void TrackHamburgerMenuResignClick() => TrackMenuItem("resign");

    public static void TrackHamburgerMenuWordStrengthClick() => TrackMenuItem("word_strength");

    public static void TrackHamburgerMenuStoreClick() => TrackMenuItem("store");

    public static void TrackHamburgerMenuDictionaryClick() => TrackMenuItem("dictionary");

    public static void TrackHamburgerMenuPassClick() => TrackMenuItem("pass");

    public static void TrackFooterSwapClick() => Track("footer", Clicked, "swap");

    public static void TrackOpponentProfileClick() => Track("gameboard", "profile_photo", Clicked);

    /// <summary>
    /// Without a game the attribute is an empty string, not "0" as with GameId, because a null
    /// leaves nothing in the interpolated text.
    /// </summary>
    public static void TrackRecallAction(long? gameId) =>
        Track("gameboard", "recall", Clicked, attribute: string.Create(CultureInfo.InvariantCulture, $"{gameId}"));

    public static void TrackShuffleAction(IGameModel game) =>
        Track(
            "gameboard",
            "shuffle",
            Clicked,
            family: game.GameType.ToString(),
            attribute: string.Create(CultureInfo.InvariantCulture, $"{game.Id}")
        );

    public static void TrackNextGameButton(bool updatedUIEnabled) =>
        Track("gameboard", "next_button", Clicked, updatedUIEnabled ? "v0" : "v1", attribute: GameId);

    public static void TrackCreateGameButton() => Track("gameboard", "create_game_button", Clicked, attribute: GameId);

    public static void TrackBackButton() => Track("gameboard", "back_button", Clicked, attribute: GameId);

    /// <summary>
    /// The reason is named only for an invalid move in LegendaryLadder. A gap in the word gives
    /// "invalid" and "gap_in_word" there, but "invalid" and an empty string in the other game
    /// types.
    /// </summary>
    public static void TrackPlayButtonValidPlacement(
        bool isValid,
        int potentialPoints,
        GameType gameType,
        StagedMoveState stagedMoveState
    ) =>
        Counters.Count(
            "flows",
            "gameboard",
            "play",
            Clicked,
            isValid ? "valid" : "invalid",
            !isValid && gameType == GameType.LegendaryLadder ? NameOf(stagedMoveState) : "",
            value: potentialPoints,
            attribute: GameId
        );

    /// <summary>
    /// Names the reason in whatever game type, and carries no points.
    /// </summary>
    public static void TrackPlayButtonInvalidPlacement(StagedMoveState stagedMoveState) =>
        Track("gameboard", "play", Clicked, "invalid", NameOf(stagedMoveState), GameId);

    /// <summary>
    /// The game's id travels as the value, 0 without a game; the family stays null when the
    /// opponent is unknown.
    /// </summary>
    public static void TrackRematchClick(GameModel? game) =>
        Counters.Count(
            "gameboard",
            "rematch_button",
            Clicked,
            family: game?.Opponent?.BriskoAccountId.ToString(),
            value: game?.Id ?? 0
        );

    /// <summary>
    /// "clicked" comes before the item here, while the buttons of the board put it after their
    /// name.
    /// </summary>
    private static void TrackMenuItem(string item) => Track("hamburger_menu", Clicked, item);

    private static void Track(
        string kingdom,
        string phylum,
        string? clazz = null,
        string? family = null,
        string? genus = null,
        string? attribute = null
    ) => Counters.Count("flows", kingdom, phylum, clazz, family, genus, attribute: attribute);

    /// <summary>
    /// These strings are what gets counted, so a renamed one is counted apart from its past.
    /// ValidPlacement has no arm and would also come out as "unknown_error".
    /// </summary>
    private static string NameOf(StagedMoveState state) =>
        state switch
        {
            StagedMoveState.ErrorCenterNotOccupied => "no_center_tile",
            StagedMoveState.ErrorTilesNotInALine => "tile_not_in_line",
            StagedMoveState.ErrorNewTilesDontTouchOldOnes => "tile_not_touching",
            StagedMoveState.ErrorGapInWord => "gap_in_word",
            StagedMoveState.ErrorNoTilesPlayed => "no_tiles_played",
            StagedMoveState.ErrorOneTileWord => "one_tile_word",
            _ => "unknown_error",
        };
}
