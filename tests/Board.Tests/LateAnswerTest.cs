/*
 * Checks that a question about the turn goes away, or loses its effect, when the game has moved
 * on. A test opens the choice of a blank's letter or the question about passing or resigning, then
 * lets the opponent or another device act, and looks whether the buttons are gone. The rack starts
 * with a blank, written as a question mark, and moves played beforehand are chosen with that in
 * mind.
 */
using Lexaloo.Board;
using Lightbox;

namespace Lexaloo.Tests.Board;

/// <summary>The player is asked something about his turn, and it is over before he answers, or he has answered already.</summary>
public sealed class LateAnswerTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIEND?" + "RAINOUT");

    public void Dispose() => _board.Dispose();

    [Fact]
    public void The_letter_of_a_blank_isnt_asked_for_once_the_opponent_has_played()
    {
        // Takes the first move without a blank, so that the blank is still on the rack for the
        // next step.
        _board.PlayMove(static moves => moves.First(static move => move.TileMoves.All(tile => !tile.Tile.IsBlankTile)));
        _board.UntilIdle();
        _board.Lay("blank", 7, 6);
        _board.Settle();
        Assert.True(_board.Stage.Has("Letter E"));
        _board.Answer();
        _board.UntilIdle();
        _board.Settle();
        Assert.False(_board.Stage.Has("Letter E"));
        // The letter was never chosen, so the tile returns as a blank and not as a letter.
        Assert.Contains('?', _board.Rack);
    }

    [Fact]
    public void The_letter_of_a_blank_isnt_asked_for_again_when_its_drag_is_called_off()
    {
        _board.PlayMove(static moves => moves.First(static move => move.TileMoves.All(tile => !tile.Tile.IsBlankTile)));
        _board.UntilIdle();
        _board.Lay("blank", 2, 3);
        _board.Settle();
        // With its letter chosen the blank is found as Tile Z. Calling off the drag puts it back
        // on its square, where it must keep that letter and not ask again.
        _board.Tap("Letter Z");
        _board.Settle();
        _board.Stage.Put("Tile Z", finger: 0);
        _board.Stage.Move(new(60, 0), finger: 0);
        Assert.True(Touches.CancelDrags());
        _board.Settle();
        Assert.Equal((false, true), (_board.Stage.Has("Letter E"), _board.Stage.Has("Tile Z")));
    }

    [Fact]
    public void Nobody_gives_up_a_game_that_the_opponent_has_given_up()
    {
        _board.Tap("More", "Resign");
        _board.ResignOpponent();
        _board.Stage.RunUntil(() => _board.IsOver);
        _board.Settle();
        Assert.False(_board.Stage.Has("Primary"));
        // The open question must not turn the opponent's resignation into one of the player.
        Assert.Equal(_board.Simulation.OpponentIndex, _board.Simulation.GetPlayerWhoResigned());
    }

    [Fact]
    public void Who_gives_up_just_after_the_opponent_sees_that_he_has_won()
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        _board.UntilIdle();
        _board.Tap("More", "Resign", "Primary");
        _board.Stage.RunUntil(() => _board.IsOver);
        _board.Settle();
        Assert.Equal("Maya won\n<size=70%>You resigned</size>", _board.Stage.Text("Title"));
        // The player's own resignation is replaced by that of the opponent while the result is
        // already open. The title has to follow and name the other winner.
        _board.Game.Moves.RemoveAt(_board.Game.Moves.Count - 1);
        _board.ResignOpponent();
        _board.Settle();
        Assert.Equal("You won!\n<size=70%>They resigned</size>", _board.Stage.Text("Title"));
    }

    [Fact]
    public void Nobody_passes_for_the_opponent_after_a_move_on_another_device()
    {
        _board.Tap("More", "Pass");
        // The turn has passed to the opponent, so confirming now would pass in his place; the
        // button must be gone.
        _board.PlayElsewhere();
        _board.Settle();
        Assert.False(_board.Stage.Has("Primary"));
    }

    [Fact]
    public void The_last_word_of_the_opponent_is_shown_before_the_result()
    {
        _board.EndAfter(moves: 2);
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Answer();
        // The answer ends the game, but 0.1 seconds later the word is still on its way and the
        // result has to wait.
        _board.Stage.Run(0.1f);
        Assert.Equal((GameboardUIState.AnimatingOpponentMove, false), (_board.Screen.CurrentState, _board.IsOver));
        _board.Stage.RunUntil(() => _board.IsOver);
        Assert.True(_board.Simulation.IsGameOver);
    }
}
