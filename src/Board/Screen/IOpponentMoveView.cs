using System.Collections;

namespace Lexaloo.Board;

/// <summary>On a board on which words bring more than their points: shows what the opponent's word brought.</summary>
public interface IOpponentMoveView
{
    /// <summary>His word lies there, and its points aren't counted yet.</summary>
    IEnumerator ShowOpponentsMove();
}
