using System.Globalization;
using Lexaloo.Backend;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Wire;

namespace Lexaloo.Tests;

/// <summary>Plays whole runs on the ladder with players of different strength.</summary>
public sealed class LadderStrengthTest(ITestOutputHelper output)
{
    private const int CommonWords = 1;
    private const int Levels = 7;
    private static readonly HqxId Opponent = new(1);
    private static readonly HqxId Player = new(2);

    private static readonly IReadOnlyList<LadderAbility> Abilities = TestContent.Backend.Rows<LadderAbility>();

    public static TheoryData<string> Themes =>
        [.. TestContent.Backend.Rows<LadderTheme>().Select(static theme => theme.Id)];

    [Theory]
    [MemberData(nameof(Themes))]
    public void No_level_is_easier_than_the_one_before_and_no_ability_alone_doubles_the_chance_of_the_top(string theme)
    {
        const float chance = 0.1f;
        var climbs = Climb(theme, "ordinary", runs: 100, stops: false);
        var reached = Enumerable
            .Range(0, Levels)
            .Select(level => climbs.Average(climb => climb[level].IsReached ? 1f : 0))
            .ToArray();
        for (var level = 1; level < Levels; level++)
            Assert.True(reached[level] <= reached[level - 1] + chance, $"{level + 1}: {string.Join(' ', reached)}");
        Assert.DoesNotContain(climbs.SelectMany(static climb => climb), static game => game.HasOpponentPassed);

        // Each of them once for all games.
        var tops = Abilities
            .AsParallel()
            .Select(ability =>
                (ability.Id, Top: climbs.Count(climb => climb.TrueForAll(game => game.IsReachedWith(ability))))
            )
            .ToList();
        var usual = tops.Average(static one => one.Top);
        Assert.True(usual > 10);
        Assert.All(tops, one => Assert.True(one.Top < 2 * usual, $"{one.Id}: {one.Top}, usually {usual}"));
    }

    /// <summary>For whoever changes a level or an ability: how far 100 runs come.</summary>
    [Theory(Explicit = true)]
    [MemberData(nameof(Themes))]
    public void Each_player_climbs_a_thousand_times(string theme)
    {
        const int runs = 1000;
        foreach (var player in PlayerStrength.All.Keys)
        {
            var climbs = Climb(theme, player, runs, stops: true);
            var ends = Enumerable
                .Range(0, Levels + 1)
                .Select(levels =>
                    100f * climbs.Count(climb => climb.Count(static game => game.IsReached) == levels) / runs
                );
            var beaten =
                100f * climbs.Count(static climb => climb.Count(static game => game.IsBeaten) == Levels) / runs;
            output.WriteLine(
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"{theme} {player}: {string.Join(' ', ends.Select(static end => $"{end:0}"))} of 100 come 0 to 7 levels far, {beaten:0} beat all"
                )
            );
        }
    }

    /// <param name="stops">At the first target that is missed.</param>
    private static List<List<Level>> Climb(string theme, string player, int runs, bool stops)
    {
        TestContent.Backend.LoadWords(LocaleCode.EN, CommonWords);
        var levels = TestContent.Backend.Rows<LadderTheme>().Single(row => row.Id == theme).Levels;
        var boards = TestContent
            .Backend.Rows<SoloBoard>()
            .ToDictionary(static board => board.Id, static board => board.ToLayout());
        var average = PlayerStrength.AverageOf(player);
        return
        [
            .. Enumerable
                .Range(0, runs)
                .AsParallel()
                .AsOrdered()
                .Select(seed =>
                {
                    var chance = new Random(seed);
                    var abilities = new List<LadderAbility>();
                    var climb = new List<Level>();
                    foreach (var level in levels)
                    {
                        abilities.Add(LadderAbilities.Offer(Abilities, chance)[chance.Next(LadderAbilities.Choices)]);
                        var game = new Level(level, boards[level.Board], [.. abilities], average, chance);
                        game.Play(PlayerStrength.All[player]);
                        climb.Add(game);
                        if (stops && !game.IsReached)
                            break;
                        if (game.IsBeaten)
                            abilities.Add(LadderAbilities.Draw(Abilities, chance));
                    }
                    return climb;
                }),
        ];
    }

    /// <summary>A game of a run.</summary>
    private sealed class Level(LadderLevel row, int[][] board, LadderAbility[] abilities, float average, Random chance)
        : IPlayerStatsManager
    {
        private readonly int _seed = chance.Next();
        private readonly LegendaryLadderGameConfigData _rules = LadderShown.GameOf(row, average);
        private readonly List<MoveData?> _moves = [];

        public bool IsReached { get; private set; }

        public bool IsBeaten { get; private set; }

        public bool HasOpponentPassed =>
            _moves.Exists(static move => move is { IsPass: true } && move.UserId == Opponent);

        private int Target => _rules.GetTargetScore(average: 0);

        /// <summary>Players look for good words as ever. What abilities add to these comes on top.</summary>
        public void Play(Func<Random, int> findPoints)
        {
            var simulation = Begin([], []);
            for (var move = 0; move < row.Moves; move++)
            {
                Move(new LegendaryLadderBot(new(_rules, expandingSubsets: false, CommonWords), this), Opponent);
                var player = new Bot(CommonWords);
                player.AddRule(new TargetScoreRule(1, findPoints(chance)));
                Move(player, Player);
            }
            var counted = Begin(abilities, _moves);
            IsReached = counted.LocalPlayerScore >= Target;
            IsBeaten = IsReached && counted.LocalPlayerScore > counted.OpponentScore;

            void Move(Bot bot, HqxId mover)
            {
                var move = bot.PlayTurn(simulation, mover, chance);
                move.UserId = mover;
                _moves.Add(move);
            }
        }

        /// <summary>With the same words and one more ability.</summary>
        public bool IsReachedWith(LadderAbility ability) =>
            IsReached || Begin([.. abilities, ability], _moves).LocalPlayerScore >= Target;

        float? IPlayerStatsManager.GetLoggedInUserAverageMoveScore() => average;

        private GameSimulation Begin(IEnumerable<LadderAbility> has, IReadOnlyList<MoveData?> moves)
        {
            var game = new GameRecord([Opponent, Player], Player)
            {
                GameType = GameType.LegendaryLadder,
                RandomSeed = _seed,
                GameData = new() { Layout = board, ExtraRules = [.. has.Select(LadderAbilities.RuleOf)] },
            };
            game.Moves.AddRange(moves);
            var simulation = GameSimulation.Create(game);
            simulation.Init();
            simulation.StepToLastMove();
            return simulation;
        }
    }
}
