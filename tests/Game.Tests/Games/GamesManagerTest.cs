using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Localisation;
using Lexaloo.Game;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class GamesManagerTest : IDisposable
{
    private readonly RecordedLog _log = new();
    private readonly ScriptedGames _backEnd = new();
    private TestApp _app = New();

    private GamesManager Games => _app.Get<GamesManager>();

    private static TestApp New() =>
        new(static table =>
        {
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
    public void Games_come_from_the_back_end_and_are_there_after_a_restart()
    {
        _backEnd.Add(1, "stone");
        _backEnd.Add(2);
        Start();
        Fetch();
        Assert.Equal([false, true], Games.AllGames.Select(game => game.IsLocalPlayersTurn));
        Assert.Equal(("Ben", 5), (Games.GetGame(1)!.Opponent!.Name, Games.GetGame(1)!.LocalPlayerScore));
        Assert.True(Games.IsGameSupported(Games.GetGame(1)!));

        _app.Run(seconds: 6);
        _app = _app.Restart();
        _app.Until(() => Games.IsInitialized.Value);
        Assert.Equal(("Ben", 5), (Games.GetGame(1)!.Opponent!.Name, Games.GetGame(1)!.LocalPlayerScore));
        Assert.False(Games.HasFetchedGamesSinceColdLaunch.Value);
    }

    /// <summary>The kind of a game hangs on them, and others ask for it whenever players change.</summary>
    [Fact]
    public void Nobody_ever_meets_a_game_without_its_players()
    {
        _backEnd.Add(1, "stone");
        Start();
        var met = new List<bool>();
        var heard = new Heard<UsersUpdatedEvent>(_ =>
            met.AddRange(Games.AllGames.Select(static game => game.Opponent is not null))
        );
        Fetch();
        Fetch();
        GC.KeepAlive(heard);
        Assert.Contains(true, met);
        Assert.DoesNotContain(false, met);
    }

    [Theory]
    [InlineData("{\"Id\":1,\"Moves\":[{")]
    [InlineData("{\"Id\":7}")]
    [InlineData("{\"Id\":1,\"UserIds\":null}")]
    public void A_damaged_game_costs_no_other_and_is_fetched_again(string text)
    {
        _backEnd.Add(1, "stone");
        _backEnd.Add(2, "tone");
        Start();
        Fetch();
        _app.Run(seconds: 6);
        _app.Storage.Texts["GamesManager/1"] = text;
        _app = _app.Restart();
        _app.Until(() => Games.IsInitialized.Value);
        Assert.Equal("tone", Assert.Single(Games.AllGames).LastMove!.Text);
        Start();
        Fetch();
        Assert.Equal("stone", Games.GetGame(1)!.LastMove!.Text);
    }

    [Theory]
    [InlineData("before")]
    [InlineData("after")]
    [InlineData("twice")]
    public void A_move_that_is_told_and_fetched_is_one_move(string told)
    {
        _backEnd.Add(1, "stone");
        Start();
        Fetch();
        var move = _backEnd.Play(1, "tea");
        if (told != "after")
            ScriptedGames.Push(move);
        if (told != "twice")
            Fetch();
        if (told != "before")
            ScriptedGames.Push(move);
        Fetch();
        var game = Games.GetGame(1)!;
        Assert.Equal(["stone", "tea"], game.Moves.Select(known => known!.Text));
        Assert.Equal((2, 0, 3), (game.ServerMovesCount, game.OosRecoveriesAttempted, game.OpponentScore));
    }

    [Fact]
    public void A_game_that_lacks_a_move_is_fetched_whole()
    {
        _backEnd.Add(1, "stone");
        Start();
        Fetch();
        _backEnd.Play(1, "tea");
        _backEnd.Play(1, "tone");
        ScriptedGames.Push(_backEnd.Play(1, "net"));
        Assert.True(Games.GetGame(1)!.IsOutOfSync);
        Fetch();
        _app.Until(() => !Games.GetGame(1)!.IsOutOfSync);
        Assert.Equal(_backEnd.MovesOf(1).Length, Games.GetGame(1)!.Moves.Count);
    }

    [Theory]
    [InlineData("a move taken out")]
    [InlineData("a wrong turn")]
    [InlineData("a missing player")]
    public void A_spoiled_game_is_whole_again_after_the_next_fetch(string fault)
    {
        _backEnd.Add(1, "stone", "tea", "tone");
        _backEnd.Add(2, "net");
        Start();
        Fetch();
        var game = Games.GetGame(1)!;
        if (fault == "a move taken out")
            game.Moves[1] = null;
        else if (fault == "a wrong turn")
            game.CurrentMoveUserId = game.LocalPlayer!.HqxId;
        else
            game.Users.RemoveAt(1);
        Fetch();
        _app.Until(() => game.OosRecoveriesAttempted + game.Moves.Count >= 3 && !game.IsOutOfSync);
        Assert.Equal(["stone", "tea", "tone"], game.Moves.Select(move => move?.Text));
        Assert.Equal((2, ScriptedGames.Opponent), (game.Users.Count, game.CurrentMoveUserId));
        Assert.Single(Games.GetGame(2)!.Moves);
    }

    [Fact]
    public void A_game_that_was_made_during_a_fetch_stays_and_one_that_the_back_end_dropped_goes()
    {
        _backEnd.Add(1);
        _backEnd.Add(2);
        Start();
        Fetch();
        _backEnd.Remove(1);
        Task<GameModel?>? created = null;
        _backEnd.Instead = request =>
        {
            if (request.RequestId != "get_games" || created is not null)
                return null;
            var answer = _backEnd.AllGames();
            created = Games.CreateStandardGame(ScriptedGames.Opponent, GameCreateType.Rematch, GameType.FastPlay);
            return answer;
        };
        Fetch();
        var game = _app.Wait(created!)!;
        Assert.Equal((3, GameType.FastPlay), (game.Id, game.GameType));
        Assert.Equal([2L, 3], Games.AllGames.Select(game => game.Id!.Value).Order());
    }

    [Fact]
    public void Who_has_agreed_to_a_game_is_not_asked_again_after_blocking_the_other_for_a_while()
    {
        _backEnd.Add(1);
        _backEnd.Add(2);
        Start();
        Fetch();
        Games.GetGame(1)!.HasAcceptedInvite = true;
        var (agreed, open) = (_backEnd[1], _backEnd[2]);
        _backEnd.Rest(1);
        _backEnd.Rest(2);
        Fetch();
        Assert.Empty(Games.AllGames);
        _app.Run(seconds: 6);
        _app = _app.Restart();
        _backEnd.Add(agreed);
        _backEnd.Add(open);
        Start();
        Fetch();
        Assert.Equal((true, false), (Games.GetGame(1)!.HasAcceptedInvite, Games.GetGame(2)!.HasAcceptedInvite));
    }

    [Fact]
    public void Games_that_cannot_be_read_cost_no_other_game()
    {
        _backEnd.Add(1, "stone");
        Start();
        _backEnd.Instead = request =>
            request.RequestId != "get_games"
                ? null
                : (
                    200,
                    """
                    {"games":[{"create_type":"Rematch"},null,{"id":"x"},
                     {"id":4,"moves_count":1,"moves":[{"id":7,"move_index":1000000000,"text":"far"}]},
                     {"id":6,"game_data":{"intermediate_state":{"partial_moves":[null]}}},
                     {"id":6,"game_data":{"intermediate_state":{"partial_moves":[null]}}},
                     {"id":5,"moves_count":2,"moves":[{"id":9,"move_index":1,"text":"b"},null,{"id":8,"move_index":0,"text":"a"}],
                      "users":[{"id":77},{"id":77}],"game_data":{"game_lang":"xx"}},
                     {"id":5,"moves_count":2,"moves":[]}]}
                    """
                );
        Fetch();
        Assert.Equal([4L, 5], Games.AllGames.Select(game => game.Id!.Value).Order());
        Assert.Equal(["a", "b"], Games.GetGame(5)!.Moves.Select(move => move!.Text));
        Assert.Empty(Games.GetGame(4)!.Moves);
    }

    [Fact]
    public void A_game_whose_mode_was_asked_for_before_it_came_has_the_right_one()
    {
        var game = new GameModel();
        Assert.Equal(GameType.Classic, game.GameType);
        game.UpdateFromResponse(new GameResponse { Id = 1, CreateType = "fast_word_rivals" });
        Assert.Equal(GameType.WordRivals, game.GameType);
    }

    [Fact]
    public void A_refused_game_says_why()
    {
        Start();
        foreach (
            var (status, body, code) in ((int, string, string?)[])
                [
                    (
                        409,
                        """{"reason":"x","error_code":"vadevideve_invite_limit_reached"}""",
                        "vadevideve_invite_limit_reached"
                    ),
                    (500, "", null),
                    (502, "<html>", null),
                ]
        )
        {
            _backEnd.Instead = _ => (status, body);
            var refused = Games.CreateStandardGame(ScriptedGames.Opponent, null, GameType.Classic);
            _app.Until(() => refused.IsCompleted);
            var told = Assert.IsType<CreateGameException>(refused.Exception!.InnerException);
            Assert.Equal((status, code), (told.StatusCode, told.ErrorCode));
        }
    }

    [Fact]
    public void Games_of_this_device_alone_take_the_next_free_id()
    {
        Start();
        var opponent = _app.Get<UserManager>().GetOrAddUser(ScriptedGames.Opponent);
        GameModel New() => Games.CreateLocalGame(opponent, GameCreateType.OfflineSoloPlay, GameType.Classic);
        GameModel[] made = [New(), New()];
        Assert.Equal([-1L, -2], made.Select(game => game.Id!.Value));
        Assert.True(Games.HideGame(made[0]));
        Assert.Equal(-1, New().Id);
        Assert.False(Games.CacheLocalGame(made[0]));
        Assert.Equal(LocaleCode.EN, made[1].Language);
        Fetch();
        Assert.Equal(2, Games.AllGames.Count);
    }

    [Fact]
    public void An_opponent_is_reminded_once()
    {
        _backEnd.Add(1, "stone");
        Start();
        Fetch();
        var game = Games.GetGame(1)!;
        Assert.False(game.IsNudgeAvailable);
        _app.Skip(TimeSpan.FromHours(25));
        Assert.True(game.IsNudgeAvailable);
        _app.Answers.Answer("post_games_nudge", static _ => (422, ""));
        Assert.Equal(Verdict.Refused, _app.Wait(Games.NudgeGame(1)));
        Assert.True(game.IsNudgeAvailable);
        _app.Answers.Answer("post_games_nudge", static _ => (0, ""));
        Assert.Equal(Verdict.Open, _app.Wait(Games.NudgeGame(1)));
        Assert.True(game.IsNudged);
        _app.Answers.Answer(
            "post_games_nudge",
            """{"game":{"id":1,"client_data_storage":{"nudged":5,"nudge_count":3}}}"""
        );
        Assert.Equal(Verdict.Taken, _app.Wait(Games.NudgeGame(1)));
        Assert.Equal((true, false, 3), (game.IsNudged, game.IsNudgeAvailable, game.GameData.NudgeCount));
        _app.Skip(TimeSpan.FromSeconds(5));
        ScriptedGames.Push(_backEnd.Play(1, "tea"));
        Assert.False(game.IsNudged);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Invitations_keep_nobody_from_beginning_games(bool isInvited)
    {
        for (var game = 1; game <= 51; game++)
            _backEnd.Add(game);
        Start();
        for (var game = 1; game <= 51 && isInvited; game++)
            _backEnd[game].CreatedByUserId = ScriptedGames.Opponent;
        Fetch();
        Assert.Equal((51, !isInvited), (Games.ActiveGames.Count(), Games.IsAtMaxGames));
    }

    [Fact]
    public void Nothing_is_left_for_the_next_player()
    {
        _backEnd.Add(1);
        Start();
        Fetch();
        var late = Games.FetchGames(GamePollSubType.Timer, forceRefresh: true);
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        _app.Until(() => late.IsCompleted);
        Assert.Empty(Games.AllGames);
        Assert.False(Games.HasFetchedGamesSinceInstall);
    }

    [Fact]
    public void What_the_player_took_off_his_list_or_saw_the_end_of_is_no_news_after_a_log_out()
    {
        _backEnd.Add(1);
        AddEnded(2);
        _ = _app.Get<HiddenGamesManager>();
        Start();
        Fetch();
        Games.HideGame(Games.GetGame(1)!);
        Games.GetGame(2)!.HasPlayerSeenGameOver = true;
        Games.SaveAndNotifyGame(Games.GetGame(2)!);
        _app.Run(seconds: 10);
        _app.Until(() => !_app.Get<RemoteStorageManager>().HasSomethingToSend);

        _app.Wait(_app.Get<LoginManager>().Logout());
        Start();
        Fetch();
        _app.Until(() => Games.GetGame(1) is { IsHiddenByUser: true });
        Assert.True(Games.GetGame(2) is { IsHiddenByUser: false, HasPlayerSeenGameOver: true });
    }

    [Fact]
    public void Whoever_has_seen_the_ends_of_very_many_games_hears_of_none_again()
    {
        const int most = 210;
        for (var id = 1; id <= most; id++)
            AddEnded(id);
        _app.Get<HiddenGamesManager>();
        Start();
        Fetch();
        foreach (var game in Games.AllGames.ToList())
        {
            game.HasPlayerSeenGameOver = true;
            Games.SaveAndNotifyGame(game);
        }
        _app.Run(seconds: 10);
        _app.Until(() => !_app.Get<RemoteStorageManager>().HasSomethingToSend);
        Games.NotifyGamesChanged([.. Games.AllGames]);
        Assert.False(_app.Get<RemoteStorageManager>().HasSomethingToSend);

        _app.Wait(_app.Get<LoginManager>().Logout());
        Start();
        Fetch();
        _app.Until(() => Games.AllGames.Count(static game => game.HasPlayerSeenGameOver) == most);
    }

    [Fact]
    public void A_list_from_before_a_move_tells_nothing_against_the_game()
    {
        _backEnd.Add(1, "stone");
        Start();
        Fetch();
        var answer = new TaskCompletionSource();
        _app.Answers.Held = request => request.RequestId == "get_games" ? answer.Task : Task.CompletedTask;
        var fetching = Games.FetchGames(GamePollSubType.Timer, forceRefresh: true);
        _app.Run(1);
        var end = _backEnd.Play(1, "");
        end.FromX = (int)MoveTypeCode.Resign;
        ScriptedGames.Push(end);
        answer.SetResult();
        _app.Wait(fetching);
        _app.Run(1);
        Assert.True(Games.GetGame(1)!.IsGameOver);
        Assert.DoesNotContain(_app.Answers.Asked, static request => request.RequestId == "get_games_show_multiple");
    }

    private void Start() => _backEnd.Start(_app);

    private void AddEnded(long gameId)
    {
        _backEnd.Add(gameId);
        _backEnd.Play(gameId, "").FromX = (int)MoveTypeCode.Resign;
    }

    private void Fetch() => _app.Wait(Games.FetchGames(GamePollSubType.Timer, forceRefresh: true));
}
