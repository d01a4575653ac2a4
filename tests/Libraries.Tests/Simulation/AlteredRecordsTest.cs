/*
 * Replays randomly made and randomly damaged game records and passes as long as no exception gets
 * out; no result is compared. One seed drives one Random, which builds a record, lets a bot play
 * some turns into it, alters it in up to three places, simulates it again and calls the simulation
 * with odd arguments. Since the choices are drawn from that Random in a fixed sequence, a seed
 * repeats its case. Adding, removing or reordering a draw gives the later choices of a seed other
 * values, so an old seed number then no longer leads to the same record.
 */
using Lexaloo.Common.Identifiers;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lexaloo.Simulation.Words;

namespace Lexaloo.Tests.Simulation;

/// <summary>Records come from outside: whatever they hold, a simulation says so and goes on.</summary>
public class AlteredRecordsTest
{
    /// <summary>
    /// WordWheel is left out: GameSpecUtils has no default board for it, and half of the records
    /// made here carry no Layout of their own.
    /// </summary>
    private static readonly GameType[] GameTypes =
    [
        .. Enum.GetValues<GameType>().Where(type => type != GameType.WordWheel),
    ];

    /// <summary>
    /// Candidates for any text field of a record: tile lists holding a star, a negative number or
    /// one too large for an int (99999999999), step ids like those made by Steps, and the names of
    /// the step types.
    /// </summary>
    private static readonly string[] Texts =
    [
        "",
        ",",
        "*,",
        "0,",
        "-1,",
        "99999999999,",
        "12,*,",
        "e,",
        " ",
        "auto_pass",
        "7_0_0",
        "7_1_1",
        "A",
        "é",
        ",,,",
        .. PartialMoveTypes,
    ];

    /// <summary>
    /// This is worked out on each call, so Texts can spread it even though it stands further down.
    /// Static fields are initialised in the order they are written, and a field in this place would
    /// still be null while Texts is built.
    /// </summary>
    private static string[] PartialMoveTypes =>
        [
            PartialMoveType.SwapPlus,
            PartialMoveType.TileBoostStreaks,
            PartialMoveType.TileBoostPowerup,
            PartialMoveType.SuperAbility,
            PartialMoveType.PostMoveSuperAbility,
            PartialMoveType.PostMovePowerfulTile,
            PartialMoveType.PostMoveFireTile,
        ];

    /// <summary>
    /// Runs seeds 0 to 399. The explicit test below goes on from there with 400 to 50,399, so the
    /// two share no case.
    /// </summary>
    [Fact]
    public Task No_altered_record_throws() => Replay(seeds: Enumerable.Range(0, 400));

    /// <summary>Takes some minutes, so it is run by hand: -explicit only -method "*altered_record_ever*".</summary>
    [Fact(Explicit = true)]
    public Task No_altered_record_ever_throws() => Replay(seeds: Enumerable.Range(400, 50_000));

    private static async Task Replay(IEnumerable<int> seeds)
    {
        // Both dictionaries are fetched before the parallel loop starts. NewRecord draws only EN
        // and GB; a further language there belongs here as well.
        await LocDictionaryCache.Prefetch(LocaleCode.EN, LocDictionary.FullWordList, Dictionaries.Content);
        await LocDictionaryCache.Prefetch(LocaleCode.GB, LocDictionary.FullWordList, Dictionaries.Content);
        Parallel.ForEach(seeds, seed =>
        {
            try
            {
                Replay(new Random(seed));
            }
            catch (Exception error)
            {
                // Seeds run on several threads in no fixed order, so the message has to name the
                // one that failed. The inner exception keeps the stack trace.
                throw new InvalidOperationException($"Seed {seed}: {error.Message}", error);
            }
        });
    }

    private static void Replay(Random random)
    {
        var record = NewRecord(random);
        var game = Simulate(record);
        var bot = new Bot();
        // At most 11 turns, as Next leaves out its upper bound, and fewer if the game ends first.
        // The remainder keeps the index within Users, which holds one to three players.
        for (var turn = random.Next(12); turn > 0 && !game.CheckAndMarkGameAsOver(); turn--)
            record.Moves.Add(
                bot.PlayTurn(game, record.Users[game.UserWhoseTurnItIs % record.Users.Count].HqxId, random)
            );
        // Zero to three changes; with zero the record is replayed just as the bot left it.
        for (var change = random.Next(4); change > 0; change--)
            Alter(record, random);

        // A new simulation is needed here, because the first one was created and stepped through
        // before the record was altered.
        game = Simulate(record);
        // The tuple is thrown away; building it runs each getter, and a getter that throws fails
        // the seed.
        _ = (
            game.SimulationState,
            game.GameOverReason,
            game.WinningPlayerIndex,
            game.IsTied,
            game.GetRemainingMoveCount()
        );
        game.GetSwappedLettersCurrentMove(out _, out _);
        // The arguments run from -1 to 19, so they can lie before the first move as well as beyond
        // the last one of a short game.
        game.StepToMove(random.Next(-1, 20));
        game.StepToTurn(random.Next(-1, 20));
        game.IterateOverMoves(_ => { }, random.Next(-1, 20));
        game.CheckAndMarkGameAsOver();
        game.CreateGameOverMove();
        // The bot plays for Ann whoever's turn it is, and even if the game is already over.
        bot.PlayTurn(game, Table.Ann, random);
    }

    /// <summary>
    /// Replays the whole record. The handlers go on before Init, so that reports raised during Init
    /// or the stepping reach them too.
    /// </summary>
    private static GameSimulation Simulate(GameRecord record)
    {
        var simulation = GameSimulation.Create(record);
        // As the app does, so that every text of a report is made.
        simulation.BreadcrumbEventHandle += (_, _) => { };
        simulation.AssertEventHandle += (_, _) => { };
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }

    /// <summary>
    /// Makes one random change to the record in place. Changes can meet: a move set to null or
    /// removed by one call is what the next call finds.
    /// </summary>
    private static void Alter(GameRecord record, Random random)
    {
        var moves = record.Moves;
        // An empty list always gets a move, so that the index drawn below exists; a filled list
        // gets an extra one in a tenth of the calls. The insertion can land anywhere, while
        // MoveIndex is the old count, so index and position may disagree.
        if (moves.Count == 0 || random.Next(10) == 0)
            moves.Insert(random.Next(moves.Count + 1), new MoveData { MoveIndex = moves.Count, UserId = Table.Ann });
        var index = random.Next(moves.Count);
        // An earlier change may have put null here. There is then nothing to alter, and the call
        // ends.
        if (moves[index] is not { } move)
            return;
        // Cases 0 to 11 have one chance in 14 each; 12 and 13 both go to the default.
        switch (random.Next(14))
        {
            case 0:
                moves[index] = null;
                break;
            case 1:
                moves.RemoveAt(index);
                break;
            case 2:
                move.Text = random.Next(3) == 0 ? null : Scramble(move.Text, random);
                break;
            case 3:
                move.FromX = Number(random);
                break;
            case 4:
                move.FromY = Number(random);
                break;
            case 5:
                (move.ToX, move.ToY) = (Number(random), Number(random));
                break;
            case 6:
                move.MoveIndex = Number(random);
                break;
            case 7:
                move.UserId = new HqxId(Number(random));
                break;
            case 8:
                move.BoardChecksum = Number(random);
                break;
            case 9:
                move.Words = random.Next(2) == 0 ? null : [null!, Text(random)];
                break;
            case 10:
                // This changes the steps of the record as a whole, whereas case 11 gives steps to
                // the chosen move.
                record.GameData.PartialMoves = Steps(random);
                break;
            case 11:
                move.Data = new MoveSubData
                {
                    PartialMoves = Steps(random),
                    VadevIdeveData = new() { MysteryRollData = [new(Number(random), 3, (BoardBonusTileType)99)] },
                };
                break;
            // FromX falls between 94 and 102. That takes in 101, the value Bot.PlaySwap writes
            // there for a swap, so a move can turn into a swap with a senseless text.
            default:
                (move.FromX, move.FromY, move.ToX, move.Text) = (
                    random.Next(94, 103),
                    Number(random),
                    99,
                    Text(random)
                );
                break;
        }
    }

    private static GameRecord NewRecord(Random random)
    {
        HqxId[] users = [Table.Ann, Table.Ben, new HqxId(33)];
        // Nine records in ten have two players, the others one to three. A fifth have the default
        // id as local player; otherwise it is mostly Ann, but now and then Ben or user 33, who
        // need not be among the players taken.
        return new GameRecord(
            users.Take(random.Next(10) == 0 ? random.Next(1, 4) : 2),
            random.Next(5) == 0 ? default : users[random.Next(10) == 0 ? random.Next(3) : 0]
        )
        {
            // The 7 is the same number that Steps puts at the front of its ids.
            Id = random.Next(2) == 0 ? null : 7,
            GameType = GameTypes[random.Next(GameTypes.Length)],
            Language = random.Next(2) == 0 ? LocaleCode.EN : LocaleCode.GB,
            RandomSeed = random.NextInt64(long.MinValue, long.MaxValue),
            IsParty = random.Next(5) == 0,
            GameData = new GameRecordData
            {
                Layout = random.Next(2) == 0 ? null : Layout(random),
                RackSize = random.Next(4) == 0 ? Number(random) : 7,
                NumTurns = Number(random),
                Rules = random.Next(2) == 0 ? null : Rules(random),
                ExtraRules = random.Next(2) == 0 ? null : Rules(random),
                PartialMoves = random.Next(10) == 0 ? Steps(random) : null,
                VadevIdeveData =
                    random.Next(2) == 0
                        ? null
                        : new SuperScoreData { FireTile = new BonusTile(Number(random), Number(random)) },
            },
        };
    }

    /// <summary>
    /// Rows of equal width, 1 to 16 squares each way. BoardLayoutTest shows a row of 16 being
    /// refused as too large, so some layouts fail on size alone.
    /// </summary>
    private static int[][] Layout(Random random)
    {
        var (width, height) = (random.Next(1, 17), random.Next(1, 17));
        var layout = Enumerable
            .Range(0, height)
            .Select(_ => Enumerable.Range(0, width).Select(_ => random.Next(3, 13)).ToArray())
            .ToArray();
        // The 1 marks the start square. The other squares hold 3 to 12, so there is exactly one
        // start.
        layout[random.Next(height)][random.Next(width)] = 1;
        return layout;
    }

    /// <summary>
    /// Gives one to five rules: up to four drawn from the shuffled list, then a RandomTileBagRule
    /// with empty values that is always last.
    /// </summary>
    private static GameRule[] Rules(Random random)
    {
        // All the rules below share this one object, so they carry the same values. The bag is
        // filled through the indexer, which overwrites on a repeated key where Add would throw.
        var values = new RuleValues
        {
            InsertFirst = random.Next(2) == 0,
            GameOverDelay = Number(random),
            MoveCount = random.Next(2) == 0 ? null : Number(random),
            Letters = [Text(random), Text(random)],
            TileBagInfo = new Dictionary<string, int> { [Text(random)] = Number(random), ["E"] = 30 },
            MoveIndex = random.Next(4),
            Word = Text(random),
            Points = Number(random),
            Letter = Text(random),
            NumberOfWords = 1,
            WordLength = 3,
            TargetScore = Number(random),
            TileFreezeInfo = [new TileFreeze(Number(random), [Number(random), 3], [1], [])],
        };
        GameRule[] rules =
        [
            new(),
            new() { RandomTileBagRule = values },
            new() { EveryonePassesGameOverRule = values },
            new() { EmptyTileBagGameOverRule = values },
            new() { MoveCountGameOverRule = values },
            new() { FixedTileBagRule = values },
            new() { ScriptedMoveRule = values },
            new() { CustomBoardBlockerRule = values },
            new() { TileFreezeRule = values },
            new() { MultiWordComboRule = values },
            new() { UpgradeLetterRule = values },
            new() { WordLengthBonusRule = values },
            new() { BotAttackRule = values },
            new() { LittleHelpRule = values },
            new() { SimmerRule = values },
            new() { TargetScoreRule = values },
            new() { OverrideTileBagRule = values },
        ];
        random.Shuffle(rules);
        return [.. rules.Take(random.Next(5)), new GameRule { RandomTileBagRule = new RuleValues() }];
    }

    /// <summary>
    /// Two ids in three have the form record, move, step, such as 7_4_2; the rest are arbitrary
    /// texts. Tile ids lie between 0 and 103, and the same one may come twice.
    /// </summary>
    private static PartialMoveData[] Steps(Random random) =>
        [
            .. Enumerable
                .Range(0, 3)
                .Select(step => new PartialMoveData
                {
                    Id = random.Next(3) == 0 ? Text(random) : $"7_{random.Next(6)}_{step}",
                    Type = PartialMoveTypes[random.Next(PartialMoveTypes.Length)],
                    Metadata =
                        random.Next(5) == 0
                            ? null
                            : new PartialMoveMetadata
                            {
                                TileIds = random.Next(5) == 0 ? null : $"{random.Next(104)},{random.Next(104)},",
                            },
                }),
        ];

    /// <summary>
    /// Swaps one random character in for another, keeping the length. Inserting comes first so that
    /// there is something to remove: an empty or null text gains one character, loses that same one
    /// and comes back empty.
    /// </summary>
    private static string Scramble(string? text, Random random)
    {
        var characters = (text ?? "").ToList();
        characters.Insert(random.Next(characters.Count + 1), "0123456789,*-e"[random.Next(14)]);
        characters.RemoveAt(random.Next(characters.Count));
        return string.Concat(characters);
    }

    private static string Text(Random random) => Texts[random.Next(Texts.Length)];

    /// <summary>
    /// Half of the results are small, from -2 to 16. The rest are split evenly between the two int
    /// limits and any int, to reach overflowing sums as well as indexes just out of range.
    /// </summary>
    private static int Number(Random random) =>
        random.Next(6) switch
        {
            0 => int.MinValue,
            1 => int.MaxValue,
            2 => random.Next(int.MinValue, int.MaxValue),
            _ => random.Next(-2, 17),
        };
}
