namespace Lexaloo.Simulation;

/// <summary>Which of the words that a move forms are asked for.</summary>
public enum WordListType
{
    WordListAll = 0,
    WordListValidWords = 1,
    WordListInvalidWords = 2,
}
