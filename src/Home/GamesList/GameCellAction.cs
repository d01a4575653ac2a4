namespace Lexaloo.Home;

/// <summary>What a game of the list offers besides being opened.</summary>
public enum GameCellAction
{
    None,
    Play,
    Nudge,
    Nudged,
    Rematch,
    Delete,
}
