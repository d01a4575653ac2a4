using Brisko.Core.Net;
using Lightbox;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Two people race by good moves in their games.</summary>
public sealed class RaceTest : TwoPlayersTest
{
    // A Monday of a week with an even number.
    public RaceTest()
        : base(new DateTimeOffset(2026, 3, 16, 12, 0, 0, TimeSpan.Zero)) { }

    [Fact]
    public async Task People_meet_in_one_race_and_who_is_first_gets_the_box()
    {
        var first = await Start(0);
        Assert.Equal((0, 5), ((int)first.tier, ((JArray)first.leaderboard.rankings).Count));
        Assert.Equal((long)first.leaderboard.id, (long)(await Start(0)).leaderboard.id);
        var second = await Start(1);
        Assert.Equal((long)first.leaderboard.id, (long)second.leaderboard.id);
        Assert.Equal(5, ((JArray)second.leaderboard.rankings).Count);

        var points = 0;
        var game = await Open();
        while (points < 4)
        {
            _time.Advance(TimeSpan.FromMinutes(1));
            var score = (int)(await Move(game, 0))["move"]!["points"]!;
            points += score >= 10 ? 1 : 0;
            Assert.Equal(points, Math.Max(Steps(await Show(0), 0), Steps(await Show(1), 0)));
            if (points < 4)
                await Swap(game);
        }
        var won = await Show(0);
        Assert.Equal(("won", 1), ((string)won.leaderboard.status, (int)won.tier));
        Assert.Equal("lost", (string)(await Show(1)).leaderboard.status);
        Assert.Equal((1, 0), (await CountBoxes(0), await CountBoxes(1)));
        Assert.Equal((1, 0), ((int)(await Start(0)).leaderboard.tier, (int)(await Start(1)).leaderboard.tier));
    }

    [Fact]
    public async Task Partners_make_steps_and_one_wins_when_nobody_else_does()
    {
        var race = await Start(0);
        var lost = 0;
        // They play their games on another thread.
        var patience = new Patience();
        SpinWait.SpinUntil(() => HaveSteps() || patience.IsOver());
        Assert.True(HaveSteps());
        // Races that nobody wins end with the event.
        for (var hours = 0; hours < 60; hours += 4)
        {
            _time.Advance(TimeSpan.FromHours(4));
            await _phones[0].Return();
            race = await Show(0);
            lost = Math.Max(lost, ((JArray)race.leaderboard.rankings).Max(racer => (int)racer["score"]!));
        }
        Assert.InRange(lost, 1, 4);
        Assert.Equal(lost == 4 ? "lost" : null, (string?)race.leaderboard.status);
    }

    [Fact]
    public async Task The_last_race_can_be_won_three_times()
    {
        await Start(0);
        for (var wins = 1; wins <= 4; wins++)
        {
            _backend.Do(call => call.Data.Run($"update races set winner = {_players[0].Value} where winner is null"));
            var race = await Start(0);
            Assert.Equal(
                (Math.Min(wins, 2), Math.Max(0, wins - 2)),
                ((int)race.leaderboard.tier, (int)race.final_tier_wins_completed)
            );
        }
        _backend.Do(call => call.Data.Run($"update races set winner = {_players[0].Value} where winner is null"));
        Assert.Equal(409, (await _phones[0].Ask(WebMethod.Post, "hqx/dozi_rodo/start", new { })).Status);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(60, 0)]
    public async Task The_last_word_wins_if_it_was_on_its_way_when_the_event_ended(int secondsLater, int boxes)
    {
        var (_, told) = await _phones[0].Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=DoziRodoChallenge");
        long end = told.challenges[0].ended_at;
        _time.Advance(DateTimeOffset.FromUnixTimeSeconds(end - 60) - _time.GetUtcNow());
        await _phones[0].Return();
        await Start(0);
        var game = await Open();
        _backend.Do(call =>
            call.Data.Run(
                $"""
                update racers set steps = iif(player = {_players[0].Value}, {$"{end - 9} {end - 8} {end - 7}"}, '')
                """
            )
        );
        _time.Advance(TimeSpan.FromSeconds(60 + secondsLater));
        Assert.InRange((int)(await Move(game, 0))["move"]!["points"]!, 10, int.MaxValue);
        Assert.Equal(boxes, await CountBoxes(0));
    }

    [Fact]
    public async Task There_is_no_race_in_other_weeks()
    {
        _time.Advance(TimeSpan.FromDays(7));
        foreach (var phone in _phones)
            await phone.Return();
        Assert.Equal(409, (await _phones[0].Ask(WebMethod.Post, "hqx/dozi_rodo/start", new { })).Status);
    }

    private bool HaveSteps()
    {
        var count = 0L;
        _backend.Do(call => count = call.Data.Number($"select count(*) from racers where steps <> ''") ?? 0);
        return count > 0;
    }

    private int Steps(dynamic race, int player) =>
        (int)
            ((JArray)race.leaderboard.rankings).Single(racer => (long)racer["id"]! == _players[player].Value)["score"]!;

    private async Task<dynamic> Start(int player)
    {
        var answer = await _phones[player]
            .Await(_phones[player].Client.RequestString("hqx/dozi_rodo/start", WebMethod.Post, "{}"));
        Assert.Equal(200, (int)answer.Response!.HtmlStatus);
        return await Show(player);
    }

    private async Task<dynamic> Show(int player) =>
        (await _phones[player].Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=DoziRodoChallenge"))
            .Answer
            .challenges[0]
            .dozi_rodo_data;

    private async Task<long> Open()
    {
        var (status, game) = await _phones[0]
            .Ask(WebMethod.Post, "hqx/games", new { create_type = "Discover", opponent_id = _players[1].Value });
        Assert.True(status == 200, $"{game}");
        return game.id;
    }

    /// <summary>The other plays too, but not in the race.</summary>
    private async Task Swap(long game)
    {
        _backend.Do(call => call.Data.Run($"update racers set steps = '' where player = {_players[1].Value}"));
        await Move(game, 1);
        _backend.Do(call => call.Data.Run($"update racers set steps = '' where player = {_players[1].Value}"));
    }

    private async Task<int> CountBoxes(int player)
    {
        var (_, inventory) = await _phones[player].Ask(WebMethod.Get, "hqx/inventory_items");
        return ((JArray)inventory.claimable_items).Count(item =>
            (string?)item["data"]!["claim_type"] == "DoziRodoChallenge"
        );
    }
}
