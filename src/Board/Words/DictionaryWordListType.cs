namespace Lexaloo.Board;

/// <summary>The parts of the list of other days' words, by the names of their templates.</summary>
public enum DictionaryWordListType
{
    CurrentWord = 0,
    PassedWord = 1,
    PassedWordHeader = 2,
}
