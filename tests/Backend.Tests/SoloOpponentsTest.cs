/*
 * Measures how hard the opponents of each theme are by simulating games in memory, without a
 * running backend. PlayEach takes the opponents of a theme in order and plays seeded games against
 * each in parallel; a single game alternates between a SoloChallengeBot and an ordinary Bot that
 * aims at a score from PlayerStrength. The tests then compare averages, with margins for chance.
 * The class itself is the source of statistics and lost games that the opponent's bot asks for, so
 * _losses may change only between runs.
 */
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
    /// <summary>
    /// The first tiles of the player's rack that count as boosted.
    /// </summary>
    private const int BoostedTiles = 3;
    /// <summary>
    /// Added for each boosted tile that is laid, before word bonuses multiply it.
    /// </summary>
    private const int PointsOfBoost = 3;
    /// <summary>
    /// Serves both as the length of ice in the game's data and as the number of rounds from one
    /// laying to the next, so changing it changes both.
    /// </summary>
    private const int TurnsOfIce = 2;
    private static readonly HqxId Opponent = new(1);
    private static readonly HqxId Player = new(2);

    /// <summary>
    /// All games of a run read this at the same time through ISoloChallengeManager. xUnit makes a
    /// new instance for each test, so it starts at 0.
    /// </summary>
    private int _losses;

    public static TheoryData<string> Themes =>
        [.. TestContent.Backend.Rows<SoloTheme>().Select(static theme => theme.Id)];

    [Theory]
    [MemberData(nameof(Themes))]
    public void No_opponent_is_much_easier_than_the_one_before(string theme)
    {
        // Twelve games leave much to chance, so an opponent may yield up to 0.8 stars more than
        // the one before. After 1.5 stars, 2.2 pass and 2.4 fail.
        const float chance = 0.8f;
        var stars = Play(theme, "ordinary", games: 12).Select(static result => result.Stars).ToArray();
        for (var place = 1; place < stars.Length; place++)
            Assert.True(stars[place] <= stars[place - 1] + chance, $"{place + 1}: {string.Join(' ', stars)}");
        // Small rises within the margin could hide a ladder that never gets harder, so its ends
        // must differ clearly.
        Assert.True(stars[0] > stars[^1] + 0.5f);
    }

    [Theory]
    [MemberData(nameof(Themes))]
    public void An_opponent_becomes_easier_with_each_lost_game_and_goes_on_playing(string theme)
    {
        // In points. A mean of 60 may be followed by 62 after one more lost game, but not by 64.
        const int tolerance = 3;
        // The outer index is the number of lost games, the inner one the opponent's place.
        var points = new List<double[]>();
        for (_losses = 0; _losses <= 10; _losses++)
        {
            var played = PlayEach(theme, "ordinary", games: 12);
            // An easier opponent must still find words; a single pass in any game fails the test.
            Assert.DoesNotContain(played.SelectMany(static games => games), static game => game.HasPassed);
            points.Add([.. played.Select(static games => games.Average(static game => game.OpponentScore))]);
        }
        for (var place = 0; place < points[0].Length; place++)
        {
            // Turns the table round: the means of one opponent, from no lost games to ten.
            var course = points.ConvertAll(all => all[place]);
            var told = $"{place + 1}: {string.Join(' ', course.Select(static mean => $"{mean:0}"))}";
            output.WriteLine(told);
            Assert.True(course.Zip(course.Skip(1)).All(static pair => pair.Second <= pair.First + tolerance), told);
            Assert.True(course[^1] > 0 && course[^1] < course[0], told);
        }
    }

    /// <summary>It helps, but doesn't play for the player.</summary>
    [Fact]
    public void A_tile_boost_turns_some_lost_games_and_less_than_half_of_them()
    {
        var results = Themes
            .SelectMany(theme => PlayEach(theme.Data, "ordinary", games: 12))
            .SelectMany(static all => all);
        var lost = results.Where(static result => !result.IsWon).ToList();
        // No game is played again for this. Each result already says whether the extra points
        // would have turned it.
        var turned = lost.Count(static result => result.IsWonWithBoost) / (float)lost.Count;
        output.WriteLine($"A tile boost wins {turned:P0} of the lost games.");
        Assert.InRange(turned, 0.05f, 0.5f);
    }

    /// <summary>It keeps points from the opponent, but doesn't win the game either.</summary>
    [Fact]
    public void Ice_takes_some_points_from_opponents_and_turns_less_than_half_of_the_lost_games()
    {
        // Both runs use the same themes, opponents and seeds, so that ice is what makes their
        // averages differ.
        var (bare, icy) = (PlayAll(withIce: false), PlayAll(withIce: true));
        var lost = bare.Zip(icy).Where(static games => !games.First.IsWon).ToList();
        var turned = lost.Count(static games => games.Second.IsWon) / (float)lost.Count;
        var taken = bare.Average(static game => game.OpponentScore) - icy.Average(static game => game.OpponentScore);
        output.WriteLine($"Ice wins {turned:P0} of the lost games, and takes {taken:0.0} points from an opponent.");
        Assert.InRange(turned, 0.01f, 0.5f);
        Assert.InRange(taken, 0, 17);

        List<Result> PlayAll(bool withIce) =>
            [
                .. Themes
                    .SelectMany(theme => PlayEach(theme.Data, "ordinary", games: 12, withIce))
                    .SelectMany(static all => all),
            ];
    }

    /// <summary>For whoever changes an opponent: wins of 100 games, and stars of a game. "GAMES" makes them fewer.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(Themes))]
    public void Each_opponent_is_played_a_thousand_times(string theme)
    {
        // The results are scaled to 100 games, so fewer games make them rougher but keep them
        // comparable.
        var games = int.Parse(Environment.GetEnvironmentVariable("GAMES") ?? "1000", CultureInfo.InvariantCulture);
        foreach (var player in PlayerStrength.All.Keys)
        foreach (
            var (place, (bare, icy)) in Play(theme, player, games)
                .Zip(Play(theme, player, games, withIce: true))
                .Index()
        )
            output.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{theme} {place + 1} {player}: {bare.Wins:0} wins, {bare.BoostedWins:0} with a tile boost, {icy.Wins:0} with ice, {bare.Stars:0.0} stars"
                )
            );
    }

    float? IPlayerStatsManager.GetLoggedInUserAverageMoveScore() => null;

    /// <summary>
    /// The same number holds for each goal, so the ids don't matter here.
    /// </summary>
    int ISoloChallengeManager.GetNumLossesInGoalBeforeFirstWin(int sequenceId, int challengeId, int goalIndex) =>
        _losses;

    /// <summary>
    /// Sums up the games against each opponent, in the order of the ladder. With 12 games, 3 wins
    /// become 25. The number of games must be above zero, since an average of nothing throws.
    /// </summary>
    private List<(float Wins, float BoostedWins, float Stars)> Play(
        string theme,
        string player,
        int games,
        bool withIce = false
    ) =>
        [
            .. PlayEach(theme, player, games, withIce)
                .Select(results =>
                    (
                        100f * results.Count(static result => result.IsWon) / games,
                        100f * results.Count(static result => result.IsWonWithBoost) / games,
                        (float)results.Average(static result => result.Stars)
                    )
                ),
        ];

    /// <returns>The games against each opponent.</returns>
    private List<List<Result>> PlayEach(string theme, string player, int games, bool withIce = false)
    {
        // The bots need the words before the first game. CommonWords is the same value that both
        // bots get.
        TestContent.Backend.LoadWords(LocaleCode.EN, CommonWords);
        var boards = TestContent
            .Backend.Rows<SoloBoard>()
            .ToDictionary(static board => board.Id, board => board.ToLayout());
        // Seeds count from 0, so each opponent meets the same set. Games share only the board's
        // layout, the bots' settings and _losses, and ToList waits for them all before the next
        // opponent's turn.
        return
        [
            .. TestContent
                .Backend.Rows<SoloTheme>()
                .Single(row => row.Id == theme)
                .Opponents.Select(opponent =>
                    Enumerable
                        .Range(0, games)
                        .AsParallel()
                        .Select(seed =>
                            Play(opponent, boards[opponent.Board], PlayerStrength.All[player], seed, withIce)
                        )
                        .ToList()
                ),
        ];
    }

    private Result Play(SoloOpponent opponent, int[][] board, Func<Random, int> findPoints, int seed, bool withIce)
    {
        // The freeze rule is there from the start with no ice in it, also in games without ice.
        // Freeze only replaces its data later.
        var simulation = GameSimulation.Create(
            new GameRecord([Opponent, Player], Player)
            {
                GameType = GameType.SoloSeries,
                RandomSeed = seed,
                GameData = new()
                {
                    Layout = board,
                    ChallengeSequenceId = 1,
                    ChallengeId = 2,
                    GoalIndex = 0,
                    NumTurns = TurnsOfIce,
                    ExtraRules = [new GameRule { TileFreezeRule = new RuleValues { TileFreezeInfo = [] } }],
                },
            }
        );
        simulation.Init();
        simulation.StepToLastMove();
        var config = new SoloChallengeBotConfig(
            SoloShown.GameOf(new SoloRules(TestContent.Backend), opponent),
            expandingSubsets: false,
            CommonWords
        );
        // Holds bag indexes, so that a tile is still recognised when it is laid in a later turn.
        var boosted = new HashSet<int>();
        var extra = 0;
        var hasPassed = false;
        for (var move = 0; move < MovesOfEach; move++)
        {
            // With ice and without it players think alike.
            var chance = new Random(seed * MovesOfEach + move);
            var bot = new SoloChallengeBot(config, this, this);
            bot.InitializeRules();
            // The operator always runs its right side. With a short-circuiting "or" the opponent
            // would stop playing after its first pass.
            hasPassed |= bot.PlayTurn(simulation, Opponent, chance).IsPass;
            // Chosen once, after the opponent's first move. The tiles may be laid in any later
            // turn, and count then.
            if (move == 0)
                boosted.UnionWith(simulation.GetLocalPlayerTileRack().Tiles.Take(BoostedTiles).Select(NumberOf));
            // With a length of 2 this happens in rounds 0, 2 and 4, after the opponent's turn and
            // before the player's.
            if (withIce && move % TurnsOfIce == 0)
                Freeze(simulation);
            var player = new Bot(CommonWords);
            // The score to aim at is drawn anew for each move, from the same random numbers that
            // the opponent has just used.
            player.AddRule(new TargetScoreRule(1, findPoints(chance)));
            player.PlayTurn(simulation, Player, chance);
            // Must follow the player's turn directly, because it looks at the last move in the
            // history.
            extra += CountExtra(simulation, boosted);
        }
        var (own, other) = (simulation.LocalPlayerScore, simulation.OpponentScore);
        // A tie is no win. With 80 points against 85 and 9 extra, the game is lost but won with a
        // boost, as 89 beats 85. Stars go by the score without the boost.
        return new(own > other, own + extra > other, opponent.StarsFor(own, own > other), other, hasPassed);
    }

    /// <summary>Where the most valuable free squares lie beside words.</summary>
    private static void Freeze(GameSimulation simulation)
    {
        var squares =
            from x in Enumerable.Range(0, simulation.Width)
            from y in Enumerable.Range(0, simulation.Height)
            select new Coord(x, y);
        // Tries each square as a centre. Where sums are equal the first one wins, with the lowest
        // x and then the lowest y.
        var best = squares.Select(Cross).MaxBy(cross => cross.Sum(Count))!;
        simulation.UpdateTileFreezeRuleData(
            new RuleValues
            {
                TileFreezeInfo =
                [
                    new TileFreeze(
                        simulation.LastTurnIndex + 1,
                        [.. best.Select(static square => (int[])[square.X, square.Y])]
                    ),
                ],
            }
        );

        // Squares outside the board are dropped, so a cross in a corner has three.
        Coord[] Cross(Coord centre) =>
            [
                .. ((Coord[])[new(0, 0), new(0, -1), new(0, 1), new(-1, 0), new(1, 0)])
                    .Select(step => new Coord(centre.X + step.X, centre.Y + step.Y))
                    .Where(square =>
                        square.X >= 0 && square.X < simulation.Width && square.Y >= 0 && square.Y < simulation.Height
                    ),
            ];

        // Occupied squares and those that touch no tile are worth nothing. A cross with a free
        // double word square and two plain ones beside words comes to 4 + 2 + 2 = 8.
        int Count(Coord square) =>
            simulation.IsOccupied(square) || !Cross(square).Any(simulation.IsOccupied)
                ? 0
                : simulation.GetBonusTileTypeAtCoord(square) switch
                {
                    BoardBonusTileType.BoardBonusTW => 6,
                    BoardBonusTileType.BoardBonusDW => 4,
                    BoardBonusTileType.BoardBonusTL => 3,
                    _ => 2,
                };
    }

    /// <summary>What the player's last word would have brought with better tiles.</summary>
    private static int CountExtra(GameSimulation simulation, HashSet<int> boosted)
    {
        var pieces = simulation.LastMoveHistory!.PieceMoves;
        // Word bonuses multiply each other, so a double and a triple make 6. Letter bonuses are
        // left out of the estimate.
        var factor = pieces.Aggregate(1, (factor, piece) => simulation.GetBonusTileTypeAtCoord(piece.Coord) switch
            {
                BoardBonusTileType.BoardBonusDW => factor * 2,
                BoardBonusTileType.BoardBonusTW => factor * 3,
                _ => factor,
            });
        // Two boosted tiles in a move over one double word square bring 3 * 2 * 2 = 12. A move
        // without boosted tiles brings 0.
        return PointsOfBoost * factor * pieces.Count(piece => boosted.Contains(NumberOf(piece.Tile)));
    }

    /// <summary>
    /// Tells apart two tiles with the same letter, in the rack as on the board.
    /// </summary>
    private static int NumberOf(GameboardTile tile) => tile.TileBagIndex;

    /// <summary>
    /// IsWonWithBoost is also true for games won without one, since the extra points are never
    /// negative.
    /// </summary>
    private sealed record Result(bool IsWon, bool IsWonWithBoost, int Stars, int OpponentScore, bool HasPassed);
}
