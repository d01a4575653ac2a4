/*
 * Measures the WordClue and WordRadar helpers in two ways. Run first has TimeTurns play two sets
 * of letters on a drawn board and time how soon the helpers become usable and light squares. It
 * then loads the English word list and simulates one game per seed in parallel. In those games
 * Play compares what the helpers offer with the moves made, and adds the values to sums that its
 * threads share. Run ends by printing the averages.
 */
using Lexaloo.App;
using Lexaloo.Board;
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Goals;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Search;
using Lexaloo.Simulation.Words;
using Lexaloo.Tests;
using Lexaloo.Tests.Board;

namespace Lexaloo.Bench;

/// <summary>How soon they answer, and what each is worth to players of 15 points a move, over 1,000 games.</summary>
internal static class HelpersBench
{
    /// <summary>
    /// Set when the class is initialised, so Measure.IsTrial has to be decided before the class is
    /// first used: 300 games, or 1 in a trial.
    /// </summary>
    private static readonly int Games = Measure.Times(300);
    private const int UsualScore = 15;
    private const int FramesOfLights = 60;

    private static readonly HashSet<string> ImpoliteWords = [];
    private static readonly WordClueBotConfig Clue = new(90, 60, 1.25f);
    private static readonly WordClueBotConfig BetterClue = new(100, 80, 1.5f);
    private static readonly WordRadarConfig Radar = new(10, 3, 3, 1, new(90, 100));

    /// <summary>
    /// The position of a name is also its index into worth in Play and into totals in Run, so a new
    /// name needs its value at the same index.
    /// </summary>
    private static readonly string[] Names =
    [
        "points of a move",
        "points of the best move",
        "points of the clue",
        "points of the better clue",
        "squares of the radar",
        "best squares of the radar",
        "words that hindsight shows",
        "points of the first of them",
    ];

    public static void Run()
    {
        // A letter that the bag doesn't hold gives a blank.
        TimeTurns("a turn", "FRIENDS" + "RAINOUT");
        TimeTurns("a turn with two blanks", "ZZZEART" + "RAINOUT");
        // Blocking on the result keeps the loading ahead of the parallel games.
        _ = LocDictionaryCache
            .Prefetch(LocaleCode.EN, LocDictionary.FullWordList, new DictionaryFolder(GameContent.Dictionaries))
            .Result;
        var totals = new (double Sum, int Count)[Names.Length];
        // The upper bound is exclusive, hence the 1 added: the seeds run from 1 to Games.
        Parallel.For(1, Games + 1, seed => Play(seed, totals));
        // Each sum has its own count because a turn may lack some of the values. A name that never
        // got one divides 0.0 by 0 and prints NaN.
        foreach (var (name, (sum, count)) in Names.Zip(totals))
            Console.WriteLine($"{name}: {sum / count:0.0}");
    }

    private static void TimeTurns(string name, string letters)
    {
        using var board = new PlayedBoard(letters, device: DrawnScreen.Device, features: static table =>
            table.AddFeaturesBeside<PersonalGoalListHeaderViewModel>()
        );
        using var screen = new DrawnScreen(board.Stage.Stage);
        board.GetHelpers();
        // Drawing the screen with each drawing of the stage makes the times below include it.
        board.Stage.Stage.Drawing += () => screen.Draw();
        board.Settle();
        board.Open();
        Print("from the board's first frame to usable helpers", () =>
            board.Until(static () => ModelRoot.Instance!.WordRadarManager.IsUsable)
        );
        board.UntilIdle();
        board.Settle();
        Print("from the tap to the first lit square, the first time", () =>
            Light("WordClue", TileColorStatus.WordClue)
        );
        board.Settle();
        Print("from the tap to the first lit square", () => Light("WordRadar", TileColorStatus.WordRadar));
        // At 1/60 of a second each, these 60 frames cover one second from the first lit square of
        // the radar. Only the slowest is printed.
        var frames = Enumerable
            .Range(0, FramesOfLights)
            .Select(_ => Measure.Once(() => board.Stage.Run(1 / 60f)))
            .ToArray();
        Measure.Print($"helpers: {name}: the slowest frame while squares light up", frames.Max(), 0);
        var changes = board.Stage.Stage.Changes;
        board.Stage.Run(10);
        Console.WriteLine(
            $"{$"helpers: {name}: changes of the picture in 10 seconds of rest", -60} {board.Stage.Stage.Changes - changes, 12}"
        );

        // The time of a tap includes the frames that Until runs before at least one square has the
        // given status.
        void Light(string helper, TileColorStatus lights)
        {
            board.Stage.Tap(helper);
            board.Until(() => board.SquaresWith(lights).Count > 0);
        }

        void Print(string what, Action action) => Measure.Print($"helpers: {name}: {what}", Measure.Once(action), 0);
    }

    private static void Play(int seed, (double, int)[] totals)
    {
        HqxId[] players = [new(1), new(2)];
        // The record and the random numbers of the bot share the seed, so a game doesn't depend on
        // the thread that plays it.
        var record = new GameRecord(players, players[0]) { RandomSeed = seed };
        var game = GameSimulation.Create(record);
        game.Init();
        game.StepToLastMove();
        var random = new Random(seed);
        while (!game.IsGameOverState)
        {
            // Both are read before the bot moves, since they describe the position the player had
            // to choose from.
            var (isOwn, moves) = (game.IsLocalPlayersTurn, new AllMovesCollector());
            game.GetAllPossibleMoves(moves, game.LocalPlayerIndex);
            // Null means that the turn has no such value, and it is left out of the average, while
            // a 0 would lower it: clues of 20 and 30 points and one turn without a clue give 25,
            // not 16.7.
            double?[] worth = new double?[Names.Length];
            if (isOwn && moves.Moves.Count > 0)
            {
                var radar = WordRadarModel.Calculate(game, moves.Moves, Radar)!;
                worth[1] = moves.Moves[0].Score;
                worth[2] = WordClueModel.Find(game, moves, Clue, new Usual(), ImpoliteWords)?.Score;
                worth[3] = WordClueModel.Find(game, moves, BetterClue, new Usual(), ImpoliteWords)?.Score;
                worth[4] = radar.Data.Count(static square => square != WordRadarTileStatus.Disabled);
                worth[5] = radar.Data.Count(static square => square == WordRadarTileStatus.EnabledPlus);
            }
            var bot = new Bot();
            bot.AddRule(new TargetScoreRule(1, UsualScore));
            var move = bot.PlayTurn(game, players[game.UserWhoseTurnItIs], random);
            record.Moves.Add(move);
            // Only a turn of the local player with at least one possible move has set this. Other
            // turns are played but not counted.
            if (worth[1] is null)
                continue;
            // Looks at the game after the move was recorded, but gets the moves that were possible
            // before it.
            var hindSight = new HindSightModel(game);
            hindSight.Calculate(moves.Moves, maxMovesToShow: 5, ImpoliteWords);
            worth[0] = move.Points;
            worth[6] = hindSight.FilteredMoves.Count;
            worth[7] = hindSight.FilteredMoves.FirstOrDefault()?.Score;
            // Games on other threads add to the same array, and a sum must change together with
            // its count.
            lock (totals)
                for (var i = 0; i < worth.Length; i++)
                    if (worth[i] is { } value)
                        totals[i] = (totals[i].Item1 + value, totals[i].Item2 + 1);
        }
    }

    private sealed class Usual : IPlayerStatsManager
    {
        /// <summary>
        /// The same 15 points that the bot aims at, so the clue is chosen for the player who is
        /// simulated.
        /// </summary>
        public float? GetLoggedInUserAverageMoveScore() => UsualScore;
    }
}
