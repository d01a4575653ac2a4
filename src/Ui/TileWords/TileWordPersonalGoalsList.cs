namespace Lexaloo.Ui;

/// <summary>A word of which some letters are still to be found.</summary>
public sealed class TileWordPersonalGoalsList : TileWord
{
    public void SetWord(IReadOnlyList<LetterDescription> letters)
    {
        if (!Enabled || letters.Count == 0)
            return;
        Fit(letters.Count);
        SetLetters(letters);
        CurrentWord.Value = string.Concat(letters.Select(static letter => letter.Letter));
    }
}
