namespace Lexaloo.Simulation.Moves;

/// <summary>What stands in a move record's from-x when the move places no tiles.</summary>
public static class BoardConstants
{
    public const int MetaMoveDrawMoveDecline = 94;
    public const int MetaMoveDrawMoveOffer = 95;
    public const int MetaMoveDrawMove = 96;
    public const int MetaMoveDeclineInvite = 97;
    public const int MetaMoveResign = 99;
    public const int MetaMoveGameOver = 100;
    public const int MetaMoveSwapTiles = 101;
    public const int MetaMoveSwapPlusTiles = 102;
}
