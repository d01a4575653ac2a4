using Lexaloo.Simulation;

namespace Lexaloo.Game;

/// <summary>Why tiles can't be played where they lie, in words.</summary>
public static class StagedMoveStateExtension
{
    /// <summary>The key of a sentence.</summary>
    public static string GetLocKey(this StagedMoveState state) => $"gb_bad_placement_{NameOf(state)}";

    /// <summary>The key of a few words, in the package of the board.</summary>
    public static string GetShortLocKey(this StagedMoveState state) => $"{state.GetLocKey()}_short";

    private static string NameOf(StagedMoveState state) =>
        state switch
        {
            StagedMoveState.ErrorCenterNotOccupied => "center",
            StagedMoveState.ErrorTilesNotInALine => "linear",
            StagedMoveState.ErrorNewTilesDontTouchOldOnes => "adjacent_old",
            StagedMoveState.ErrorGapInWord => "adjacent_new",
            StagedMoveState.ErrorNoTilesPlayed => "no_tiles",
            StagedMoveState.ErrorOneTileWord => "one_tile_word",
            _ => "default",
        };
}
