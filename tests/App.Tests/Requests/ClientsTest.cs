using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Brisko.Plenk.Services.EXVO;
using Lexaloo.App;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Record;
using Lexaloo.Wire;
using Microsoft.AspNetCore.Http;

namespace Lexaloo.Tests.App;

/// <summary>What the clients send, and what they understand, with everything below them as in the game.</summary>
public sealed class ClientsTest : IDisposable
{
    private string _answer = "{}";
    private readonly TestApp _app;

    public ClientsTest() => _app = new TestApp(static _ => { }, http => http.Response.WriteAsync(_answer));

    public void Dispose() => _app.Dispose();

    [Fact]
    public void A_session_names_the_app_and_proves_it()
    {
        _answer = """{"id":12,"name":"Ann","brisko_account_id":"34","user_locales":{"WordGame":"gb"}}""";
        var user = Ask(_app.Kit<ISessionService>().Create("token", isGuest: true, updateEmail: false));
        Assert.Equal((new HqxId(12), new Pid(34)), (user.Id, user.BriskoAccountId));
        Assert.Equal(LocaleCode.GB, user.UserLocales!["WordGame"].Value);
        AssertSent(
            "POST /hqx/sessions/create?bundle_name=&client_version=99.99&securityHash=",
            """{"login_request":{"access_token":"token"},"guest_user":true,"guest_email_attached":false}"""
        );
    }

    [Fact]
    public void Players_are_asked_for_by_their_ids()
    {
        _answer = """[{"id":5,"latest_badges":[{"badge_id":1,"inventory_item":{"awarded_at":"2026"}}]}]""";
        var users = Ask(_app.Kit<IUserService>().FetchUsersMatchingVrids([new(11), new(12)], true));
        Assert.Equal("2026", users[0].LatestBadges![0].InventoryItem!.AwardedAt);
        AssertSent("GET /hqx/users/matching_brisko_account_ids?any_game_type=0&fields=id%2Cbrisko_account_id%2C", "");
        Assert.EndsWith("include_blocked_users=True&brisko_account_ids=11%2C12", _app.BackEnd.Requests[^1].Target);

        _answer = """{"42":1767225600}""";
        Assert.Equal(1767225600, Ask(_app.Kit<IUserService>().FetchUsersPresence([new(42)]))[new HqxId(42)]);
        AssertSent("POST /hqx/users/presence?ids=42&snid=22", "");
    }

    [Fact]
    public void Only_what_changes_of_a_player_is_sent()
    {
        Ask(_app.Kit<IUserService>().UpdateUser(new UserUpdateFields { LeaderboardShowUser = false }, new(42)));
        AssertSent("PUT /hqx/users/42", """{"user":{"leaderboard_show_user":"0"}}""");
    }

    [Fact]
    public void The_settings_document_keeps_the_kinds_of_its_values()
    {
        _answer = """
            {"MaxActiveGamesForCreate":"50","MaxRetryOOS":3,"TermsOfServiceURL_de":"x","frameRateLimiterMultiplier":0.5,
             "NetworkCallOverrides":[{"request_id":"post_moves","retry_count":0}],"limited_time_manifest_hash":"c"}
            """;
        var settings = Ask(_app.Kit<IConfigService>().Fetch());
        Assert.Equal(
            ("50", 3, "x", 0.5f),
            (
                settings.MaxActiveGamesForCreate,
                settings.MaxRetryOOS,
                settings.TermsOfServiceURLDe,
                settings.FrameRateLimiterMultiplier
            )
        );
        Assert.Equal(0, settings.NetworkCallOverrides!.Single().RetryCount);
        Assert.Equal(10000, settings.QtrackQueueLengthHighPriority);

        var known = new ManifestHashesCollection { PrimaryManifestHash = "a", LimitedTimeManifestHash = "b" };
        known.Update(settings.GetManifestCollection());
        Assert.Equal("a;;c", known.ToString());
    }

    [Fact]
    public void Games_come_with_their_rules_boards_and_moves()
    {
        _answer = """
            {"games":[{"id":8000000000,"created_at":"1767225600","created_by_user_id":5,"current_move_user_id":6,"random_seed":99,
              "moves_count":1,"users":[{"id":5},{"id":6}],
              "moves":[{"id":3,"game_id":8000000000,"user_id":5,"from_x":7,"to_x":9,"move_index":0,"points":12,"words":["CAT"],
                "data":{"scores":{"5":12},"partial_moves":[{"id":"1_0_0","ts":7,"metadata":{"tile_ids":"4,"}}],
                  "vadev_ideve_data":{"mystery_roll_deltas":[{"x":7,"y":8,"result":2}]}}}],
              "game_data":{"locale":"de_DE","game_version":1,"board":"{\"layout\":[[0,1],[2,0]]}",
                "rules":[{"TargetScoreRule":{"first":true,"target_score":150}}],"extra_rules":null}}],
             "user":{"id":5,"coins":3,"inventory_items":{"swap_plus":{"uses":2}}},"presence_time_stamps":{"6":77}}
            """;
        var what = new FetchGamesParams(GamePollType.Poll, GamePollSubType.Timer, MovesSince: 2);
        var fetched = Ask(new GamesService(_app.Kit<IQSRService>()).FetchGames(what, false, null));
        AssertSent(
            "GET /hqx/games?game_type=WordGame&get_current_user=true&include_item_data=true&poll_type=poll"
                + "&poll_sub_type=timer&force_update=true&moves_since=2",
            ""
        );
        Assert.Equal((77, 2), (fetched.PresenceTimestamps![new(6)], fetched.User!.InventoryItems!["swap_plus"].Uses));
        var game = fetched.Games!.Single();
        Assert.Equal((1767225600L, new HqxId(6)), (game.CreatedAtTimestamp, game.CurrentMoveUserId));
        var move = game.Moves!.Single();
        Assert.Equal(
            (9, "4,", 8),
            (
                move.ToX,
                move.Data!.PartialMoves![0].Metadata!.TileIds,
                move.Data.VadevIdeveData!.MysteryRollData![0].CoordY
            )
        );

        var kept = new GameDataModel
        {
            NudgeCount = 4,
            Rules = [],
            ExtraRules = [new()],
        };
        kept.UpdateFromResponse(game.GameData!);
        Assert.Equal((LocaleCode.DE, 4, 2), (kept.GameLang.Value, kept.NudgeCount, kept.Board!.Layout[1][0]));
        Assert.Equal(150, ((IGameDataModel)kept).Rules!.Single().TargetScoreRule!.TargetScore);
        Assert.Single(kept.ExtraRules!);

        var create = new CreateGameParams
        {
            CreateType = "Rematch",
            Game = new(new() { GameLang = new(LocaleCode.IT), Board = kept.Board }),
        };
        Ask(new GamesService(_app.Kit<IQSRService>()).CreateGame(create));
        AssertSent(
            "POST /hqx/games",
            """
            {"create_type":"Rematch","game":{"game_data":{"game_lang":"it","num_of_desperate_buy_uses":0,
            "num_of_coin_cost_db_used":0,"board":"{\"layout\":[[0,1],[2,0]]}","vadev_ideve_playback_time_game_invite":0,
            "vadev_ideve_playback_time_game_accepted":0}}}
            """.ReplaceLineEndings("")
        );
    }

    [Fact]
    public void A_move_that_is_sent_again_is_the_same_move()
    {
        _answer = """{"interstitial":true,"move":{"id":12}}""";
        var move = new MoveData
        {
            GameId = 5,
            MoveIndex = 2,
            UserId = new(7),
            Words = ["CAT", "AT"],
            Text = "1,2,3,",
            CreatedAt = "2026-01-01T00:00:00Z",
            Data = new() { PartialMoves = [new() { Id = "5_2_0", Type = "tile_swap_plus" }, new() { Id = "5_1_0" }] },
        };
        var moves = new MoveService(_app.Kit<IQSRService>());
        Assert.Equal(12, Ask(moves.SendMove(move)).Move!.Id);
        AssertSent(
            "POST /hqx/moves",
            """
            {"game_type":"WordGame","move":{"points":0,"from_x":0,"from_y":0,"to_x":0,"to_y":0,"text":"1,2,3,",
            "game_id":5,"board_checksum":0,"move_index":2,"user_id":7,"words":"CAT,AT","partial_moves":[
            {"id":"5_2_0","board_checksum":0,"ts":0,"type":"tile_swap_plus"}],"create_win_move":false}}
            """.ReplaceLineEndings("")
        );
        Ask(moves.SendMove(move));
        Assert.Single(_app.BackEnd.Requests.Select(request => request.Headers["Idempotency-Key"]).Distinct());
    }

    [Fact]
    public void A_players_data_comes_in_parts()
    {
        using var expected = new RecordedLog();
        _answer =
            """{"level":3,"energies":{"solo_series_energy":{"energy":4},"new_kind":{"energy":1}},"recent_opponents":{"9":5}}""";
        var data = Ask(new UserDataService(_app.Kit<IQSRService>()).Fetch(UserDataFieldSet.Eula));
        AssertSent(
            "GET /hqx/user_data?badges=false&game_type=WordGame&include_item_data=true&fields=accepted_eula%2Ccurrent_eula_id",
            ""
        );
        Assert.Equal(
            (3, 4, 5L),
            (data.Level, data.Energies![EnergyType.SoloSeriesEnergy].Amount, data.RecentOpponents![new(9)])
        );
        Ask(new UserDataService(_app.Kit<IQSRService>()).SetUserData(UserDataField.ReferralTier, "2"));
        AssertSent("PUT /hqx/update?game_type=WordGame&include_item_data=true", """{"referral_tier":"2"}""");
        Ask(_app.Kit<INetworkAccountService>().BlockUser([new(7)]));
        AssertSent("POST /networkaccount/block", """{"hqx_users":[{"hqx_id":7}]}""");
    }

    [Fact]
    public void Experiments_keep_what_the_others_got_when_one_fails()
    {
        _answer = """
            {"data":[{"experiment":"a","variant":"x","variables":{"n":"1"},"exvo_config":{"Row":{"id":"b"}}},
             {"experiment":"b","variant":"y"},{"experiment":"c","error":{"code":"VARIANT_NOT_FOUND","message":"gone"}},null]}
            """;
        var session = new ServiceSession(null, new Vrid(42), default, default, null);
        session.SetToken("token", DateTime.MaxValue);
        _app.Kit<ServiceClientBase>().SetSession(session);
        var result = _app.Wait(_app.Kit<HqxExvoService>().Assignments(["a", "b", "c"], appId: "9", userId: "5"));
        AssertSent(
            "POST /hqx/assignments",
            """
            {"appId":"9","clientId":3,"debug":false,"vrid":"42","assignments":[{"experiment":"a"},{"experiment":"b"},
            {"experiment":"c"}],"environment":"production","includeGamewideExperiments":false,"attributes":null,"userId":"5"}
            """.ReplaceLineEndings("")
        );
        Assert.Equal("b", (string?)((HqxExvoAssignmentResult)result.Assignments["a"]).ExvoConfig["Row"]["id"]);
        Assert.Equal("y", result.Assignments["b"].Variant);
        Assert.Equal(AssignmentError.VariantNotFound, result.Assignments["c"].ErrorInfo!.Error);
    }

    [Fact]
    public void Flags_are_set_by_their_numbers()
    {
        Ask(
            new FtueFlagService(_app.Kit<IQSRService>()).SetFtueFlags([
                new(FtueFlagType.TileFreeze, FtueFlagState.IntroSeen),
            ])
        );
        AssertSent("POST /hqx/ftue/grant", """{"flags":[{"type":1,"state":3}],"feature_flags":null}""");
    }

    private T Ask<T>(Task<ServiceClientResult<T>> asking) => _app.Wait(asking).ResponseValue!;

    private void AssertSent(string start, string body)
    {
        var request = _app.BackEnd.Requests[^1];
        Assert.StartsWith(start, $"{request.Method} {request.Target}");
        Assert.Equal(body, request.Text);
    }
}
