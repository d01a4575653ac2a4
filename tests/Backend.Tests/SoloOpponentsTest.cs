using System.Globalization;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Plays whole ladders with players of different strength.</summary>
public sealed class SoloOpponentsTest(ITestOutputHelper output) : IPlayerStatsManager, ISoloChallengeManager
{
    private const int MovesOfEach = 5;
    private const int CommonWords = 1;
    private static readonly HqxId Opponent = new(1);
    private static readonly HqxId Player = new(2);

    /// <summary>
    /// The points that a player's next word comes near to: short words; weak ones, good ones and now and then a splendid
    /// one, as most people play; good words.
    /// </summary>
    private static readonly Dictionary<string, Func<Random, int>> Players = new()
    {
        ["short"] = static chance => chance.Next(7, 13),
        ["ordinary"] = static chance =>
            chance.Next(20) switch
            {
                < 9 => chance.Next(8, 15),
                < 18 => chance.Next(15, 25),
                _ => chance.Next(28, 40),
            },
        ["good"] = static chance => chance.Next(14, 29),
    };

    public static TheoryData<string> Themes =>
        [.. TestContent.Backend.Rows<SoloTheme>().Select(static theme => theme.Id)];

    [Theory]
    [MemberData(nameof(Themes))]
    public void No_opponent_is_much_easier_than_the_one_before(string theme)
    {
        const float chance = 0.8f;
        var stars = Play(theme, "ordinary", games: 12).Select(static result => result.Stars).ToArray();
        for (var place = 1; place < stars.Length; place++)
            Assert.True(stars[place] <= stars[place - 1] + chance, $"{place + 1}: {string.Join(' ', stars)}");
        Assert.True(stars[0] > stars[^1] + 0.5f);
    }

    /// <summary>For whoever changes an opponent: wins of 100 games, and stars of a game.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(Themes))]
    public void Each_opponent_is_played_a_thousand_times(string theme)
    {
        foreach (var player in Players.Keys)
        foreach (var (place, (wins, stars)) in Play(theme, player, games: 1000).Index())
            output.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{theme} {place + 1} {player}: {wins:0} wins, {stars:0.0} stars"
                )
            );
    }

    float? IPlayerStatsManager.GetLoggedInUserAverageMoveScore() => null;

    int ISoloChallengeManager.GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) => 0;

    private List<(float Wins, float Stars)> Play(string theme, string player, int games)
    {
        TestContent.Backend.LoadWords(LocaleCode.EN, CommonWords);
        var boards = TestContent
            .Backend.Rows<SoloBoard>()
            .ToDictionary(static board => board.Id, board => board.ToLayout());
        return
        [
            .. TestContent
                .Backend.Rows<SoloTheme>()
                .Single(row => row.Id == theme)
                .Opponents.Select(opponent =>
                {
                    var results = Enumerable
                        .Range(0, games)
                        .AsParallel()
                        .Select(seed => Play(opponent, boards[opponent.Board], Players[player], seed))
                        .ToList();
                    return (
                        100f * results.Count(static result => result.IsWon) / games,
                        (float)results.Average(static result => result.Stars)
                    );
                }),
        ];
    }

    private (bool IsWon, int Stars) Play(SoloOpponent opponent, int[][] board, Func<Random, int> findPoints, int seed)
    {
        var simulation = GameSimulation.Create(
            new GameRecord([Opponent, Player], Player)
            {
                GameType = GameType.SoloSeries,
                RandomSeed = seed,
                GameData = new() { Layout = board },
            }
        );
        simulation.Init();
        simulation.StepToLastMove();
        var chance = new Random(seed);
        var config = new SoloChallengeBotConfig(SoloShown.GameOf(opponent), expandingSubsets: false, CommonWords);
        for (var move = 0; move < MovesOfEach; move++)
        {
            var bot = new SoloChallengeBot(config, this, this);
            bot.InitializeRules();
            bot.PlayTurn(simulation, Opponent, chance);
            var player = new Bot(CommonWords);
            player.AddRule(new TargetScoreRule(1, findPoints(chance)));
            player.PlayTurn(simulation, Player, chance);
        }
        var (own, other) = (simulation.LocalPlayerScore, simulation.OpponentScore);
        return (own > other, opponent.StarsFor(own, own > other));
    }
}
