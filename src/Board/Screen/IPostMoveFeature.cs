using System.Collections;

namespace Lexaloo.Board;

/// <summary>Shows something on the board after a move of the player, before he can act again.</summary>
public interface IPostMoveFeature
{
    /// <summary>The lowest comes first, and those below 0 before the points are counted.</summary>
    int PostMovePlace { get; }

    /// <returns>None when this move earns nothing. Steps that fail are logged, and the others go on.</returns>
    IEnumerator? ShowAfterMove(GameboardViewModel board);
}
