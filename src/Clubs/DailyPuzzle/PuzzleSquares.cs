namespace Lexaloo.Clubs;

/// <summary>A row without its letters, as "20010".</summary>
public static class PuzzleSquares
{
    public static string Of(string guess, string word) =>
        string.Concat(
            PuzzleRules
                .Judge(guess, word)
                .Select(static state => (int)state - (int)GuildsDailyPuzzleMoveLetterState.NotFound)
        );
}
