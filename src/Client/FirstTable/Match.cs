using Lexaloo.Common.Identifiers;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Board;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Simulation.Record.Plain;
using Lightbox;

namespace Lexaloo.Client.FirstTable;

/// <summary>A game between the player, who begins, and a computer opponent.</summary>
internal sealed class Match
{
    private static readonly HqxId Player = new(1);
    private static readonly HqxId Computer = new(2);
    private static readonly Dictionary<string, string> NoExtraMoveData = [];

    private readonly GameRecord _record;

    public Match(GameRecord record, Opponent opponent)
    {
        _record = record;
        Opponent = opponent;
        Game = Replay(record);
    }

    /// <summary>For questions; moves are made here.</summary>
    public GameSimulation Game { get; }

    public Opponent Opponent { get; }

    public MoveData LastMove => _record.Moves[^1]!;

    public static GameRecord Deal(GameChoice choice, long seed, GameRecordData? data = null) =>
        new([Player, Computer], localPlayer: Player)
        {
            GameType = choice.Board,
            Language = choice.Language,
            RandomSeed = seed,
            GameData = data ?? new GameRecordData(),
        };

    /// <summary>The move that staged tiles would make; they have to lie where a move may.</summary>
    public GameSimulation.NormalMove Preview(IReadOnlyList<TileMove> staged)
    {
        var move = new GameSimulation.NormalMove(staged);
        move.Compute(Game, dryRun: true);
        return move;
    }

    public void Play(IReadOnlyList<TileMove> staged)
    {
        var move = new GameSimulation.NormalMove(staged, Player, NoExtraMoveData);
        move.Apply(Game);
        Keep(move.CreateMoveData(Game));
    }

    public void Swap(IEnumerable<GameboardTile> tiles)
    {
        var move = new GameSimulation.SwapMove(tiles);
        move.Apply(Game);
        Keep(move.CreateMoveData(Game));
    }

    public void Pass()
    {
        var move = new GameSimulation.PassMove();
        move.Apply(Game);
        Keep(move.CreateMoveData(Game));
    }

    public void Resign()
    {
        var move = new GameSimulation.ResignMove(Game);
        move.Apply(Game);
        Keep(move.CreateMoveData(Game));
    }

    /// <summary>The work of finding the opponent's move, for any thread: it has a game of its own.</summary>
    public Func<MoveData> Think()
    {
        var record = new GameRecord([Player, Computer], localPlayer: Player)
        {
            GameType = _record.GameType,
            Language = _record.Language,
            RandomSeed = _record.RandomSeed,
            GameData = _record.GameData,
        };
        record.Moves.AddRange(_record.Moves);
        // The same game goes the same way in every run of the program.
        var random = new Random(unchecked((int)record.RandomSeed * 31 + record.Moves.Count));
        return () =>
        {
            try
            {
                return Opponent.MakeBot().PlayTurn(Replay(record), Computer, random);
            }
            catch (Exception error)
            {
                // The player must not wait for ever.
                HostLog.Exception(error);
                return new Bot().PlayPass(Replay(record), out _);
            }
        };
    }

    /// <summary>Takes over the opponent's move, as it would arrive from afar.</summary>
    public void Follow(MoveData move)
    {
        _record.Moves.Add(move);
        if (!Game.StepToLastMove())
            throw new InvalidOperationException($"The opponent's move {move.Text} doesn't fit the game.");
        Game.CheckAndMarkGameAsOver();
    }

    private void Keep(MoveData move)
    {
        _record.Moves.Add(move);
        Game.CheckAndMarkGameAsOver();
    }

    private static GameSimulation Replay(GameRecord record)
    {
        var game = GameSimulation.Create(record);
        game.Init();
        game.StepToLastMove();
        return game;
    }
}
