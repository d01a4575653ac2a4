using System.Globalization;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Plays whole ladders with players of different strength.</summary>
public sealed class SoloOpponentsTest(ITestOutputHelper output) : IPlayerStatsManager, ISoloChallengeManager
{
    private const int MovesOfEach = 5;
    private const int CommonWords = 1;
    private const int BoostedTiles = 3;
    private const int PointsOfBoost = 3;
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

    /// <summary>It helps, but doesn't play for the player.</summary>
    [Fact]
    public void A_tile_boost_turns_some_lost_games_and_less_than_half_of_them()
    {
        var results = Themes
            .SelectMany(theme => PlayEach(theme.Data, "ordinary", games: 12))
            .SelectMany(static all => all);
        var lost = results.Where(static result => !result.IsWon).ToList();
        Assert.InRange(lost.Count(static result => result.IsWonWithBoost) / (float)lost.Count, 0.05f, 0.5f);
    }

    /// <summary>For whoever changes an opponent: wins of 100 games, and stars of a game.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(Themes))]
    public void Each_opponent_is_played_a_thousand_times(string theme)
    {
        foreach (var player in Players.Keys)
        foreach (var (place, (wins, boosted, stars)) in Play(theme, player, games: 1000).Index())
            output.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{theme} {place + 1} {player}: {wins:0} wins, {boosted:0} with a tile boost, {stars:0.0} stars"
                )
            );
    }

    float? IPlayerStatsManager.GetLoggedInUserAverageMoveScore() => null;

    int ISoloChallengeManager.GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) => 0;

    private List<(float Wins, float BoostedWins, float Stars)> Play(string theme, string player, int games) =>
        [
            .. PlayEach(theme, player, games)
                .Select(results =>
                    (
                        100f * results.Count(static result => result.IsWon) / games,
                        100f * results.Count(static result => result.IsWonWithBoost) / games,
                        (float)results.Average(static result => result.Stars)
                    )
                ),
        ];

    /// <returns>The games against each opponent.</returns>
    private List<List<Result>> PlayEach(string theme, string player, int games)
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
                    Enumerable
                        .Range(0, games)
                        .AsParallel()
                        .Select(seed => Play(opponent, boards[opponent.Board], Players[player], seed))
                        .ToList()
                ),
        ];
    }

    private Result Play(SoloOpponent opponent, int[][] board, Func<Random, int> findPoints, int seed)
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
        var boosted = new HashSet<int>();
        var extra = 0;
        for (var move = 0; move < MovesOfEach; move++)
        {
            var bot = new SoloChallengeBot(config, this, this);
            bot.InitializeRules();
            bot.PlayTurn(simulation, Opponent, chance);
            if (move == 0)
                boosted.UnionWith(simulation.GetLocalPlayerTileRack().Tiles.Take(BoostedTiles).Select(NumberOf));
            var player = new Bot(CommonWords);
            player.AddRule(new TargetScoreRule(1, findPoints(chance)));
            player.PlayTurn(simulation, Player, chance);
            extra += CountExtra(simulation, boosted);
        }
        var (own, other) = (simulation.LocalPlayerScore, simulation.OpponentScore);
        return new(own > other, own + extra > other, opponent.StarsFor(own, own > other));
    }

    /// <summary>What the player's last word would have brought with better tiles.</summary>
    private static int CountExtra(GameSimulation simulation, HashSet<int> boosted)
    {
        var pieces = simulation.LastMoveHistory!.PieceMoves;
        var factor = pieces.Aggregate(1, (factor, piece) => simulation.GetBonusTileTypeAtCoord(piece.Coord) switch
            {
                BoardBonusTileType.BoardBonusDW => factor * 2,
                BoardBonusTileType.BoardBonusTW => factor * 3,
                _ => factor,
            });
        return PointsOfBoost * factor * pieces.Count(piece => boosted.Contains(NumberOf(piece.Tile)));
    }

    private static int NumberOf(GameboardTile tile) => tile.TileBagIndex;

    private sealed record Result(bool IsWon, bool IsWonWithBoost, int Stars);
}
