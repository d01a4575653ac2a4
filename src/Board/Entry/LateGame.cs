namespace Lexaloo.Board;

/// <summary>A new game that the player was told is on its way.</summary>
/// <param name="previous">The one that is over, if this is its rematch.</param>
internal sealed class LateGame(NewGame wish, GameModel? previous)
{
    public NewGame Wish => wish;

    public GameModel? Previous => previous;

    /// <summary>None until it has come.</summary>
    public GameModel? Game { get; set; }

    /// <summary>The player does nothing else until then.</summary>
    public bool IsAwaited { get; set; } = true;
}
