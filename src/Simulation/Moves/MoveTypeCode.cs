namespace Lexaloo.Simulation.Moves;

/// <summary>The codes of <see cref="BoardConstants"/> that this device writes.</summary>
public enum MoveTypeCode
{
    Draw = BoardConstants.MetaMoveDrawMove,
    Decline = BoardConstants.MetaMoveDeclineInvite,
    Resign = BoardConstants.MetaMoveResign,
    GameOver = BoardConstants.MetaMoveGameOver,
    Swap = BoardConstants.MetaMoveSwapTiles,
}
