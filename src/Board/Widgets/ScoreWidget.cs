using Lexaloo.Simulation.Board;

namespace Lexaloo.Board;

/// <summary>The points of a word, and the square at which they stand.</summary>
/// <param name="IsValid">It counts with all words that it makes.</param>
/// <param name="IsBoosted">Some tiles bring more than their letters.</param>
/// <param name="Bonus">The part of the points that abilities bring. It shows apart.</param>
/// <param name="OnMysteryTile">A tile lies on a surprise, which adds something that nobody knows yet.</param>
public readonly record struct ScoreWidget(
    bool Enabled,
    Coord Coord,
    int Score,
    bool IsStagedMove,
    bool IsValid = true,
    bool IsBoosted = false,
    int Bonus = 0,
    bool OnMysteryTile = false
);
