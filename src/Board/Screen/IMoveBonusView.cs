using System.Collections;

namespace Lexaloo.Board;

/// <summary>Beside the view model of a board on which abilities change the points of moves: shows where those come from.</summary>
public interface IMoveBonusView
{
    /// <summary>The player's points wait at what the words alone brought.</summary>
    IEnumerator ShowBonus(bool isOpponents);
}
