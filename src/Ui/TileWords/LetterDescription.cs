namespace Lexaloo.Ui;

/// <param name="IsComplete">Else the letter still has to be found, and its tile is grey.</param>
public readonly record struct LetterDescription(char Letter, bool IsComplete);
