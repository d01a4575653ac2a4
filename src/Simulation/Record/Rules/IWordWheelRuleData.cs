using Lexaloo.Simulation.Board;

namespace Lexaloo.Simulation.Record.Rules;

/// <summary>A word wheel puzzle: a grid of words to be found with the letters of one word.</summary>
public interface IWordWheelRuleData : IRuleData
{
    int Width { get; }
    int Height { get; }
    int RackSize { get; }

    /// <summary>The squares that the words fill.</summary>
    IReadOnlyList<Coord> Cells { get; }

    /// <summary>The number of tiles of each letter, in the order in which they fill the bag.</summary>
    IReadOnlyDictionary<char, int> LetterCounts { get; }

    /// <summary>The word whose letters the rack holds.</summary>
    string AnchorWord { get; }
}
