/*
 * Uses a clue on a Portuguese board, reads the word back from the clue's tiles and looks it up in
 * the smaller list of words meant for opponents.
 */
using Lexaloo.Board;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Board;

public sealed class KnownClueTest
{
    [Fact]
    public void A_clue_shows_a_word_that_most_people_know()
    {
        using var board = new PlayedBoard("TOXISAN" + "RAINOUT", LocaleCode.PT);
        board.GetHelpers();

        board.Use("WordClue", TileColorStatus.WordClue);

        var word = new LocWord(board.Simulation.LocLanguage);
        // A word lies in one row or column, so sorting by X and then Y gives its reading order
        // either way.
        word.InitFromText(
            string.Concat(
                from piece in board.Get<WordClueManager>().WordClue!.PieceMoves
                orderby piece.Coord.X, piece.Coord.Y
                select board.Simulation.LocLanguage.GetLetterByIndex(piece.Tile.LetterIndex)!.Text
            )
        );
        var known = LocDictionaryCache.GetSubsetInstance(LocaleCode.PT, LocDictionary.OpponentWords)!;
        Assert.True(known.HasIndexedWord(word));
    }
}
