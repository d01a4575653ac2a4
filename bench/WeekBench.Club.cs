/*
 * Plays the solo ladders and the club's other pastimes for the simulated player, and prints the
 * trophies they bring. Play calls PlaySolo and JoinForClub on the days he plays, and Run calls
 * PrintTrophies once the two weeks are over. Games and puzzles go through the phone and the seat
 * as requests, while some trophies are added straight in the back end.
 */
using System.Text.RegularExpressions;
using Brisko.Core.Net;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Tests;
using Lexaloo.Wire;
using Newtonsoft.Json.Linq;
using BackendClubs = Lexaloo.Backend.Clubs;

namespace Lexaloo.Bench;

// What the player wins for his club.
internal sealed partial class WeekBench
{
    /// <summary>
    /// Play also takes these off the day's moves: three solo games use 15 of 50, which leaves 35
    /// for other games.
    /// </summary>
    private const int SoloMoves = 5;

    private static readonly HqxId SoloOpponent = new(1073);

    /// <summary>
    /// Takes the day out of a trophy's source, so that "word of the hour 3" and "word of the hour
    /// 4" fall into one group.
    /// </summary>
    [GeneratedRegex("[0-9]+")]
    private static partial Regex Numbers();

    private async Task PlaySolo(int day)
    {
        for (var game = 0; JoinsIn(day) && game < _player.SoloGames; game++)
            await PlaySoloGame();
    }

    /// <summary>Against the first opponent who isn't beaten yet, else who has stars left.</summary>
    private async Task PlaySoloGame()
    {
        var ladders = (JArray)
            (await _phone.Ask(WebMethod.Get, "hqx/users/challenges?challenge_types=SoloSeriesChallenge"))
                .Answer
                .challenges;
        // A goal without an attempt counts as 0 stars. False sorts before true, so goals not
        // completed come first, and within both groups the order of the ladders is kept.
        var goals =
            from ladder in ladders
            from goal in ladder["progress"]!.Index()
            let stars = (int?)goal.Item["attempt_meta"]?["stars"] ?? 0
            where stars < Lexaloo.Wire.SoloOpponent.MostStars
            orderby (bool?)goal.Item["completed"] == true
            select new { challenge_id = (int)ladder["id"]!, goal_index = goal.Index };
        foreach (var goal in goals)
        {
            var (status, game) = await _phone.Ask(
                WebMethod.Post,
                "hqx/games",
                new
                {
                    create_type = "FastSoloSeries",
                    opponent_id = SoloOpponent.Value,
                    swap_creator = true,
                    game = new { game_data = goal },
                }
            );
            // A goal for which no game is given is passed over for the next. The first game that
            // starts is the only one played, and if none starts, nothing happens.
            if (status != 200)
                continue;
            await PlaySoloGame((long)game.id);
            return;
        }
    }

    private async Task PlaySoloGame(long game)
    {
        var place = 0;
        _backend.Do(call =>
            place = call.Feature<GameStore>().Find(call, game)!.Data.SoloChallengeExtraData!.GoalAbsoluteIndex ?? 0
        );
        var points = TestContent
            .Backend.Rows<SoloTheme>()
            .First(static theme => !theme.IsFlash)
            .Opponents[place]
            .Points;
        // The opponent moves first in each round, with a bot that aims at the points his place on
        // the ladder calls for; the player's usual bot answers.
        for (var move = 0; move < SoloMoves; move++)
        {
            var opponent = new Bot();
            opponent.AddRule(new TargetScoreRule(1, points));
            await _seat.Send(FindMove(game, SoloOpponent, opponent));
            await _seat.Send(FindMove(game, _seat.Player, MakeBot()));
        }
        // A lost game waits for whoever wants to buy another move.
        await _phone.Ask(
            WebMethod.Put,
            $"hqx/games/{game}",
            new
            {
                game_data = new
                {
                    num_of_desperate_buy_uses = 0,
                    extra_rules = new[] { new { MoveCountGameOverRule = new { game_over_delay = 0 } } },
                },
            }
        );
    }

    /// <summary>A crossword and the word of the hour; whoever plays much also watches a scene.</summary>
    private async Task JoinForClub(int day)
    {
        if (!JoinsIn(day))
            return;
        await Send("user_puzzles/fetch");
        // The back end runs on this clock, so the minute makes its time agree with the 60 seconds
        // reported below.
        _time.Advance(TimeSpan.FromMinutes(1));
        await Send("user_puzzles/complete?spent_time=60");
        _backend.Do(call =>
        {
            var rules = Trophies.RulesOf(call);
            BackendClubs.AddTrophies(call, _seat.Player, $"word of the hour {day}", rules.OneWord);
            if (_player.DaysBetween == 1)
                BackendClubs.AddTrophies(call, _seat.Player, $"scene {day}", rules.Scene);
        });
    }

    /// <summary>For what isn't answered with JSON.</summary>
    private Task Send(string path) =>
        _phone.Await(_phone.Client.RequestString($"hqx/{path}", WebMethod.Post, (string?)null));

    private void PrintTrophies()
    {
        List<(string Source, int Count)> won = [];
        _backend.Do(call =>
            won.AddRange(
                call.Data.All($"select source, count from trophies where player = {_seat.Player.Value}", static row =>
                    (row.GetString(0), row.GetInt32(1))
                )
            )
        );
        const int weeks = Days / 7;
        // Sums all 14 days of a source and halves them: 30 trophies in a group print as 15.0 a
        // week.
        foreach (
            var source in won.GroupBy(static one => Numbers().Replace(one.Source, "…")).OrderBy(static one => one.Key)
        )
            Line($"trophies a week: {source.Key}", (double)source.Sum(static one => one.Count) / weeks);
        Line("trophies a week (500 and 2,200)", (double)won.Sum(static one => one.Count) / weeks);
    }
}
