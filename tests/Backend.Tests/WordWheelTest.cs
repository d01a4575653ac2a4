using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Tests;

/// <summary>Ann has the word wheels of a week on its Friday.</summary>
public sealed class WordWheelTest() : OnePlayerTest(new DateTimeOffset(2026, 3, 13, 12, 0, 0, TimeSpan.Zero))
{
    [Fact]
    public async Task A_wheel_that_somebody_tells_of_twice_counts_once()
    {
        var (_, answer) = await _phone.Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=CasualGamesChallenge");
        var week = ((JArray)answer.challenges).Single();
        var first = week["progress"]![0]!["game_data"]!["puzzles"]![0]!;
        var solved = new { number = 1, moves = first["board"]!["wordObjs"]!.Select(static word => (string)word[0]!) };
        var (status, _) = await _phone.Ask(
            WebMethod.Post,
            "hqx/casual_games/record_progress",
            new { challenge_id = (long)week["id"]!, game_data = new { puzzles = new[] { solved, solved, solved } } }
        );
        Assert.Equal(200, status);
        _backend.Do(call =>
        {
            var today = GameDay.Of(call.Now);
            Assert.Equal(1, GoalDeeds.Count(call, _ann, ChallengeGoalType.CasualGames, today, today.AddDays(1)));
        });
    }

    [Fact]
    public async Task Nobody_solves_all_wheels_in_no_time()
    {
        var (_, answer) = await _phone.Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=CasualGamesChallenge");
        var week = ((JArray)answer.challenges).Single();
        var solved = week["progress"]![0]!["game_data"]!["puzzles"]!
            .Select(static wheel => new
            {
                number = (int)wheel["number"]!,
                moves = wheel["board"]!["wordObjs"]!.Select(static word => (string)word[0]!).ToList(),
            })
            .ToList();
        Assert.Equal(422, await Send());
        _time.Advance(TimeSpan.FromSeconds(solved.Sum(static wheel => wheel.moves.Count)));
        Assert.Equal(200, await Send());

        async Task<int> Send() =>
            (
                await _phone.Ask(
                    WebMethod.Post,
                    "hqx/casual_games/record_progress",
                    new { challenge_id = (long)week["id"]!, game_data = new { puzzles = solved } }
                )
            ).Status;
    }

    /// <summary>As it came too late for its wheel there.</summary>
    [Fact]
    public async Task A_letter_that_was_paid_for_in_one_week_counts_in_the_next_beside_its_gift()
    {
        _backend.Do(call => call.Feature<Wallet>().Give(call, _ann, "lxo2_store_ftue", "gift"));
        var last = await FindWeek();
        var (status, _) = await _phone.Ask(
            WebMethod.Post,
            $"hqx/casual_games/power_up?challenge_id={last["id"]}",
            new { }
        );
        Assert.Equal(200, status);
        _time.Advance(TimeSpan.FromDays(7));
        await _phone.Return();
        var week = await FindWeek();
        var word = week["progress"]![0]!["game_data"]!["puzzles"]![0]!["board"]!["wordObjs"]![0]!;
        var isDown = (int)word[3]! == 1;
        var letters = Enumerable
            .Range(0, 3)
            .Select(step => new { x = (int)word[1]! + (isDown ? 0 : step), y = (int)word[2]! + (isDown ? step : 0) });
        await _phone.Ask(
            WebMethod.Post,
            "hqx/casual_games/record_progress",
            new
            {
                challenge_id = (long)week["id"]!,
                game_data = new { puzzles = new[] { new { number = 1, moves = letters } } },
            }
        );
        var counted = (await FindWeek())["progress"]![0]!["game_data"]!["puzzles"]![0]!["moves"]!;
        Assert.Equal(2, counted.Count());
    }

    private async Task<JToken> FindWeek()
    {
        var (_, answer) = await _phone.Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=CasualGamesChallenge");
        return ((JArray)answer.challenges).Last();
    }
}
