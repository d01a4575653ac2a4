namespace Lexaloo.Simulation;

/// <summary>Whether staged tiles lie where a move may; their words are checked apart.</summary>
public enum StagedMoveState
{
    ValidPlacement = 0,
    ErrorCenterNotOccupied = 1,
    ErrorTilesNotInALine = 2,
    ErrorNewTilesDontTouchOldOnes = 3,
    ErrorGapInWord = 4,
    ErrorNoTilesPlayed = 5,
    ErrorOneTileWord = 6,
    ErrorTilesOnOccupiedSpace = 7,
}
