/*
 * Checks the opponent whom the backend suggests for a day, and the box that playing against this
 * person brings. The tests use the two phones and players of the base class, with player 0 as the
 * one who asks unless another is named. Suggest fetches the suggestion, Ask sends requests that
 * must succeed, and CountBoxes looks at the claimable items. Days pass by moving the clock and
 * letting the phones return.
 */
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Simulation.Moves;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Once a day the back end suggests an opponent.</summary>
public sealed class MatchOfTheDayTest : TwoPlayersTest
{
    /// <summary>
    /// Counts one player's moves. As the two take turns, a test needs twice as many moves in the
    /// game.
    /// </summary>
    private const int MovesForBox = 6;

    [Fact]
    public async Task It_stays_for_the_day_and_another_one_follows()
    {
        using var ear = new Ear(_backend);
        await ear.LogIn(_phones[1]);
        var met = new List<long>();
        for (var day = 0; day < 4; day++)
        {
            var match = await Suggest(met);
            // The second request of the day must repeat the answer; only then does the match join
            // the exclusions that the following days send along.
            Assert.Equal(match, await Suggest(met));
            Assert.DoesNotContain(match, met);
            met.Add(match);
            _time.Advance(TimeSpan.FromDays(1));
            await _phones[0].Return();
        }
        Assert.Equal(_players[1].Value, met[0]);
    }

    [Fact]
    public async Task It_stays_though_the_player_has_got_too_weak_for_it_since()
    {
        var strongest = TestContent.Backend.Rows<Partner>().MaxBy(PartnerRecord.PointsOf)!.Id;
        // Writes today's match straight into the table, so that the request finds one that is
        // already settled. The day is the number of whole days since the Unix epoch: 172800
        // seconds give day 2.
        _backend.Do(call =>
            call.Data.Run(
                $"""
                insert into day_matches (player, day, opponent)
                values ({_players[0].Value}, {call.Unix / TimeSpan.SecondsPerDay}, {strongest})
                """
            )
        );
        Assert.Equal(strongest, await Suggest([]));
    }

    /// <summary>
    /// The body lacks motd_sort, which Suggest always sends.
    /// </summary>
    [Fact]
    public async Task Nobody_is_suggested_to_whoever_does_not_ask() =>
        Assert.Null((await Ask("users/discover_candidates", new { })).match_of_the_day);

    [Theory]
    [InlineData("Motd", 1)]
    [InlineData("Discover", 0)]
    public async Task Six_moves_in_the_game_with_him_bring_one_box(string createType, int boxes)
    {
        await Suggest([]);
        long game = (await Ask("games", new { create_type = createType, opponent_id = _players[1].Value })).id;
        // Player 0 makes the even moves, so his sixth is move 10 and the box shows from the check
        // before move 11. Two further moves, his seventh among them, must not bring a second one.
        for (var move = 0; move < 2 * MovesForBox + 2; move++)
        {
            // Another device may ask again.
            await Ask("users/discover_candidates", new { motd_sort = 2 });
            Assert.Equal(move > 2 * (MovesForBox - 1) ? boxes : 0, await CountBoxes());
            await Move(game, move % 2);
        }
        Assert.Equal(boxes, await CountBoxes());
    }

    /// <summary>Whoever was away for weeks meets a practice partner, whom nobody has suggested here.</summary>
    [Fact]
    public async Task One_game_a_day_counts_whoever_the_opponent_is()
    {
        for (var day = 0; day < 2; day++)
        {
            // Begins two games a day, against 1001 and then 1002. The first is the one that
            // counts, so after two days there must be two rows for 1001 that have a game.
            for (var game = 0; game < 2; game++)
                await Ask("games", new { create_type = "Motd", opponent_id = 1001 + game });
            _time.Advance(TimeSpan.FromDays(1));
            await _phones[0].Return();
        }
        var games = 0L;
        _backend.Do(call =>
            games = call.Data.Number($"select count(*) from day_matches where opponent = 1001 and game is not null")
                ?? 0
        );
        Assert.Equal(2, games);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(3, true)]
    public async Task Whoever_has_lost_three_in_a_row_meets_an_easy_partner(int lost, bool isEasy)
    {
        // Each day both players move once and then player 0 resigns, which gives him one loss a
        // day.
        for (var day = 0; day < lost; day++)
        {
            long game = (await Ask("games", new { create_type = "Motd", opponent_id = _players[1].Value })).id;
            await Move(game, 0);
            await Move(game, 1);
            // Any playable move serves as the carrier; the special value in FromX turns it into a
            // resignation.
            var resignation = FindMove(game, 0);
            resignation.FromX = BoardConstants.MetaMoveResign;
            await Ask("moves", new { move = resignation });
            await GoToNextDay();
        }
        var met = new HashSet<string>();
        // Twenty days give enough suggestions to tell the cases apart: after three losses no other
        // name may turn up, after two at least one must.
        for (var day = 0; day < 20; day++)
        {
            // The only other person was it lately.
            var match = await Suggest([_players[1].Value]);
            met.Add(TestContent.Backend.Rows<Partner>().First(partner => partner.Id == match).Name);
            await GoToNextDay();
        }
        Assert.Equal(isEasy, met.IsSubsetOf(["Hoot", "Maya", "Lotte"]));
    }

    /// <summary>They were suggested to each other, and neither knows yet that the other has asked.</summary>
    [Theory]
    [InlineData("Motd", "AtuxMotd", 1)]
    [InlineData("AutostartFriends", "AutostartFriends", 0)]
    public async Task Two_who_ask_for_each_other_begin_one_game(string first, string second, int boxes)
    {
        long game = (await Ask("games", new { create_type = first, opponent_id = _players[1].Value })).id;
        // The second request comes from the other player and must return the game that exists
        // instead of opening another.
        var same = await Ask("games", new { create_type = second, opponent_id = _players[0].Value }, player: 1);
        Assert.Equal(game, (long)same.id);
        // Twelve moves are six for each, so with the Motd types both players get a box of their
        // own.
        for (var move = 0; move < 2 * MovesForBox; move++)
            await Move(game, move % 2);
        Assert.Equal((boxes, boxes), (await CountBoxes(), await CountBoxes(player: 1)));
    }

    private async Task GoToNextDay()
    {
        _time.Advance(TimeSpan.FromDays(1));
        await _phones[0].Return();
        await _phones[1].Return();
    }

    private async Task<long> Suggest(List<long> before) =>
        (await Ask("users/discover_candidates", new { motd_sort = 2, motd_exclusions = before }))
            .match_of_the_day
            .user
            .id;

    private async Task<dynamic> Ask(string path, object body, int player = 0)
    {
        var (status, answer) = await _phones[player].Ask(WebMethod.Post, $"hqx/{path}", body);
        // Shows the backend's answer when a request fails, before a test goes on with missing
        // fields.
        Assert.True(status == 200, $"{answer}");
        return answer;
    }

    private async Task<int> CountBoxes(int player = 0)
    {
        var (_, inventory) = await _phones[player].Ask(WebMethod.Get, "hqx/inventory_items");
        // Nothing here claims the boxes, so they pile up and a box given twice would show as 2.
        return ((JArray)inventory.claimable_items).Count(item => (string?)item["data"]!["claim_type"] == "motd_reward");
    }
}
