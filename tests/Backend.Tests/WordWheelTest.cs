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
}
