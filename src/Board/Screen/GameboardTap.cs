namespace Lexaloo.Board;

/// <summary>What the player can tap around the board whatever he plays.</summary>
public enum GameboardTap
{
    Shuffle,
    Recall,
    Back,
    Menu,
    MenuSwap,
    MenuTileBag,
    Swap,
    TileBag,
}
