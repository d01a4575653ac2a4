/*
 * Checks that the opponent's move, his word or his resignation, is held back until the player can
 * see it, and that nothing gets lost meanwhile. A test plays the best move, occupies the player
 * with an animation, a menu or the dictionary, lets the opponent act and then watches the screen's
 * state, the score and whether the result is shown. The short runs before an answer matter, as
 * they put it in the middle of an animation.
 */
using Lexaloo.Board;

namespace Lexaloo.Tests.Board;

/// <summary>The opponent answers while the player looks at something else.</summary>
public sealed class FastOpponentTest : IDisposable
{
    private readonly PlayedBoard _board = new("FRIENDS" + "RAINOUT");

    public void Dispose() => _board.Dispose();

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void His_word_comes_once_that_of_the_player_was_shown_also_when_it_is_the_last(bool isLast)
    {
        if (isLast)
            _board.EndAfter(moves: 2);
        _board.PlayBestMove();
        _board.Stage.Run(0.1f);
        _board.Answer();
        _board.Settle(seconds: 0.5);
        // The answer has been given, but neither the state nor the score may betray it while the
        // player's own word is still being shown.
        Assert.Equal(
            (GameboardUIState.AnimatingMove, 0),
            (_board.Screen.CurrentState, _board.Simulation.OpponentScore)
        );
        _board.Stage.RunUntil(() => _board.Screen.CurrentState == GameboardUIState.AnimatingOpponentMove);
        // Even when his word ends the game, the result has to wait until it has been shown.
        Assert.False(_board.IsOver);
        _board.UntilIdle();
        Assert.Equal(isLast, _board.IsOver);
    }

    [Fact]
    public void His_word_waits_until_the_player_sees_the_board()
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Tap("More", "Dictionary");
        _board.Answer();
        _board.Settle(seconds: 5);
        Assert.Equal(GameboardUIState.Idle, _board.Screen.CurrentState);
        _board.GoBack();
        // No time runs between going back and this check, so the waiting word must start at once.
        Assert.Equal(GameboardUIState.AnimatingOpponentMove, _board.Screen.CurrentState);
    }

    [Fact]
    public void Whoever_reads_while_the_opponent_gives_up_sees_the_result_when_he_comes_back()
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Tap("More", "Dictionary");
        _board.ResignOpponent();
        _board.Settle(seconds: 5);
        Assert.False(_board.IsOver);
        _board.GoBack();
        _board.Stage.RunUntil(() => _board.IsOver);
    }

    [Fact]
    public void Whoever_thinks_about_giving_up_may_go_on_thinking()
    {
        _board.PlayBestMove();
        _board.UntilIdle();
        _board.Tap("More", "Resign");
        _board.Answer();
        _board.UntilIdle();
        // The question about resigning has outlived the opponent's word, so its button still works
        // and the resignation counts for the local player.
        _board.Tap("Primary");
        _board.Stage.RunUntil(() => _board.IsOver);
        Assert.Equal(_board.Simulation.LocalPlayerIndex, _board.Simulation.GetPlayerWhoResigned());
    }

    [Fact]
    public void Whoever_wanted_to_leave_during_his_last_word_sees_the_result()
    {
        _board.EndAfter(moves: 1);
        _board.PlayBestMove();
        // After 0.2 seconds the last word is still on its way, so going back falls into its
        // animation.
        _board.Stage.Run(0.2f);
        _board.GoBack();
        _board.Stage.RunUntil(() => _board.IsOver);
        _board.Settle(seconds: 1);
        // Looked at again a second later, since the wish to leave could otherwise still close the
        // result.
        Assert.True(_board.IsOver);
    }
}
