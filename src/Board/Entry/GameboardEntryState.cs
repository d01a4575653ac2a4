namespace Lexaloo.Board;

/// <summary>How far the player is on the way to a board.</summary>
public enum GameboardEntryState
{
    Idle,
    AwaitingGameCreate,
    CreateGameSimulation,
    StartOfGame,
    Gameboard,
}
