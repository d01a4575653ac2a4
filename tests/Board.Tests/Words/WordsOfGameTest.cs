using Lexaloo.Board;
using Lexaloo.Ui;

namespace Lexaloo.Tests.Board;

public sealed class WordsOfGameTest
{
    [Fact]
    public void The_list_gets_the_word_that_the_opponent_plays_while_it_hides_the_board()
    {
        using var board = new PlayedBoard();
        board.PlayBestMove();
        board.UntilIdle();
        board.Get<DialogManager>().SpawnDialogWithData<WordsPlayedDictionaryViewModel>();
        board.Settle();
        Assert.Equal((true, false), (board.Stage.Has("WordPlayed_02"), board.Stage.Has("WordPlayed_03")));
        var own = ReadFirst();

        board.Answer();
        board.Settle();
        Assert.True(board.Stage.Has("WordPlayed_03"));
        var answer = ReadFirst();
        Assert.NotEqual(own, answer);

        board.GoBack();
        board.UntilIdle();
        Assert.Equal(board.Simulation.LastTurnMoveHistory!.MainWordMade, answer);

        string ReadFirst() => board.Stage.Find("WordPlayed_02/Face/Tiles").Get<TileWord>()!.CurrentWord.Value;
    }
}
