/*
 * Tests what the app knows about the player and others: how records arrive, how long they are kept
 * and when they are forgotten. Start scripts the answers of the back end and logs the player in;
 * the tests then wait for Users.HasCurrentUser or for the profile before they go on. A user is
 * kept for the groups he is in, and Fetch puts one into a group. Many tests count Answers.Asked
 * before and after a step to see whether it made a request. Profiles, statistics and presence come
 * from their own managers and are checked along with the users.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Time;
using Lexaloo.Game;
using Lexaloo.Wire;

namespace Lexaloo.Tests.Game;

public sealed class UserManagerTest : IDisposable
{
    /// <summary>
    /// Records below answers for these two ids with the accounts 77 and 78, so the numbers have to
    /// agree there and in the JSON texts.
    /// </summary>
    private static readonly HqxId Ben = new(987002);
    private static readonly HqxId Cleo = new(987003);

    private readonly RecordedLog _log = new();
    private TestApp _app = New();
    private HqxId _self;

    /// <summary>
    /// Goes through _app each time, so after a restart it gives the new app's manager.
    /// </summary>
    private UserManager Users => _app.Get<UserManager>();

    private static TestApp New() =>
        new(static table =>
        {
            table.AddLinks();
            table.AddLogin();
            table.AddPlayers();
        });

    public void Dispose()
    {
        _app.Dispose();
        _log.Dispose();
    }

    [Fact]
    public void A_player_who_logs_in_is_known_with_profile_opponents_and_statistics()
    {
        Start("""{"recent_opponents":{"987002":5},"level":4}""");
        _app.Until(() => Users.CurrentUserProfile.Value is not null);
        Assert.Equal(("Ann Lee", 4), (Users.CurrentUser!.DisplayName, Users.CurrentUser.Level));
        // The record says " Ben" and "Smith": the blank is dropped and another's last name is
        // shortened, while the player's own name is shown in full.
        Assert.Equal("Ben S.", Users.GetUser(Ben)!.DisplayName);
        Assert.True(Users.GetUser(Ben)!.IsInGroup(UserGroup.RecentOpponents));
        // The same user is found by either id, the account's 77 as well as 987002.
        Assert.Equal(Users.GetUser(Ben), Users.GetUser(new Pid(77)));
        Assert.Equal(3, _app.Get<PlayerStatsManager>().GetLoggedInUserStats()!.AllTotalMoves);
    }

    [Fact]
    public void What_failed_at_the_login_is_fetched_when_the_connection_returns()
    {
        var refused = 0;
        // The first request is refused with 503, and each later one gets the list with Cleo in it.
        _app.Answers.Answer("get_blocked_list", _ =>
            refused++ == 0 ? (503, "") : (200, """{"blocked_users":[987003]}""")
        );
        // Start mustn't script the blocked list here, or it would replace the answer above.
        Start("{}", answerBlocked: false);
        _app.Until(() => Users.HasCurrentUser.Value);
        // The login itself has gone through; only what comes with the profile is missing after the
        // failure.
        Assert.Null(Users.CurrentUserProfile.Value);

        GameEventBus.Instance.Dispatch(new WarmLaunchedEvent());
        _app.Until(() => Users.CurrentUserProfile.Value is not null);
        Assert.True(Users.GetUser(Cleo)!.IsInGroup(UserGroup.BlockedUser));
    }

    [Fact]
    public void Players_are_remembered_for_a_reason_and_asked_for_only_when_their_record_is_old()
    {
        Start("{}");
        _app.Until(() => Users.HasCurrentUser.Value);
        Fetch(UserGroup.CurrentOpponents, Ben);
        Fetch(UserGroup.RecentOpponents, Cleo);
        var asked = _app.Answers.Asked.Count;
        Fetch(UserGroup.CurrentOpponents, Ben);
        // Ben's record is only moments old, so it is used again without a request. After 301
        // seconds it is too old, and exactly one request follows.
        Assert.Equal(asked, _app.Answers.Asked.Count);
        _app.Skip(TimeSpan.FromSeconds(301));
        Fetch(UserGroup.CurrentOpponents, Ben);
        Assert.Equal(asked + 1, _app.Answers.Asked.Count);

        // What is to be remembered must be stored before the restart, so the app runs on for a few
        // seconds first.
        _app.Run(seconds: 6);
        _app = _app.Restart();
        _app.Until(() => Users.IsInitialized.Value);
        Assert.Equal("Ben S.", Users.GetUser(Ben)!.DisplayName);
        // Ben was a current opponent and is kept over the restart; Cleo was only a recent one and
        // isn't.
        Assert.Null(Users.GetUser(Cleo));
        Assert.Equal(_self, Users.CurrentUserId);
    }

    [Fact]
    public void A_record_that_is_kept_for_a_while_never_goes_over_a_newer_one()
    {
        Start("{}");
        _app.Until(() => Users.HasCurrentUser.Value);
        Fetch(UserGroup.CurrentOpponents, Ben);
        // As a list of suggestions brings it.
        Users.MergeUserResponses([
            new()
            {
                Id = Ben,
                BriskoAccountId = new(77),
                Name = "benny",
            },
        ]);
        _app.Answers.Answer("get_users_matching_hqxids", """[{"id":987002,"brisko_account_id":77,"name":"benny"}]""");
        // The record with the name "ben" is still young enough to be used instead of a request. If
        // it were merged again, it would turn "benny" back into "ben".
        Fetch(UserGroup.RecentOpponents, Ben);
        Assert.Equal("benny", Users.GetUser(Ben)!.Name);
    }

    [Fact]
    public void Whoever_loses_the_last_group_is_forgotten_with_all_that_belongs_to_them()
    {
        Start("{}");
        _app.Until(() => Users.HasCurrentUser.Value);
        Fetch(UserGroup.CurrentOpponents, Ben);
        Fetch(UserGroup.Guilds, Ben);
        _app.Get<PresenceManager>().UpdateLastOnlineTime(Ben, TimeUtils.ServerUnix());
        // The set names those who stay in the group, so an empty one takes everybody out. Ben is
        // still in Guilds and therefore stays known until that group is emptied too.
        Users.PruneGroup(UserGroup.CurrentOpponents, new HashSet<HqxId>());
        Assert.True(Users.GetUser(Ben)!.IsInGroup(UserGroup.Guilds));
        Users.PruneGroup(UserGroup.Guilds, new HashSet<HqxId>());
        Assert.Null(Users.GetUser(Ben));
        Assert.Null(_app.Get<ProfileManager>().GetProfile(new Pid(77)));
        // Zero stands for no known time: the one set above has gone together with the user.
        Assert.Equal(0, _app.Get<PresenceManager>().GetLastOnlineTimestamp(Ben));
    }

    [Fact]
    public void Why_somebody_was_suggested_stays_known_after_other_answers()
    {
        Start("{}");
        _app.Until(() => Users.HasCurrentUser.Value);
        // An answer without a reason comes as Invalid and leaves the known one, while a real
        // reason replaces it. So Advanced outlasts the first Invalid, and Rival outlasts the
        // second.
        var reasons = new[] { SourceType.Advanced, SourceType.Invalid, SourceType.Rival, SourceType.Invalid };
        Assert.Equal(
            [SourceType.Advanced, SourceType.Advanced, SourceType.Rival, SourceType.Rival],
            reasons.Select(reason =>
            {
                // Each step builds on the user that the one before has left, so the order of the
                // reasons matters.
                Users.MergeUserResponses([new UserResponse { Id = Ben, SourceSet = new(reason) }], UserGroup.Guilds);
                return Users.GetUser(Ben)!.SourceSet.Value;
            })
        );
    }

    [Fact]
    public void Nobody_is_offered_a_game_with_whom_he_cant_reach()
    {
        Start("""{"blocked_by_users":[]}""");
        _app.Until(() => Users.HasCurrentUser.Value);
        Users.MergeUserResponses([new UserResponse { Id = Ben, Image = "x" }], UserGroup.RecentOpponents);
        Assert.Contains(Users.GetUser(Ben), Users.Friends);
        var older = new TaskCompletionSource();
        // This answer is asked for before Ben is marked and arrives after it. Its empty
        // blocked_by_users list is older than the mark and mustn't take it away.
        _app.Answers.Held = _ => older.Task;
        var fetching = Users.FetchAllUserData();
        Users.MarkOutOfReach(Ben);
        older.SetResult();
        Assert.True(_app.Wait(fetching));
        Assert.DoesNotContain(Users.GetUser(Ben), Users.Friends);
    }

    [Fact]
    public void Who_has_gone_is_no_longer_there()
    {
        Start("{}");
        var presence = _app.Get<PresenceManager>();
        _app.Until(() => Users.HasCurrentUser.Value);
        Fetch(UserGroup.CurrentOpponents, Ben);
        Tell(isOnline: true);
        Assert.True(presence.IsOnline(Ben));
        Tell(isOnline: false);
        Assert.False(presence.IsOnline(Ben));
        // The back end's clock goes a little differently.
        presence.UpdateUsersPresence(new Dictionary<HqxId, long> { [Ben] = TimeUtils.ServerUnix() + 1 });
        Assert.False(presence.IsOnline(Ben));
        _app.Skip(TimeSpan.FromMinutes(1));
        presence.UpdateUsersPresence(new Dictionary<HqxId, long> { [Ben] = TimeUtils.ServerUnix() });
        Assert.True(presence.IsOnline(Ben));

        // The event names the player by Vrid, so Ben must have been fetched before his account can
        // be turned into one.
        void Tell(bool isOnline) =>
            GameEventBus.Instance.Dispatch(
                new HubletPresenceEvent(Users.GetUser(Ben)!.BriskoAccountId.ToVrid(), isOnline)
            );
    }

    [Fact]
    public void One_value_of_the_players_data_is_changed_here_and_there()
    {
        Start("{}");
        _app.Answers.Answer("put_update", "{}");
        Assert.True(_app.Wait(Users.SetAndPersistUserData(UserDataField.PlayingNowOptOut, true)));
        Assert.True(Users.CurrentUser!.UserData.PlayingNowOptOut);
        // The value true is sent as the text "1", and only the changed field is in the body.
        Assert.Equal("""{"playing_now_opt_out":"1"}""", _app.Answers.Bodies("put_update").Single());
        _app.Answers.Answer("put_update", _ => (500, ""));
        // A failed request comes back as false and not as an exception.
        Assert.False(_app.Wait(Users.SetAndPersistUserData(UserDataField.ReferralTier, 2)));
    }

    [Fact]
    public void Two_who_ask_for_the_players_data_at_once_both_get_them()
    {
        // Also makes sure that the manager exists before Play, as it does in Start.
        Assert.Null(Users.CurrentUser);
        _app.Play();
        _app.Until(() => Users.HasCurrentUser.Value);
        var first = Users.FetchAllUserData();
        var second = Users.FetchAllUserData();
        // The second call comes while the first is under way, and it must get a true result of its
        // own and not be turned away.
        Assert.Equal((true, true), (_app.Wait(first), _app.Wait(second)));
    }

    [Fact]
    public void Two_who_want_the_same_players_at_once_ask_for_them_once()
    {
        Start("{}");
        // Waits for the profile and not just for the user, so that requests of the login don't
        // count as asked for here.
        _app.Until(() => Users.CurrentUserProfile.Value is not null);
        var asked = _app.Answers.Asked.Count;
        var answer = new TaskCompletionSource();
        _app.Answers.Held = _ => answer.Task;
        var opponents = Users.FetchUsersAndProfilesByHqxIds(UserGroup.CurrentOpponents, [Ben, Cleo]);
        // The ids come in another order and for another group. The request that is already under
        // way serves both calls, and each still puts the players into its own group.
        var others = Users.FetchUsersAndProfilesByHqxIds(UserGroup.RecentOpponents, [Cleo, Ben]);
        answer.SetResult();
        _app.Until(() => opponents.IsCompleted && others.IsCompleted);
        Assert.Equal(asked + 1, _app.Answers.Asked.Count);
        Assert.True(Users.GetUser(Ben)!.IsInGroup(UserGroup.CurrentOpponents | UserGroup.RecentOpponents));
    }

    [Fact]
    public void Nothing_of_a_player_is_left_for_the_next()
    {
        Start("{}");
        _app.Until(() => Users.HasCurrentUser.Value);
        Fetch(UserGroup.CurrentOpponents, Ben);
        GameEventBus.Instance.Dispatch(new UserLoggedOutEvent());
        Assert.Null(Users.CurrentUser);
        Assert.False(Users.HasCurrentUser.Value);
        Assert.Null(Users.GetUser(Ben));
        // Looked up by both ids, since a user left behind under either would still be found by the
        // next player.
        Assert.Null(Users.GetUser(new Pid(77)));
    }

    /// <summary>
    /// Waits until the fetch has ended, whatever its result; the tests look at the users
    /// themselves.
    /// </summary>
    private void Fetch(UserGroup group, HqxId id)
    {
        var fetching = Users.FetchUsersAndProfilesByHqxIds(group, [id]);
        _app.Until(() => fetching.IsCompleted);
    }

    /// <summary>
    /// The answers have to be set before Play, because the login already asks for them. The text in
    /// data is the answer to get_user_data.
    /// </summary>
    private void Start(string data, bool answerBlocked = true)
    {
        if (answerBlocked)
            _app.Answers.Answer("get_blocked_list", "{}");
        _app.Answers.Answer("get_user_data", data);
        _app.Answers.Answer("post_users_presence", "{}");
        // Built only when asked for, as the player's id, which is part of the key, isn't known
        // before the login.
        _app.Answers.Answer("get_pellow_stats", _ =>
            (200, $$$"""{"{{{_app.Get<LoginManager>().HqxId}}}_WordGame":{"totalMoves":3}}""")
        );
        _app.Answers.Answer("get_users_matching_hqxids", request => (200, Records(request.Parameters!["hqx_ids"]!)));
        Assert.Null(Users.CurrentUser);
        _self = _app.Play();
    }

    /// <summary>
    /// Makes one record for each id in the comma-separated list. Any id but Ben's and Cleo's is
    /// taken for the player himself and gets his account, so a test with a third player needs a
    /// line of its own here.
    /// </summary>
    private string Records(string ids) =>
        $"[{string.Join(',', ids.Split(',').Select(id => id switch
        {
            "987002" => """{"id":987002,"brisko_account_id":77,"name":"ben","first_name":" Ben","last_name":"Smith"}""",
            "987003" => """{"id":987003,"brisko_account_id":78,"name":"cleo"}""",
            _ => $$"""{"id":{{id}},"brisko_account_id":{{_app.Get<LoginManager>().Pid}},"first_name":"Ann","last_name":"Lee"}""",
        }))}]";
}
