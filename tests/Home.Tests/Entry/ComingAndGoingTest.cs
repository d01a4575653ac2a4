/*
 * Plays through entering and leaving boards at awkward moments: during an animation, before a move
 * has been sent, or while another screen is on its way. Begin creates a game and brings it to a
 * point where the opponent has answered with a word that the player has not seen. Enter and Leave
 * then go through the real board, and _states records its changes of state, from which
 * OpponentMovesShown counts the opponent's moves shown so far. Time passes only as the tests run
 * or skip it, so each can stop at the very state it needs.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Game;
using Lexaloo.Home;
using Lexaloo.People;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Ui;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Home;

/// <summary>Players leave a board whenever they like.</summary>
public sealed class ComingAndGoingTest : IDisposable
{
    private readonly TestApp _app = new(static table => table.AddHomeScreen());

    /// <summary>
    /// Created last in the constructor, so the count starts after the home screen has opened.
    /// </summary>
    private readonly Heard<GameboardUIStateChangedEvent> _states;

    public ComingAndGoingTest()
    {
        _app.Get<GameUIManager>();
        HomeScreen.Open(_app);
        _states = new();
    }

    /// <summary>
    /// Counts how often the state was entered, so a move that is shown again would raise the
    /// number.
    /// </summary>
    private int OpponentMovesShown =>
        _states.Events.Count(static change => change.NextState == GameboardUIState.AnimatingOpponentMove);

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_move_that_the_player_left_is_not_shown_again_and_none_is_missed()
    {
        var (first, second) = (Begin(new HqxId(1002)), Begin(new HqxId(1003)));
        Enter(first);
        // Stops as soon as the animation begins, so that Leave cuts it short.
        _app.Stage.RunUntil(() => OpponentMovesShown == 1);
        Assert.Equal(GameboardUIState.AnimatingOpponentMove, State);
        Leave();

        Enter(second);
        _app.Run(5);
        // One showing for each game makes 2.
        Assert.Equal((2, GameboardUIState.Idle), (OpponentMovesShown, State));
        Leave();

        Enter(first);
        _app.Run(5);
        // Still 2: the word in the first game counts as seen although its animation was cut off.
        Assert.Equal((2, GameboardUIState.Idle), (OpponentMovesShown, State));
        Leave();

        // The opponent answers again while the player is away, and this new word brings the count
        // to 3.
        PlayTurn(first);
        Enter(first);
        _app.Run(5);
        Assert.Equal((3, GameboardUIState.Idle), (OpponentMovesShown, State));
    }

    [Fact]
    public void Whoever_comes_to_write_sees_the_opponents_word_first()
    {
        var game = Begin(new HqxId(1002));
        // The task is dropped, since the dialog that appears is the sign to go on.
        _ = _app.Get<GameUIManager>().EnterGame(game, "test", showChat: true);
        _app.Until(() => _app.Get<DialogManager>().DialogStack.GetDialog<ChatScreenViewModel>() is not null);
        Assert.Equal((1, GameboardUIState.Idle), (OpponentMovesShown, State));
        Assert.False(MoveUtils.HasUnSeenOpponentMove(_app.Get<GameboardManager>().GameSimulation!));
    }

    [Fact]
    public void Whoever_gives_up_before_his_word_has_arrived_is_done_and_both_arrive()
    {
        using var log = new RecordedLog();
        var game = Begin(new HqxId(1002));
        EnterAndLayWord(game);
        // Loses the request that carries moves and lets others through, so the word stays on the
        // device while the player resigns.
        _app.Answers.Lost = static request => request.RequestId == "post_moves" ? Loss.Request : Loss.Nothing;
        _app.Stage.Tap("Tools/Play");
        _app.Run(1);
        _app.Stage.RunUntil(static () => State == GameboardUIState.Idle);
        foreach (var button in (string[])["More", "Menu/Panel/Resign", "StandardDialog/Primary"])
        {
            _app.Stage.Tap(button);
            _app.Run(1);
        }
        // The result is shown while the back end still knows of neither the word nor the
        // resignation.
        _app.Until(() => _app.Stage.HasText($"{game.Opponent!.DisplayName} won: you resigned"));
        _app.Answers.Lost = null;
        // With the connection back, both go out. The resignation must be last and the game in step
        // with the back end.
        Assert.True(_app.Wait(_app.Get<MovesManager>().SendPendingActions(game)));
        Assert.Equal((MoveType.Resign, false), (game.LastMoveType, game.IsOutOfSync));
    }

    [Fact]
    public void Who_taps_on_the_way_back_while_his_word_is_shown_leaves_after_it()
    {
        var game = Begin(new HqxId(1002));
        EnterAndLayWord(game);
        _app.Stage.Tap("Tools/Play");
        // The tap must fall within the animation of the player's own word. It is not lost but
        // takes effect once the word has been shown.
        _app.Stage.RunUntil(static () => State == GameboardUIState.AnimatingMove);
        _app.Stage.Tap("Header/Back");
        _app.Until(() => _app.Get<GameboardManager>().ActiveGameId.Value is null);
    }

    [Fact]
    public void Who_taps_for_the_next_game_as_the_opponent_answers_gets_there()
    {
        var (game, next) = (Begin(new HqxId(1002)), Begin(new HqxId(1003)));
        EnterAndLayWord(game);
        _app.Stage.Tap("Tools/Play");
        _app.Until(() => State == GameboardUIState.Idle && _app.Stage.Has("Main/NextGame"));
        _app.Run(1);
        // The partner needs time to answer: each round skips ten seconds and fetches, until the
        // turn has come back.
        while (!game.IsLocalPlayersTurn)
        {
            _app.Skip(TimeSpan.FromSeconds(10));
            _app.Wait(_app.Get<GamesManager>().FetchGames(GamePollSubType.Timer, forceRefresh: true));
        }
        // Play returns with the opponent's answer. The tap follows shortly after, as soon as the
        // button for the next game can be touched again.
        _app.Stage.RunUntil(() => _app.Stage.Has("Main/Play"));
        _app.Run(0.2);
        _app.Until(() => _app.Stage.CanTap("Main/NextGame"));
        _app.Stage.Tap("Main/NextGame");
        _app.Until(() => _app.Get<GameboardManager>().ActiveGameId.Value == next.Id);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_comes_back_while_the_other_thinks_sees_the_way_to_his_next_game_pulse(bool hasNext)
    {
        var game = Begin(new HqxId(1002));
        if (hasNext)
            Begin(new HqxId(1003));
        EnterAndLayWord(game);
        _app.Stage.Tap("Tools/Play");
        // Idle without a Play button means that the word is laid and the opponent is to move.
        _app.Until(() => State == GameboardUIState.Idle && !_app.Stage.Has("Main/Play"));
        _app.Run(1);
        Leave();
        Enter(game);
        // As soon as a tap there counts.
        _app.Run(1);
        // Button and pulse go together: both are there with a second game waiting, and neither
        // without.
        Assert.Equal((hasNext, hasNext), (_app.Stage.Has("Main/NextGame"), _app.Stage.Has("Main/Pulse")));
    }

    [Fact]
    public void Who_goes_on_clicking_where_Play_was_stays_with_his_word()
    {
        var (game, next) = (Begin(new HqxId(1002)), Begin(new HqxId(1003)));
        EnterAndLayWord(game);
        // Taps go on at the spot where Play was, while the callback lets the button for the next
        // game appear and 0.4 seconds pass. None of them may count for the new button.
        _app.Stage.TapOn("Tools/Play", new(0.5f), 4, () =>
        {
            _app.Until(() => _app.Stage.Has("Main/NextGame"));
            _app.Run(0.4);
        });
        _app.Run(1);
        Assert.Equal(game.Id, _app.Get<GameboardManager>().ActiveGameId.Value);
        // Once the button can be tapped, a deliberate tap does lead on.
        _app.Until(() => _app.Stage.CanTap("Main/NextGame"));
        _app.Stage.Tap("Main/NextGame");
        _app.Until(() => _app.Get<GameboardManager>().ActiveGameId.Value == next.Id);
    }

    [Fact]
    public void Who_taps_a_tab_while_the_board_comes_is_there_when_it_has_gone()
    {
        var game = Begin(new HqxId(1002));
        var navigation = _app.Get<NavigationManager>();
        var entering = _app.Get<GameUIManager>().EnterGame(game, "test", showChat: false);
        // The tab is pressed only when the way to the board has begun, so that the two requests
        // overlap.
        _app.Until(() => navigation.IsNavigating.Value);
        var tapped = ((HomeLayoutController)navigation.HomeLayoutController.Value!).HandleTabPressAsync(
            NavigationRoute.Games
        );
        _app.Run(3);
        // Neither call may hang because of the other, and the games tab wins.
        Assert.True(entering.IsCompleted && tapped.IsCompleted);
        Assert.True(_app.Stage.HasText("New game"));
    }

    /// <summary>
    /// Needs a board that has been shown, as LastActiveGameboard is taken as not null. Ask for it
    /// after Enter.
    /// </summary>
    private static GameboardUIState State => GameboardViewModel.LastActiveGameboard!.CurrentState;

    private GameModel Begin(HqxId partner)
    {
        var game = _app.Wait(
            _app.Get<GamesManager>().CreateStandardGame(partner, GameCreateType.Discover, GameType.Classic)
        )!;
        // Without this the board would first ask the player to accept the game.
        game.HasAcceptedInvite = true;
        PlayTurn(game);
        return game;
    }

    /// <summary>The player's move, and a word as the answer.</summary>
    private void PlayTurn(GameModel game)
    {
        // Repeats the turn until the opponent's answer is a word, because a swap or a pass would
        // not give the tests the move they count. The fixed seed makes the player's choice
        // repeatable.
        do
        {
            var board = _app.Wait(_app.Get<GameboardManager>().PreloadGame(game, showErrorDialogs: true))!;
            var move = new Bot().PlayTurn(board, game.LocalPlayer!.HqxId, new Random(1));
            _app.Wait(_app.Get<MovesManager>().SendMove(game, move, sendGameOverMove: false));
            while (!game.IsLocalPlayersTurn)
            {
                _app.Skip(TimeSpan.FromSeconds(10));
                _app.Wait(_app.Get<GamesManager>().FetchGames(GamePollSubType.Timer, forceRefresh: true));
            }
        } while (game.LastMoveType != MoveType.Play);
    }

    private void EnterAndLayWord(GameModel game)
    {
        Enter(game);
        _app.Stage.RunUntil(static () => State == GameboardUIState.Idle);
        var board = _app.Get<GameboardManager>().GameboardState!;
        // Lays the best scoring word without playing it. It must be the player's turn, with at
        // least one possible word, or MaxBy has nothing to return.
        board.LayWord(new Bot().FindPossibleMoves(board.Simulation).MaxBy(static move => move.Score)!);
        _app.Run(1);
    }

    private void Enter(GameModel game)
    {
        var entering = _app.Get<GameUIManager>().EnterGame(game, "test", showChat: false);
        // Entering needs the app to run, so the task is polled while time passes, and its result
        // is read only once it has completed.
        _app.Run(1);
        _app.Until(() => entering.IsCompleted);
        Assert.True(entering.Result);
    }

    private void Leave()
    {
        _app.Stage.Tap("Header/Back");
        _app.Run(2);
        Assert.Null(_app.Get<GameboardManager>().ActiveGameId.Value);
    }
}
