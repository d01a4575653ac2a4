namespace Lexaloo.Wire;

/// <summary>What both sides of the daily puzzle must agree on.</summary>
public static class PuzzleRules
{
    /// <summary>A letter counts as misplaced only as often as the word has it beyond those that are right.</summary>
    public static GuildsDailyPuzzleMoveLetterState[] Judge(string guess, string word)
    {
        var rest = word.ToCharArray();
        var states = new GuildsDailyPuzzleMoveLetterState[guess.Length];
        for (var i = 0; i < guess.Length; i++)
        {
            states[i] = GuildsDailyPuzzleMoveLetterState.NotFound;
            if (i >= word.Length || guess[i] != word[i])
                continue;
            states[i] = GuildsDailyPuzzleMoveLetterState.Correct;
            rest[i] = ' ';
        }
        for (var i = 0; i < guess.Length; i++)
        {
            if (
                states[i] == GuildsDailyPuzzleMoveLetterState.Correct
                || Array.IndexOf(rest, guess[i]) is not (>= 0 and var at)
            )
                continue;
            states[i] = GuildsDailyPuzzleMoveLetterState.IncorrectPosition;
            rest[at] = ' ';
        }
        return states;
    }
}
