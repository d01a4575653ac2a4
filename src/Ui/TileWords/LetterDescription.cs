namespace Lexaloo.Ui;

/// <param name="Letter">A whole character, which may take several places in a text.</param>
/// <param name="IsComplete">Else the letter still has to be found, and its tile is grey.</param>
public readonly record struct LetterDescription(string Letter, bool IsComplete);
