using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation;

/// <summary>Two computer opponents play to the end, and another device follows the record.</summary>
public class WholeGamesTest
{
    private const int MostMoves = 150;

    // All but the word wheel, which is a puzzle.
    public static readonly TheoryData<GameType> GameTypes = new(
        Enum.GetValues<GameType>().Where(gameType => gameType != GameType.WordWheel)
    );

    [Theory]
    [MemberData(nameof(GameTypes))]
    public async Task A_game_replays_to_the_same_position_at_every_step(GameType gameType)
    {
        var languages = Enum.GetValues<LocaleCode>().Where(code => code != LocaleCode.Invalid).ToList();
        foreach (var language in languages)
            await LocDictionaryCache.Prefetch(language, LocDictionary.FullWordList, Dictionaries.Content);

        // At the same time, as on a server.
        Parallel.ForEach(languages, language => PlayToTheEnd(Table.NewRecord(gameType, DataFor(gameType), language)));
    }

    private static void PlayToTheEnd(GameRecord record)
    {
        var game = Simulate(record);
        var follower = Simulate(record);
        var random = new Random(1);
        while (!game.CheckAndMarkGameAsOver())
        {
            var player = game.UserWhoseTurnItIs;
            var steps = new List<PartialMoveData>();
            if (record.GameType == GameType.VadevIdeve && game.LastTurnIndex % 5 == 4)
                SwapPlus(game, steps);
            var move = new Bot().PlayTurn(game, player == 0 ? Table.Ann : Table.Ben, random);
            if (record.GameType == GameType.VadevIdeve && move.Points > 20)
                SetTileOnFire(game, player, steps);
            (move.Data ??= new MoveSubData()).PartialMoves = [.. steps];
            record.Moves.Add(move);

            Assert.True(follower.StepToLastMove());
            Position.AssertSame(game, follower);
            Assert.InRange(record.Moves.Count, 1, MostMoves);
        }
        Assert.True(game.LocalPlayerScore + game.OpponentScore > 100);
        record.Moves.Add(game.CreateGameOverMove());

        var replayed = Simulate(record);
        Position.AssertSame(game, replayed);
        Assert.Equal(game.GameOverReason, replayed.GameOverReason);
    }

    private static GameSimulation Simulate(GameRecord record)
    {
        var simulation = GameSimulation.Create(record);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }

    private static void SwapPlus(GameSimulation game, List<PartialMoveData> steps)
    {
        var swap = new GameSimulation.SwapPlusMove(game.GetTileRackForPlayer(game.UserWhoseTurnItIs).Tiles.Take(2));
        Assert.True(swap.Apply(game));
        Add(steps, game.LastTurnIndex + 1, swap.CreatePartialMoveData(game, PartialMoveType.SwapPlus));
    }

    private static void SetTileOnFire(GameSimulation game, int player, List<PartialMoveData> steps)
    {
        var fire = new GameSimulation.TileBoostMove(
            game.GetTileRackForPlayer(player).Tiles.Take(1),
            BoostType.PostMoveFireTile
        );
        fire.Apply(game);
        Add(steps, game.LastTurnIndex, fire.CreateMoveData(game, PartialMoveType.PostMoveFireTile));
    }

    private static void Add(List<PartialMoveData> steps, int moveIndex, PartialMoveData step)
    {
        step.Id = $"7_{moveIndex}_{steps.Count}";
        steps.Add(step);
    }

    private static GameRecordData DataFor(GameType gameType)
    {
        if (GameSpecUtils.GetDefaultGameSpec(gameType) is { RackSize: > 0 })
            return new GameRecordData();

        var layout = Enumerable.Range(0, 13).Select(y => Enumerable.Range(0, 13).Select(x => (x * y) % 11).ToArray());
        return new GameRecordData
        {
            Layout = [.. layout.Select((row, y) => row.Select((type, x) => Square(x, y, type)).ToArray())],
            VadevIdeveData = new SuperScoreData { FireTile = new BonusTile(3, MaxTurnsBoosted: 2) },
            ExtraRules = gameType == GameType.LegendaryLadder ? Abilities : null,
        };

        static int Square(int x, int y, int type) =>
            (x, y) == (6, 6) ? (int)BoardBonusTileType.BoardBonusMiddleFast
            : type < 3 ? 0
            : type;
    }

    private static GameRule[] Abilities =>
        [
            new()
            {
                MultiWordComboRule = new RuleValues { Points = 5, NumberOfWords = 2 },
            },
            new()
            {
                UpgradeLetterRule = new RuleValues { Points = 2, Letter = "E" },
            },
            new() { SimmerRule = new RuleValues { Points = 1 } },
            new() { BotAttackRule = new RuleValues { Points = 3 } },
        ];
}
