/*
 * Names the step types found in PartialMoveData.Type and tells which of them follow the turn's
 * move. MoveUtils splits a turn's steps with IsPostMove, which compares the exact text, case
 * included; null or an unknown type counts as not post-move.
 */
namespace Lexaloo.Simulation.Moves;

/// <summary>The kinds of power-up steps as records name them.</summary>
public static class PartialMoveType
{
    public const string SwapPlus = "tile_swap_plus";
    public const string SwapPlusTimedPowerup = "tile_swap_plus_timed_powerup";
    public const string TileBoostStreaks = "tile_boost_streaks";
    public const string TileBoostPowerup = "tile_boost_powerup";
    public const string SuperAbility = "super_ability_id";
    public const string PostMoveSuperAbility = "post_move_super_ability_id";
    public const string PostMovePowerfulTile = "post_move_powerful_type_id";
    public const string PostMoveFireTile = "post_move_fire_type_id";

    /// <summary>The step comes after the turn's move.</summary>
    public static bool IsPostMove(string? type) =>
        type is PostMoveSuperAbility or PostMovePowerfulTile or PostMoveFireTile;
}
