/*
 * Reports the player's dealings with ice to Counters, under one counter name. Views, activations,
 * confirmations and the finished tour go through Count, which adds the ladder and the challenge's
 * numbers. The first grant and the stats of a confirmed freeze call Counters directly, because
 * they fill the places differently. A missing game is allowed and counts for the main ladder.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Board;

/// <summary>What is counted of ice.</summary>
public static class TileFreezeTaxonomy
{
    private const string Counter = "tile_freeze";

    /// <summary>
    /// Short codes for the bonus list in TrackConfirm. A type without an entry appears there with
    /// nothing before its colon.
    /// </summary>
    private static readonly Dictionary<BoardBonusTileType, string> Codes = new()
    {
        [BoardBonusTileType.BoardBonusDL] = "DL",
        [BoardBonusTileType.BoardBonusTL] = "TL",
        [BoardBonusTileType.BoardBonus4L] = "4L",
        [BoardBonusTileType.BoardBonus5L] = "5L",
        [BoardBonusTileType.BoardBonusDW] = "DW",
        [BoardBonusTileType.BoardBonusTW] = "TW",
        [BoardBonusTileType.BoardBonus4W] = "4W",
        [BoardBonusTileType.BoardBonus5W] = "5W",
        [BoardBonusTileType.BoardBonusPowerfulTile] = "PT",
        [BoardBonusTileType.BoardBonusFireTile] = "FT",
        [BoardBonusTileType.BoardBonusPointsPlus] = "PP",
        [BoardBonusTileType.BoardBonusMysteryTile] = "MT",
    };

    /// <summary>The player has his first ones.</summary>
    public static void TrackFtueGrant(int granted) => Counters.Count(Counter, "grant", "ftue", value: granted);

    /// <summary>He reads what ice does.</summary>
    public static void TrackInitialFtueView(GameModel? game) => Count("view", "initial_ftue", game);

    /// <summary>He is shown how to choose the squares.</summary>
    public static void TrackGuidedFtueView(GameModel? game) => Count("view", "guided_ftue", game);

    public static void TrackGuidedFtueComplete(GameSimulation simulation, IEnumerable<Coord> squares) =>
        Count("complete", "guided_ftue", simulation.Game as GameModel, attribute: List(simulation, squares));

    /// <summary>He is asked for squares.</summary>
    /// <param name="price">In coins; none when he has one already.</param>
    public static void TrackActivate(GameModel? game, int turns, int? price) =>
        Count("activate", UseOf(price is not null), game, turns, price is null ? null : ToStringInvariant(price));

    /// <summary>
    /// Sends two counts: the confirmation with the kind of use, and a stats row on what lies under
    /// the ice.
    /// </summary>
    public static void TrackConfirm(GameSimulation simulation, bool isBought, int turns, IReadOnlyList<Coord> squares)
    {
        var game = simulation.Game as GameModel;
        Count("confirm", UseOf(isBought), game, turns, List(simulation, squares));
        // A bonus under a tile is left out, so only free squares are asked for theirs.
        var free = squares.Where(square => !simulation.IsOccupied(square)).ToList();
        // Of five squares with two occupied, two free ones on DL and one plain give "DL:2"; the
        // row then also carries 2, the number of occupied squares.
        var bonuses = free.Select(simulation.GetBonusTileTypeAtCoord)
            .Where(static type => type != BoardBonusTileType.BoardBonusNone)
            .CountBy(static type => type)
            .Select(static count => $"{Codes.GetValueOrDefault(count.Key)}:{count.Value}");
        Counters.Count(
            Counter,
            "stats",
            LadderOf(game),
            ToStringInvariant(game?.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex),
            ToStringInvariant(turns),
            string.Join(',', bonuses),
            squares.Count - free.Count,
            List(simulation, squares)
        );
    }

    /// <summary>
    /// The arguments are told apart by position, so value and attribute are passed even when null,
    /// and a new one in between would shift those after it.
    /// </summary>
    private static void Count(
        string what,
        string where,
        GameModel? game,
        int? value = null,
        string? attribute = null
    ) =>
        Counters.Count(
            Counter,
            what,
            where,
            LadderOf(game),
            ToStringInvariant(game?.GameData.SoloChallengeExtraData?.ChallengeSequenceId),
            ToStringInvariant(game?.GameData.SoloChallengeExtraData?.GoalAbsoluteIndex),
            value,
            attribute
        );

    /// <summary>
    /// The comparison with true also covers a missing model root or manager, which gives
    /// "main_ladder".
    /// </summary>
    private static string LadderOf(GameModel? game) =>
        ModelRoot.Instance?.Find<ChallengesManager>()?.IsFlashSoloChallenge(game) == true
            ? "flash_solo"
            : "main_ladder";

    private static string UseOf(bool isBought) => isBought ? "instant_buy_use" : "inventory_use";

    /// <summary>
    /// Squares are numbered row by row: on a board 11 wide, x 3, y 4 becomes 47.
    /// </summary>
    private static string List(GameSimulation simulation, IEnumerable<Coord> squares) =>
        string.Join(',', squares.Select(square => square.Y * simulation.Width + square.X));
}
