/*
 * Takes a game away at the back end and checks what the player is told, depending on where he is
 * at that moment. The constructor creates a game in which the partner has made the first move. End
 * then removes it, either by a block between the two players or by deleting its seats, and fetches
 * at once so that the app learns of it. The tests differ in what comes before End: nothing, an
 * open invitation, a board on its way or shown, an open dialog, or a move that did not arrive.
 */
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

/// <summary>The back end has a game no more, while something on the screen still leads to it.</summary>
public sealed class GoneGameTest : IDisposable
{
    private const string Over = "This game is over";
    private const string Paused = "This game is paused";

    private static readonly HqxId Partner = new(1002);

    private readonly TestApp _app = new(static table => table.AddHomeScreen());
    private readonly GameModel _game;

    public GoneGameTest()
    {
        _ = _app.Get<GameUIManager>();
        HomeScreen.Open(_app);
        var games = _app.Get<GamesManager>();
        _game = _app.Wait(
            games.CreateGame(
                new()
                {
                    CreateType = nameof(GameCreateType.Discover),
                    OpponentId = Partner,
                    SwapCreator = true,
                }
            )
        )!;
        // Waits for the partner's first move, so that it is the player's turn when a test starts.
        while (_game.Moves.Count == 0)
        {
            _app.Skip(TimeSpan.FromSeconds(10));
            Fetch();
        }
    }

    private long? Shown => _app.Get<GameboardManager>().ActiveGameId.Value;

    public void Dispose() => _app.Dispose();

    [Theory]
    [InlineData(false, Over)]
    [InlineData(true, Paused)]
    public void Who_taps_on_its_row_is_told_and_stays(bool isBlocked, string title)
    {
        End(isBlocked);
        // The loss alone is not announced, since the player has made no move in this game. He
        // hears of it when he tries to enter.
        Assert.False(_app.Stage.HasText(title));
        Assert.False(_app.Wait(Enter()));
        _app.Run(1);
        Assert.True(_app.Stage.HasText(title) && _app.Stage.HasText("Your game with Lotte"));
        Assert.Null(Shown);
    }

    [Fact]
    public void Who_agrees_to_it_is_told_and_stays()
    {
        var entering = Enter();
        // The invitation has not been accepted in this test, so entering stops at the question,
        // and the game ends while it is open.
        _app.Until(() => _app.Stage.Has("Accept"));
        _app.Run(3);
        End(isBlocked: false);
        _app.Stage.Tap("Accept");
        Assert.False(_app.Wait(entering));
        _app.Run(1);
        Assert.True(_app.Stage.HasText(Over));
        Assert.Null(Shown);
    }

    /// <param name="secondsThere">Also on the way there.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    public void Who_sits_at_its_board_is_told_and_led_away(int secondsThere)
    {
        _game.HasAcceptedInvite = true;
        var entering = Enter();
        _app.Until(() => Shown == _game.Id);
        // With 0 seconds the game ends while the board is still coming, with 3 when it has been
        // there for a while.
        _app.Run(secondsThere);
        End(isBlocked: false);
        // The call to enter must complete too, even if the game vanished on the way.
        _app.Until(() => entering.IsCompleted && Shown is null);
        _app.Run(1);
        Assert.True(_app.Stage.HasText(Over) && _app.Stage.HasText("New game"));
    }

    [Fact]
    public void What_he_reads_about_his_word_goes_with_its_board()
    {
        _game.HasAcceptedInvite = true;
        _app.Wait(Enter());
        _app.Until(static () => GameboardViewModel.LastActiveGameboard?.CurrentState == GameboardUIState.Idle);
        // Play without a word laid brings up a dialog that belongs to this board.
        GameboardViewModel.LastActiveGameboard!.OnPlayClicked();
        _app.Until(() => _app.Stage.Has("StandardDialog"));
        _app.Run(1);
        End(isBlocked: false);
        _app.Until(() => _app.Stage.HasText(Over));
        _app.Run(1);
        // Closes the message about the end. No dialog may come to light beneath it, so the earlier
        // one must have gone with the board.
        _app.Stage.Tap("StandardDialog/Primary");
        _app.Run(1);
        Assert.False(_app.Stage.Has("StandardDialog"));
    }

    [Theory]
    [InlineData(false, "It ended before your last move arrived, so that move can’t count anymore.")]
    [InlineData(true, "You two can’t play on at the moment, and your last move didn’t arrive.")]
    public void Who_has_moved_in_it_is_told_though_he_has_left(bool isBlocked, string text)
    {
        using var log = new RecordedLog();
        // Moves get no usable answer, so SendMove reports false and the move remains undelivered
        // when the game ends.
        _app.Answers.Answer("post_moves", static _ => (0, ""));
        var board = _app.Wait(_app.Get<GameboardManager>().PreloadGame(_game, showErrorDialogs: true))!;
        var move = new Bot().PlayTurn(board, _game.LocalPlayer!.HqxId, new Random(1));
        Assert.False(_app.Wait(_app.Get<MovesManager>().SendMove(_game, move, sendGameOverMove: false)));
        End(isBlocked);
        // Unlike a game without a move of his, this one is announced unasked, because his move is
        // lost with it.
        _app.Run(1);
        Assert.True(_app.Stage.HasText(text) && _app.Stage.HasText("Your game with Lotte"));
    }

    private Task<bool> Enter() => _app.Get<GameUIManager>().EnterGame(_game, "test", showChat: false);

    /// <summary>
    /// Changes the back end's data directly. A block leaves the game in place but paused, while
    /// deleting its seats ends it for the player.
    /// </summary>
    private void End(bool isBlocked)
    {
        var player = _app.Get<UserManager>().CurrentUserId;
        _app.Backend.Do(call =>
        {
            if (isBlocked)
                call.Data.Run(
                    $"insert into blocks (player, other, since) values ({player.Value}, {Partner.Value}, {call.Unix})"
                );
            else
                call.Data.Run($"delete from seats where game = {_game.Id}");
        });
        Fetch();
    }

    private void Fetch() => _app.Wait(_app.Get<GamesManager>().FetchGames(GamePollSubType.Debug, forceRefresh: true));
}
