using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class MovesManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly ScriptedGames _backEnd = new();
    private readonly ScriptedEconomy _economy = new();
    private TestApp _app;

    public MovesManagerTest() => _app = New();

    private GamesManager Games => _app.Get<GamesManager>();
    private MovesManager Moves => _app.Get<MovesManager>();

    private TestApp New() =>
        new(table =>
        {
            table.Add(_ => _economy);
            table.AddLinks();
            table.AddLogin();
            table.AddPlayers();
            table.AddRemoteStorage();
            table.AddGames();
        });

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void Moves_made_without_a_connection_arrive_once_each_after_a_restart()
    {
        Start(games: 3);
        _backEnd.Instead = _ => (0, "");
        for (var game = 1; game <= 3; game++)
            Assert.False(Play(game, "stone"));
        _app = _app.Restart();
        _backEnd.Instead = null;
        _backEnd.Start(_app);
        Assert.Equal([1, 1, 1], Games.AllGames.Select(game => game.PendingMoveCount()));
        Fetch();
        _app.Until(() => !Moves.HasSomethingToSend);
        for (var game = 1; game <= 3; game++)
        {
            Assert.Equal("stone", _backEnd[game].Moves!.Single().Text);
            Assert.Equal(_backEnd[game].Moves![0].Id, Games.GetGame(game)!.LastMove!.Id);
        }
        Assert.DoesNotContain(Games.AllGames, game => game.IsOutOfSync);
    }

    [Theory]
    [InlineData(409)]
    [InlineData(422)]
    public void A_refused_move_is_given_up_and_the_player_told(int status)
    {
        Start(games: 2);
        var told = new List<string>();
        var heard = new Heard<GameBecameOutOfSyncEvent>(e => told.Add($"{e.GameId}"));
        _backEnd.Instead = request => request.RequestId == "post_moves" ? (status, "no") : null;
        Assert.False(Play(1, "stone"));
        _app.Until(() => !Games.GetGame(1)!.IsOutOfSync);
        Assert.Equal("1", Assert.Single(told));
        Assert.Empty(Games.GetGame(1)!.Moves);
        _backEnd.Instead = null;
        Assert.True(Play(1, "tone"));
        GC.KeepAlive(heard);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(401)]
    [InlineData(403)]
    [InlineData(408)]
    [InlineData(410)]
    [InlineData(418)]
    [InlineData(423)]
    [InlineData(429)]
    public void Answers_that_judge_no_move_cost_none(int status)
    {
        Start(games: 1);
        _backEnd.Instead = request => request.RequestId == "post_moves" ? (status, "") : null;
        Assert.False(Play(1, "stone"));
        for (var i = 0; i < 30; i++)
            Poll(seconds: 60);
        Assert.Equal("stone", Games.GetGame(1)!.GetNextPendingMove()!.Text);
    }

    [Fact]
    public void A_back_end_that_is_down_for_minutes_costs_no_move_but_one_fault_for_ever_does()
    {
        Start(games: 1);
        _backEnd.Instead = request => request.RequestId == "post_moves" ? (500, "") : null;
        Play(1, "stone");
        for (var i = 0; i < 500; i++)
            Poll(seconds: 1);
        Assert.True(Games.GetGame(1)!.HasPendingMove);
        for (var i = 0; i < 20; i++)
            Poll(seconds: 30);
        Assert.False(Games.GetGame(1)!.HasPendingMove);
    }

    [Fact]
    public void The_average_of_a_move_counts_the_latest_word_but_no_pass()
    {
        Start(games: 2);
        var stats = _app.Get<PlayerStatsManager>();
        stats.GetOrAddStatsModel(_app.Get<LoginManager>().HqxId).Stats = new() { TotalMoves = 3, AverageMoveScore = 9 };
        Assert.True(Play(1, "stone"));
        Assert.Equal(8, stats.GetLoggedInUserAverageMoveScore());
        var pass = Word(2, "");
        (pass.Words, pass.ToX) = (null, 0);
        Assert.True(_app.Wait(Moves.SendMove(Games.GetGame(2)!, pass, false)));
        Assert.Equal(8, stats.GetLoggedInUserAverageMoveScore());
    }

    [Fact]
    public void Nobody_moves_twice_but_may_resign()
    {
        Start(games: 1);
        _backEnd.Instead = _ => (0, "");
        Play(1, "stone");
        Assert.False(Play(1, "tone"));
        var resignation = Word(1, "");
        resignation.FromX = (int)MoveTypeCode.Resign;
        var game = Games.GetGame(1)!;
        _app.Wait(Moves.SendMove(game, resignation, sendGameOverMove: true));
        Assert.Equal((2, true), (game.PendingMoveCount(), game.IsGameOver));
        _backEnd.Instead = null;
        Poll(seconds: 1);
        _app.Until(() => !game.HasPendingMove);
        Assert.Equal(2, _backEnd[1].Moves!.Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_gives_up_without_a_connection_has_done_so_though_the_other_one_plays_on(bool isTold)
    {
        Start(games: 1);
        Play(1, "stone");
        _backEnd.Instead = _ => (0, "");
        var game = Games.GetGame(1)!;
        var resignation = Word(1, "");
        resignation.FromX = (int)MoveTypeCode.Resign;
        _app.Wait(Moves.SendMove(game, resignation, sendGameOverMove: true));
        Hear(_backEnd.Play(1, "tea"), isTold);
        Assert.True(game.IsGameResigned);
        _backEnd.Instead = null;
        Poll(seconds: 1);
        _app.Until(() => !game.HasPendingMove);
        Assert.Equal([0, 7, (int)MoveTypeCode.Resign], _backEnd[1].Moves!.Select(static move => move.FromX));
        Assert.Equal((3, true), (game.Moves.Count, game.IsGameResigned));
    }

    [Fact]
    public void Who_gives_up_just_after_the_opponent_has_won()
    {
        Start(games: 1);
        Play(1, "stone");
        var heard = new Heard<GameBecameOutOfSyncEvent>();
        _backEnd.Play(1, "").FromX = (int)MoveTypeCode.Resign;
        _backEnd.Instead = static request => request.RequestId == "post_moves" ? (409, "the game is over") : null;
        var (game, resignation) = (Games.GetGame(1)!, Word(1, ""));
        resignation.FromX = (int)MoveTypeCode.Resign;
        Assert.False(_app.Wait(Moves.SendMove(game, resignation, sendGameOverMove: true)));
        _app.Until(() => !game.IsOutOfSync);
        Assert.Equal((true, 0), (game.IsLocalPlayerWinner, heard.Count));
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    [InlineData(false, true)]
    public void Whose_word_comes_after_that_from_his_other_device_or_the_end_is_told_once(bool isTold, bool isOver)
    {
        Start(games: 1);
        var heard = new Heard<GameBecameOutOfSyncEvent>();
        _backEnd.Instead = _ => (0, "");
        Play(1, "stone");
        var (waiting, taken) = (Games.GetGame(1)!.Moves.Single()!, _backEnd.Play(1, "tone"));
        // At the same place.
        (taken.FromX, taken.FromY, taken.ToX, taken.ToY) = (waiting.FromX, waiting.FromY, waiting.ToX, waiting.ToY);
        if (isOver)
            taken.FromX = (int)MoveTypeCode.Resign;
        Hear(taken, isTold);
        _backEnd.Instead = null;
        Poll(seconds: 31);
        Fetch();
        Assert.Equal("tone", Assert.Single(Games.GetGame(1)!.Moves)!.Text);
        Assert.Equal(isOver, Assert.Single(heard.Events).WasOver);
    }

    /// <param name="isTold">At once, with the next fetch, or by the answer to what he has done here.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    [InlineData(null)]
    public void An_end_that_did_not_count_is_not_taken_for_the_one_that_comes(bool? isTold)
    {
        Start(games: 1);
        _backEnd.Instead = _ => (0, "");
        Play(1, "stone");
        var (game, resignation) = (Games.GetGame(1)!, Word(1, ""));
        resignation.FromX = (int)MoveTypeCode.Resign;
        _app.Wait(Moves.SendMove(game, resignation, sendGameOverMove: true));
        game.HasPlayerSeenGameOver = true;
        Games.SaveAndNotifyGame(game);
        // On his other device he plays on.
        var word = _backEnd.Play(1, "tone");
        if (isTold is { } isAtOnce)
            Hear(word, isAtOnce);
        _backEnd.Instead = null;
        Poll(seconds: 31);
        Fetch();
        _app.Until(() => !game.IsOutOfSync);
        Assert.Equal((false, false), (game.IsGameOver, game.HasPlayerSeenGameOver));
    }

    /// <summary>Where the computer plays, this client makes its moves too.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(false, true)]
    public void Of_an_opponents_word_that_comes_after_the_end_nobody_is_told(bool isTold, bool isRefused)
    {
        Start(games: 1);
        Play(1, "stone");
        var heard = new Heard<GameBecameOutOfSyncEvent>();
        _backEnd.Instead = _ => (0, "");
        var (game, answer) = (Games.GetGame(1)!, Word(1, "tea"));
        answer.UserId = ScriptedGames.Opponent;
        Assert.False(_app.Wait(Moves.SendMove(game, answer, false)));
        var end = _backEnd.Play(1, "");
        end.FromX = (int)MoveTypeCode.Resign;
        if (isRefused)
            _backEnd.Instead = static request => request.RequestId == "post_moves" ? (409, "the game is over") : null;
        else
            Hear(end, isTold);
        Poll(seconds: 31);
        Fetch();
        _app.Until(() => !game.IsOutOfSync);
        Assert.Equal((true, 2, 0), (game.IsGameOver, game.Moves.Count, heard.Count));
    }

    [Fact]
    public void What_stands_in_the_line_at_the_log_out_is_not_sent_for_the_next_player()
    {
        Start(games: 2);
        var asked = 0;
        _backEnd.Instead = request =>
        {
            if (request.RequestId == "post_moves" && asked++ == 0)
                GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
            return null;
        };
        var games = Games.AllGames.ToArray();
        var sending = Task.WhenAll(games.Select(game => Moves.SendMove(game, Word(game.Id!.Value, "stone"), false)));
        Assert.Equal([false, false], _app.Wait(sending));
        Assert.Equal(1, asked);
    }

    [Fact]
    public void Power_up_steps_go_before_their_word()
    {
        Start(games: 1);
        var game = Games.GetGame(1)!;
        _economy.Answer = (0, "");
        Assert.False(Use("1,2"));
        Assert.False(Play(1, "stone"));
        Assert.Equal("1,2", game.LastMove!.Data!.PartialMoves!.Single().Metadata!.TileIds);

        _app.Run(seconds: 1);
        _app = _app.Restart();
        _backEnd.Start(_app);
        _economy.Answer = (
            200,
            """{"game_data":{"game_version":2,"intermediate_state":{"partial_moves":[{"id":"9_0_0","metadata":{"tile_ids":"1,2","new_tile_ids":"3,4"}}]}}}"""
        );
        Fetch();
        _app.Until(() => !Moves.HasSomethingToSend);
        var sent = _backEnd[1].Moves!.Single().Data!.PartialMoves!.Single();
        Assert.Equal(("9_0_0", "1,2", null), (sent.Id, sent.Metadata!.TileIds, sent.Metadata.NewTileIds));
        Assert.Equal((2, null), (Games.GetGame(1)!.GameData.GameVersion, Games.GetGame(1)!.GameData.IntermediateState));
        Assert.Equal(3, _economy.Used.Count);

        bool Use(string tiles) =>
            _app.Wait(
                Moves.AddAndSendPartialMove(
                    game,
                    new()
                    {
                        Type = PartialMoveType.SwapPlus,
                        Metadata = new() { TileIds = tiles },
                    },
                    0,
                    0
                )
            );
    }

    [Fact]
    public void What_is_played_on_the_board_arrives_and_replays_to_the_same_position()
    {
        Start(games: 1);
        _economy.Answer = (200, "{}");
        English.Load(_app);
        var resigned = false;
        var heard = new Heard<GameResigned>(_ => resigned = true);
        Moves.AddSwapPlusMoveProcessor(new TimedSwaps());
        var game = Games.GetGame(1)!;
        var board = GameSimulationFactory.CreateSimulation(game);
        board.StepToLastMove();
        IEnumerable<GameboardTile> Tiles() => board.GetLocalPlayerTileRack().Tiles.Take(2);

        Play(new GameSimulation.SwapPlusMove(Tiles()), Moves.Commit);
        Assert.Equal("tile_swap_plus_timed_powerup", _economy.Used.Single().ProductIdentifier);
        Play(new GameSimulation.NormalMove(BestMove(), board), Moves.Commit);
        Play(new GameSimulation.PassMove(), Moves.Commit);
        Play(new GameSimulation.SwapMove(Tiles()), Moves.Commit);
        Play(new GameSimulation.ResignMove(board), Moves.Commit);
        Assert.True(resigned);
        Assert.Equal(4, _backEnd[1].Moves!.Count);
        GC.KeepAlive(heard);

        void Play<T>(T move, Action<T, GameSimulation> commit)
            where T : ISimulationMove
        {
            Assert.True(move.Apply(board));
            commit(move, board);
            _app.Until(() => !Moves.HasSomethingToSend);
            var elsewhere = GameSimulationFactory.CreateSimulation(game);
            Assert.True(
                elsewhere.StepToLastMove(),
                string.Join("\n", _log.Texts.TakeLast(4)) + Newtonsoft.Json.JsonConvert.SerializeObject(game.Moves)
            );
            Assert.Equal(board.BoardChecksum, elsewhere.BoardChecksum);
        }

        MoveData BestMove()
        {
            var ahead = GameSimulationFactory.CreateSimulation(game);
            ahead.StepToLastMove();
            return new Bot().PlayTurn(ahead, game.LocalPlayer!.HqxId, new Random(1));
        }
    }

    [Fact]
    public void Through_any_faults_both_sides_end_with_the_same_games()
    {
        const int count = 100;
        Start(count);
        var chance = new Random(4);
        _backEnd.Instead = request =>
        {
            switch (chance.Next(4))
            {
                case 0:
                    return (0, "");
                case 1:
                    // It has come there, but no answer comes back.
                    if (request.RequestId == "post_moves")
                        _backEnd.Take(request);
                    return (0, "");
                default:
                    return null;
            }
        };
        for (var round = 0; round < 6; round++)
        {
            foreach (
                var game in Games.AllGames.Where(game => game.IsLocalPlayersTurn && !game.HasPendingMove).ToArray()
            )
                Moves.SendMove(game, Word(game.Id!.Value, $"w{round}"), false);
            _app.Run(seconds: 0.1);
            for (var id = 1; id <= count; id++)
                if (_backEnd[id].CurrentMoveUserId == ScriptedGames.Opponent)
                {
                    var reply = _backEnd.Play(id, $"r{round}");
                    if (chance.Next(2) == 0)
                        ScriptedGames.Push(reply);
                }
            Poll(seconds: 31);
            Games.FetchGames(GamePollSubType.Timer, forceRefresh: true);
        }
        _backEnd.Instead = null;
        Fetch();
        Poll(seconds: 31);
        _app.Until(() => !Moves.HasSomethingToSend);
        Fetch();
        _app.Until(() => !Games.AllGames.Any(game => game.IsOutOfSync));
        foreach (var game in Games.AllGames)
            Assert.Equal(_backEnd.MovesOf(game.Id!.Value), game.Moves.Select(move => $"{move!.UserId}: {move.Text}"));
        Assert.DoesNotContain(_log.Texts, text => text.Contains("out of sync"));
    }

    private sealed class TimedSwaps : ISwapPlusMoveCommitProcessor
    {
        public bool ShouldProcess(GameSimulation simulation) => true;

        public void ModifyMoveData(PartialMoveData partialMove) => partialMove.SubType = "timed_powerup";
    }

    private void Start(int games)
    {
        for (var id = 1; id <= games; id++)
            _backEnd.Add(id);
        _backEnd.Start(_app);
        Fetch();
    }

    private void Fetch() => _app.Wait(Games.FetchGames(GamePollSubType.Timer, forceRefresh: true));

    /// <param name="isTold">At once, or with the next fetch.</param>
    private void Hear(MoveData move, bool isTold)
    {
        if (isTold)
        {
            ScriptedGames.Push(move);
            return;
        }
        _backEnd.Instead = static request => request.RequestId == "post_moves" ? (0, "") : null;
        Fetch();
    }

    private void Poll(double seconds)
    {
        _app.Skip(TimeSpan.FromSeconds(seconds));
        GameEventBus.Instance.Dispatch(new WillPollGamesEvent());
        _app.Run(seconds: 0.05);
    }

    private bool Play(long gameId, string word) =>
        _app.Wait(Moves.SendMove(Games.GetGame(gameId)!, Word(gameId, word), false));

    private MoveData Word(long gameId, string word) =>
        new()
        {
            Id = -1,
            GameId = gameId,
            UserId = _app.Get<UserManager>().CurrentUserId,
            MoveIndex = Games.GetGame(gameId)!.Moves.Count,
            Text = word,
            Words = [word],
            Points = word.Length,
            ToX = word.Length,
        };
}
