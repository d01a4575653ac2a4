namespace Lexaloo.Board;

/// <summary>Lets the player choose how his tiles look.</summary>
public interface ITileStylesMenu
{
    /// <summary>For one game, whose board stays in sight.</summary>
    void ShowTileStyles(long gameId);
}
