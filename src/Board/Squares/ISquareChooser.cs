using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>Has the player choose a square with a tap. One does so at a time.</summary>
public interface ISquareChooser
{
    void BeginChoice();

    void TakeSquare(Coord square);

    /// <summary>The player does something else, or another one asks.</summary>
    void EndChoice();
}
