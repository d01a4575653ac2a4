/*
 * Counts taps on the board, its menu and its footer, for games on the ladder. Most go through
 * TrackTap, which files them under Flows, marks them with Feature and adds the id of the
 * simulation's game. The opened menu and the tile bag have other fields and go to Counters
 * directly.
 */
using Lexaloo.Simulation;

namespace Lexaloo.Solo;

// Taps around the board, which the board counts for all games too.
public static partial class LegendaryLadderTaxonomy
{
    private const string Board = "gameboard";
    private const string Menu = "hamburger_menu";
    private const string Clicked = "clicked";

    public static void TrackPlayerShufflesTiles(GameSimulation simulation) =>
        TrackTap(simulation, Board, "shuffle", Clicked);

    /// <summary>
    /// The challenge's id is the value, and null without a ladder.
    /// </summary>
    public static void TrackPlayerRecallsTiles(GameSimulation simulation) =>
        TrackTap(simulation, Board, "recall", Clicked, value: Ladder?.ChallengeId);

    public static void TrackPlayerBacksOutOfGameboard(GameSimulation simulation) =>
        TrackTap(simulation, Board, "back_button", Clicked, $"{Opponent}", Ladder?.ChallengeId);

    /// <summary>
    /// Sent without Feature, which TrackTap would add.
    /// </summary>
    public static void TrackHamburgerMenuClick(GameSimulation simulation) =>
        Counters.Count(Flows, Menu, "opened", attribute: $"{simulation.Game.Id}");

    /// <summary>
    /// In the menu and the footer "clicked" comes before the name of the button, while on the board
    /// it comes after. Keep each order, as the counts are told apart by it.
    /// </summary>
    public static void TrackPlayerSwapsUsingHamburgerMenu(GameSimulation simulation) =>
        TrackTap(simulation, Menu, Clicked, "swap");

    public static void TrackPlayerViewsTileBagUsingHamburgerMenu(GameSimulation simulation) =>
        TrackTap(simulation, Menu, Clicked, "tile_bag");

    public static void TrackFooterSwapClick(GameSimulation simulation) =>
        TrackTap(simulation, "footer", Clicked, "swap", $"{Opponent}");

    /// <summary>
    /// Sends the tiles left and the moves made, the latter empty if the game isn't a GameModel. The
    /// attribute comes from the ladder's active game, not from the simulation.
    /// </summary>
    public static void TrackPlayerClicksTileBag(GameSimulation simulation) =>
        Counters.Count(
            Feature,
            "tilebag",
            $"{simulation.RemainingTileCount}",
            "click",
            $"{(simulation.Game as GameModel)?.Moves.Count}",
            value: Opponent,
            attribute: ActiveGame
        );

    /// <summary>
    /// The id is read from the simulation's game without a cast, so it doesn't depend on the game
    /// being a GameModel.
    /// </summary>
    private static void TrackTap(
        GameSimulation simulation,
        string place,
        string what,
        string action,
        string? opponent = null,
        long? value = null
    ) => Counters.Count(Flows, place, what, action, Feature, opponent, value, $"{simulation.Game.Id}");
}
