/*
 * Checks whom discover_candidates puts forward to a player: as a candidate, as match of the day or
 * as a friend to start a game with. A test sets the scene through requests, through rows written
 * straight into plays, results, restrictions or games, and through an Ear, which logs a phone in
 * as being there. It then asks as Ann, or as Ben where his list matters, and looks the other
 * player up by id, mostly with SourceOf. Backend and phones are new for each test case.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

public sealed class SuggestionTest : IDisposable
{
    private readonly LocalBackend _backend = LocalBackend.Start(new BackendOptions { Content = TestContent.Backend });
    private readonly Phone _ann;
    private readonly Phone _ben;

    public SuggestionTest()
    {
        _ann = new Phone(_backend);
        _ben = new Phone(_backend);
    }

    [Fact]
    public async Task Everybody_is_suggested_who_is_free_and_wants_to_play()
    {
        await _ann.Play();
        var ben = await _ben.Play();
        // One move is enough to make Ben a candidate although he isn't connected; with none he
        // would be left out, as the case (false, 0, false) of the next test shows.
        MakeMoves(ben, moves: 1, points: 10);
        var all = await Suggest();
        Assert.Equal("beginner", SourceOf(all, ben));
        // A user without a level casts to null, and null < 10 is false, so only users who carry a
        // level count towards the three.
        Assert.True(all.Count(user => (int?)user["level"] < 10) >= 3);
        Assert.All(all, user => Assert.NotNull((string?)user["image"]));
        Assert.Null(SourceOf(all, 1100));

        // 4711 is an id for which this test makes no player. The request must still succeed, which
        // Suggest asserts, and Ben's source changes from "beginner" to "new_friends".
        var friend = new[] { new { id = ben, timestamp = 5 }, new { id = 4711, timestamp = 5 } };
        Assert.Equal("new_friends", SourceOf(await Suggest(new { new_friends = friend }), ben));

        // Opting out outweighs being named as a new friend, and it can be undone: the next update
        // brings Ben back.
        await _ben.Ask(WebMethod.Put, "hqx/update", new { playing_now_opt_out = true });
        Assert.Null(SourceOf(await Suggest(new { new_friends = friend }), ben));
        await _ben.Ask(WebMethod.Put, "hqx/update", new { playing_now_opt_out = false });
        Assert.NotNull(SourceOf(await Suggest(), ben));

        // Once Ann has a game with Ben he is no longer suggested to her.
        await _ann.Ask(WebMethod.Post, "hqx/games", new { create_type = "Discover", opponent_id = ben });
        Assert.Null(SourceOf(await Suggest(), ben));
    }

    /// <summary>Two who begin at the same time find each other, and a guest who has only looked in leaves nobody waiting.</summary>
    [Theory]
    [InlineData(false, 0, false)]
    [InlineData(true, 0, true)]
    [InlineData(false, 1, true)]
    public async Task A_stranger_is_suggested_who_is_there_or_has_played_before(
        bool isThere,
        int moves,
        bool isSuggested
    )
    {
        await _ann.Play();
        var ben = await _ben.Play();
        MakeMoves(ben, moves, points: 10);
        // The Ear has to stay open while Ann asks, since being logged in is all that sets the
        // second case apart from the first. The using declaration holds it until the method ends.
        using var ear = new Ear(_backend);
        if (isThere)
            await ear.LogIn(_ben);
        var (_, answer) = await _ann.Ask(WebMethod.Post, "hqx/users/discover_candidates", new { motd_sort = 2 });
        // Ben must be both candidate and match of the day, or neither. Comparing pairs shows both
        // values when the test fails.
        Assert.Equal(
            (isSuggested, isSuggested),
            (SourceOf(answer.candidates, ben) is not null, (int)answer.match_of_the_day.user.id == ben)
        );
    }

    /// <param name="isThere">Whether she still thinks about her first move after an hour.</param>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_invites_somebody_stays_in_his_list_until_her_first_move_and_both_get_one_game_while_she_is_there(
        bool isThere
    )
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        MakeMoves(ann, moves: 1, points: 10);
        var (_, game) = await _ann.Ask(
            WebMethod.Post,
            "hqx/games",
            new { create_type = "Discover", opponent_id = ben }
        );
        using var ear = new Ear(_backend);
        if (isThere)
            await ear.LogIn(_ann);
        // Moves the game's creation back by 3600 seconds, so Ben asks an hour after Ann's
        // invitation without the test waiting.
        _backend.Do(static call => call.Data.Run($"update games set created = created - 3600"));
        Assert.NotNull(SourceOf(await SuggestToBen(), ann));
        var (_, same) = await _ben.Ask(
            WebMethod.Post,
            "hqx/games",
            new { create_type = "Discover", opponent_id = ann }
        );
        // While Ann is there, Ben's own invitation gives him the game she created, so the ids
        // agree. When she isn't, he gets another game, and the rest of the test doesn't apply.
        Assert.Equal(isThere, (long)game.id == (long)same.id);
        if (!isThere)
            return;

        // Ann's first move, index 0, is what takes her out of Ben's list; until then the open game
        // alone did not.
        await _ann.Insist(
            WebMethod.Post,
            "hqx/moves",
            new
            {
                game_type = "WordGame",
                move = new
                {
                    game_id = (long)game.id,
                    user_id = ann,
                    move_index = 0,
                },
            }
        );
        Assert.Null(SourceOf(await SuggestToBen(), ann));

        async Task<JArray> SuggestToBen() =>
            (await _ben.Ask(WebMethod.Post, "hqx/users/discover_candidates", new { })).Answer.candidates;
    }

    [Fact]
    public async Task Who_may_not_play_is_suggested_to_nobody_and_never_online()
    {
        await _ann.Play();
        var ben = await _ben.Play();
        using var ear = new Ear(_backend);
        await ear.LogIn(_ben);
        // The 5 written to active serves as a marker. Ben is connected through the Ear, yet while
        // he is restricted presence must go on reporting this stored value; once the restriction
        // is deleted it must report something else.
        _backend.Do(call =>
        {
            call.Data.Run($"update players set active = 5 where id = {ben}");
            call.Data.Run($"insert into restrictions (player, status) values ({ben}, 423)");
        });
        var request = new { new_friends = new[] { new { id = ben, timestamp = 5 } }, motd_sort = 2 };
        var (_, answer) = await _ann.Ask(WebMethod.Post, "hqx/users/discover_candidates", request);
        Assert.Null(SourceOf(answer.candidates, ben));
        Assert.NotEqual(ben, (int)answer.match_of_the_day.user.id);
        Assert.Equal(5, await LastThere());

        _backend.Do(call => call.Data.Run($"delete from restrictions"));
        Assert.NotNull(SourceOf(await Suggest(request), ben));
        Assert.NotEqual(5, await LastThere());

        // The answer has the player's id as its key, so the same number goes into the query and
        // the index.
        async Task<long> LastThere() =>
            (long)(await _ann.Ask(WebMethod.Post, $"hqx/users/presence?ids={ben}")).Answer[$"{ben}"];
    }

    /// <summary>
    /// The values are Ann's moves, the points of each move and the number of suggestions expected.
    /// Fifteen moves of 6 points leave 2 partners, while fifteen of 12 leave 7.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 6)]
    [InlineData(15, 6, 2)]
    [InlineData(15, 12, 7)]
    [InlineData(40, 20, 12)]
    public async Task Partners_are_suggested_whom_the_player_can_beat_now_and_then(int moves, int points, int partners)
    {
        MakeMoves(await _ann.Play(), moves, points);
        // Ben never plays here, so no level is checked for him. The cast to int throws on a user
        // without a level, so the test also demands that each suggestion has one.
        var levels = (await Suggest()).Select(static user => (int)user["level"]!).Order().ToList();
        Assert.Equal(partners, levels.Count);
        // Two partners of level 1 remain in each case. With 15 moves of 6 points they are the
        // whole list.
        Assert.Equal([1, 1], levels.Take(2));
    }

    [Fact]
    public async Task Nobody_hopeless_takes_the_turn_of_the_one_easy_partner_who_is_free()
    {
        MakeMoves(await _ann.Play(), moves: 40, points: 6);
        var partners = TestContent.Backend.Rows<Partner>().Where(static partner => partner.IsOffered);
        // A running game takes a partner out of the suggestions, so after this loop Maya is the
        // only easy one still free.
        foreach (var partner in partners.Where(static partner => partner is { IsEasy: true, Name: not "Maya" }))
            await _ann.Ask(WebMethod.Post, "hqx/games", new { create_type = "Discover", opponent_id = partner.Id });
        var maya = partners.Single(static partner => partner.Name == "Maya").Id;
        // Maya is also named in motd_exclusions. She must become match of the day all the same,
        // because she is the only candidate left.
        var request = new { motd_sort = 2, motd_exclusions = new[] { maya } };
        var (_, answer) = await _ann.Ask(WebMethod.Post, "hqx/users/discover_candidates", request);
        Assert.Equal(maya, (long)answer.match_of_the_day.user.id);
        Assert.Equal(maya, (long)Assert.Single((JArray)answer.candidates)["id"]!);
    }

    /// <summary>Ann plays German first, and then English.</summary>
    [Theory]
    [InlineData("de", "de", true, false, true)]
    [InlineData("fr", "fr en", true, false, true)]
    [InlineData("fr", "fr", false, false, false)]
    [InlineData("fr", "fr", false, true, true)]
    [InlineData("de", "de", true, false, false, true)]
    [InlineData("de", "de", true, true, true, true)]
    public async Task Strangers_are_suggested_who_play_a_language_of_the_player_unless_he_wants_none(
        string first,
        string all,
        bool isMatch,
        bool haveMet,
        bool isSuggested,
        bool hasOptedOut = false
    )
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        MakeMoves(ben, moves: 1, points: 10);
        // Ann shares English with a Ben who has "fr en", so he is candidate and match. With "fr"
        // alone nothing is shared: only an earlier game brings him into the list, and never as
        // match of the day. If she opts out, a stranger who plays German disappears too, but one
        // she has met stays.
        await _ann.Ask(
            WebMethod.Put,
            "hqx/update",
            new
            {
                locale = "de",
                enabled_locales = new[] { "en", "de" },
                playing_now_opt_out = hasOptedOut,
            }
        );
        await _ben.Ask(WebMethod.Put, "hqx/update", new { locale = first, enabled_locales = all.Split(' ') });
        // A finished game between the two is what counts as having met. The insert names no
        // columns, so the values depend on the table's column order.
        if (haveMet)
            _backend.Do(call =>
                call.Data.Run($"insert into results values ({ann}, {ben}, 1, {call.Unix}, 9, 8, 1, 1)")
            );
        var (_, answer) = await _ann.Ask(WebMethod.Post, "hqx/users/discover_candidates", new { motd_sort = 2 });
        Assert.Equal(
            (isSuggested, isSuggested && isMatch),
            (SourceOf(answer.candidates, ben) is not null, (int)answer.match_of_the_day.user.id == ben)
        );
    }

    [Fact]
    public async Task Whom_the_player_has_met_is_suggested_however_many_strangers_came_since()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        _backend.Do(call =>
        {
            // Ben gets only a result and no moves, so having met Ann is his one claim to a place
            // in the list.
            call.Data.Run($"insert into results values ({ann}, {ben}, 1, {call.Unix}, 9, 8, 1, 1)");
            // The recursion starts at 5000 and adds 1 as long as the id is below 6999, which gives
            // 2000 accounts, 5000 to 6999.
            call.Data.Run(
                $"""
                with recursive numbers (id) as (select 5000 union all select id + 1 from numbers where id < 6999)
                insert into accounts (id, created) select id, 0 from numbers
                """
            );
            // The join has Ben's row as its only match, so each new account becomes one player
            // with a copy of his profile. Their time lies one second after now, which makes them
            // all more recent than Ben. Accounts have to be inserted first, since the select reads
            // them.
            call.Data.Run(
                $"""
                insert into players
                select accounts.id, 'Guest ' || accounts.id, 0, {call.Unix
                    + 1}, profile, cast(json_object('locale', 'fr') as blob)
                from accounts join players on players.id = {ben} where accounts.id >= 5000
                """
            );
        });
        Assert.NotNull(SourceOf(await Suggest(), ben));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(4, true)]
    public async Task A_friend_is_suggested_for_a_game_some_days_after_the_last_one(int days, bool isSuggested)
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        // Dates the last game by the given number of days. After one day the friend is held back
        // and after four he is offered, so the limit lies somewhere between.
        _backend.Do(call =>
            call.Data.Run(
                $"insert into results values ({ann}, {ben}, 1, {call.Now.AddDays(-days).ToUnixTimeSeconds()}, 9, 8, 1, 1)"
            )
        );
        var (_, answer) = await _ann.Ask(
            WebMethod.Post,
            "hqx/users/discover_candidates",
            new { autostart_friends = true }
        );
        Assert.Equal(isSuggested, ((JArray)answer.autostart_friends).Any(friend => (int)friend["id"]! == ben));
    }

    [Fact]
    public async Task Whom_the_player_has_muted_is_put_forward_in_no_way_until_he_is_heard_again()
    {
        var (ann, ben) = (await _ann.Play(), await _ben.Play());
        // Four days is long enough for autostart_friends to offer Ben, as the test above shows. A
        // fresher result could close that way before he is muted.
        _backend.Do(call =>
            call.Data.Run(
                $"insert into results values ({ann}, {ben}, 1, {call.Now.AddDays(-4).ToUnixTimeSeconds()}, 9, 8, 1, 1)"
            )
        );
        Assert.Equal((true, true, true), await WaysToBen());
        // Muting goes by the identifier that PidOf derives from the player's id, not by the id
        // itself.
        var whom = new { offensiveVRIDs = new[] { Accounts.PidOf(new(ben)).Value } };
        await _ann.Insist(WebMethod.Post, "conversation/ignoreUsers", whom);
        Assert.Equal((false, false, false), await WaysToBen());
        await _ann.Insist(WebMethod.Post, "conversation/acknowledgeUsers", whom);
        // Somebody else has become the day's match.
        Assert.Equal((true, false, true), await WaysToBen());

        // Opens all three ways to Ben in a single request and reports, in this order, whether he
        // came as candidate, as match of the day and as friend to start a game with.
        async Task<(bool, bool, bool)> WaysToBen()
        {
            var (_, answer) = await _ann.Ask(
                WebMethod.Post,
                "hqx/users/discover_candidates",
                new
                {
                    new_friends = new[] { new { id = ben, timestamp = 5 } },
                    motd_sort = 2,
                    autostart_friends = true,
                }
            );
            return (
                SourceOf(answer.candidates, ben) is not null,
                (int)answer.match_of_the_day.user.id == ben,
                ((JArray)answer.autostart_friends).Any(friend => (int)friend["id"]! == ben)
            );
        }
    }

    public void Dispose()
    {
        _ann.Dispose();
        _ben.Dispose();
        _backend.Dispose();
    }

    /// <summary>
    /// Writes the moves straight into plays, so no game has to be played; opponent and game are
    /// fixed numbers. With moves at 0 nothing is written and the player stays one who has only
    /// looked in. SO stands in a hole without SQL quotes, because Run takes the holes as values.
    /// </summary>
    private void MakeMoves(int player, int moves, int points) =>
        _backend.Do(call =>
        {
            for (var move = 0; move < moves; move++)
                call.Data.Run(
                    $"""
                    insert into plays (player, opponent, game, time, points, words, tiles, dl, tl, dw, tw)
                    values ({player}, 1002, 7, {call.Unix}, {points}, {"SO"}, 2, 0, 0, 0, 0)
                    """
                );
        });

    /// <summary>
    /// Asks as Ann. Without a request an empty object is sent, and any status but 200 fails here,
    /// before a test can mistake an error for an empty list.
    /// </summary>
    private async Task<JArray> Suggest(object? request = null)
    {
        var (status, answer) = await _ann.Ask(WebMethod.Post, "hqx/users/discover_candidates", request ?? new { });
        Assert.Equal(200, status);
        return answer.candidates;
    }

    /// <summary>
    /// Gives null when the id isn't in the list, which the tests read as "not suggested".
    /// SingleOrDefault throws if an id occurs twice, so each lookup also checks that nobody is
    /// suggested double.
    /// </summary>
    private static string? SourceOf(JArray users, int id) =>
        (string?)users.SingleOrDefault(user => (int)user["id"]! == id)?["source_set"];
}
