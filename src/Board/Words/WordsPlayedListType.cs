namespace Lexaloo.Board;

/// <summary>The parts of the list of a game's words, by the names of their templates.</summary>
public enum WordsPlayedListType
{
    CurrentWord = 0,
    PlayedWord = 1,
    PlayedWordHeader = 2,
    EmptyCell = 3,
}
