using Lexaloo.Simulation.Words;

namespace Lexaloo.Board;

/// <summary>A letter, and how many of it there are.</summary>
public sealed record TileLetterModel(string Letter, int Amount)
{
    public TileLetterModel(LocLetter letter, int amount)
        : this(letter.Text, amount) { }
}
