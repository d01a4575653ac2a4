/*
 * Sends counts only for games that carry a VadevIdeve configuration; ConfigurationOf is the gate
 * that each tracking method passes first. Counts about tiles go through Count, which adds the
 * turn, the move limit and the event. Passed turns and swaps go straight to Counters, with the
 * kind of opponent and the moves that remain at the time of the call.
 */
using Lexaloo.App;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>Counts how players spend their turns in super score, and what becomes of the tiles that surprises have charged.</summary>
internal static class VadevIdeveMoveTaxonomy
{
    /// <summary>Before the tiles lie on the board, where they lose their charge.</summary>
    public static void TrackChargedTiles(GameSimulation simulation, IEnumerable<GameboardTile> played)
    {
        if (ConfigurationOf(simulation) is not { } rules)
            return;
        foreach (var tile in played)
        {
            // Not exclusive with the next check: a tile with both charges is counted twice, once
            // for each.
            if (tile.IsPowerfulTileBoosted)
                Count(simulation, "played", "powerful_tile", $"{rules.PowerfulTile?.BoostedPoints}");
            // Above CooledStep the tile is still hot; exactly at it, TrackFireTilesExtinguished
            // counts it. With 3 tiles, 5 points and 2 turns in the rules, the text is "3-5-2".
            if (tile.FireTileBoostStep > GameboardTile.CooledStep && rules.FireTile is { } hot)
                Count(
                    simulation,
                    "played",
                    "fire_tile",
                    $"{hot.TilesBoostedCount}-{hot.BoostedPoints}-{hot.MaxTurnsBoosted}"
                );
        }
    }

    /// <summary>After a move, of the tiles that are left.</summary>
    public static void TrackFireTilesExtinguished(GameSimulation simulation)
    {
        if (ConfigurationOf(simulation) is not { } rules)
            return;
        // Goes by the present step alone and remembers nothing, so a second call with the same
        // rack counts the same tiles again.
        foreach (var tile in simulation.GetLocalPlayerTileRack().Tiles)
            if (tile.FireTileBoostStep == GameboardTile.CooledStep)
                Count(simulation, "off", "fire_tile", $"{rules.FireTile?.MaxTurnsBoosted}");
    }

    public static void TrackTurnPassed(GameSimulation simulation)
    {
        if (ConfigurationOf(simulation) is not null)
            Counters.Count(
                "game_actions",
                "passed",
                clazz: "vadev_ideve",
                family: OpponentOf(simulation),
                genus: $"{simulation.GetRemainingMoveCount()}",
                attribute: $"{simulation.Game.Id}"
            );
    }

    public static void TrackSwapPlusUsed(GameSimulation simulation, int tiles)
    {
        if (ConfigurationOf(simulation) is not null)
            Counters.Count(
                "game_actions",
                "swapped",
                $"{tiles}",
                "vadev_ideve",
                OpponentOf(simulation),
                value: simulation.GetRemainingMoveCount(),
                attribute: $"{simulation.Game.Id}"
            );
    }

    /// <summary>
    /// Null as soon as one link is missing: another kind of game, no data or no configuration.
    /// </summary>
    private static VadevIdeveConfiguration? ConfigurationOf(GameSimulation simulation) =>
        (simulation.Game as GameModel)?.GameData.VadevIdeveData?.Configuration;

    private static string OpponentOf(GameSimulation simulation) =>
        simulation.Game is GameModel { IsAgainstBot: true } ? "bot" : "player";

    private static void Count(GameSimulation simulation, string kingdom, string tile, string rules)
    {
        // The cast holds because callers have got a configuration first, which only a GameModel
        // can give. A new caller must check that too.
        var data = ((GameModel)simulation.Game).GameData;
        // The first extra rule that has a move limit decides; without one the limit stays null.
        var limit = data.ExtraRules?.Find(static rule => rule.MoveCountGameOverRule is not null)?.MoveCountGameOverRule;
        // With a last turn index of 4 and a limit of 20 the genus is "5-20"; without a limit it is
        // "5-".
        Counters.Count(
            "vadev_ideve",
            kingdom,
            tile,
            rules,
            genus: $"{simulation.LastTurnIndex + 1}-{limit?.MoveCount}",
            attribute: $"{simulation.Game.Id}-{data.VadevIdeveData?.VadevIdeveEventId}"
        );
    }
}
