namespace Lexaloo.Board;

/// <summary>What the player sees to its end before the board opens.</summary>
[Flags]
public enum GameboardEntryDisabler
{
    None = 0,
    StartOfGameDialog = 2,
    EndGameDialog = 4,
    GameboardAnimatingIn = 8,
}
