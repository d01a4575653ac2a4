namespace Lexaloo.Game;

public sealed class MoveCreationManagerModel
{
    /// <summary>For a move that the back end never gives an id.</summary>
    public int NextClientMoveId { get; set; } = -1;
}
