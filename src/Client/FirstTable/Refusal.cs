/*
 * Checks staged tiles in two steps and words the first obstacle for the player: where the tiles
 * lie, then whether the words they form are known. Null means that the play may go ahead.
 */
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Client.FirstTable;

/// <summary>Says in plain words why staged tiles can't be played.</summary>
internal static class Refusal
{
    /// <returns>Null when they can.</returns>
    public static string? Of(GameSimulation game, List<TileMove> staged)
    {
        var state = game.CheckValidPlacement(staged);
        if (state != StagedMoveState.ValidPlacement)
            return TextOf(state);
        // GetInvalidWords fills this list. It is asked only once the placement is valid, so a
        // misplaced tile is reported before an unknown word.
        var unknown = new List<string>();
        game.GetInvalidWords(staged, unknown);
        // Two unknown words are both named; four give the first "and 3 more".
        return unknown switch
        {
            [] => null,
            [var word] => $"“{word}” isn't in the word list",
            [var word, var other] => $"Not in the word list: {word}, {other}",
            [var word, .. var others] => $"Not in the word list: {word} and {others.Count} more",
        };
    }

    /// <summary>
    /// Of calls this only for states other than ValidPlacement, which would otherwise get the text
    /// of the last arm.
    /// </summary>
    private static string TextOf(StagedMoveState state) =>
        state switch
        {
            StagedMoveState.ErrorCenterNotOccupied => "The first word has to cover the star",
            StagedMoveState.ErrorTilesNotInALine => "Tiles have to lie in one row or one column",
            StagedMoveState.ErrorNewTilesDontTouchOldOnes => "A new word has to touch one on the board",
            StagedMoveState.ErrorGapInWord => "There is a gap in the word",
            StagedMoveState.ErrorNoTilesPlayed => "Put tiles on the board first",
            StagedMoveState.ErrorOneTileWord => "A word has at least two letters",
            _ => "There is a tile already",
        };
}
