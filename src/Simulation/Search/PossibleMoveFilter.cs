using Lexaloo.Simulation.Words;

namespace Lexaloo.Simulation.Search;

/// <summary>Asked before a found move is reported; any answer but <see cref="Result.Valid"/> drops the move.</summary>
public abstract class PossibleMoveFilter
{
    public enum Result
    {
        Valid = 0,
        ErrorBadLocation = 1,
        ErrorTooShort = 2,
        ErrorTooLong = 3,
        ErrorBadWord = 4,
    }

    public abstract Result IsPossibleMove(GameSimulation simulation, PossibleMove move, LocLanguage locLanguage);
}
