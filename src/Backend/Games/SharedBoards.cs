using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Boards on which a practice partner has begun a game, and a player adds one word. They follow from their seeds, so that
/// everybody has the same.
/// </summary>
internal static class SharedBoards
{
    private static readonly HqxId Anybody = new(1);

    /// <returns>None when there is nobody to begin the games.</returns>
    public static Partner? FindMiddling(BackendContent content)
    {
        var open = content.Rows<Partner>().Where(static partner => partner.IsOpen).OrderBy(static one => one.Level);
        return open.ElementAtOrDefault(open.Count() / 2);
    }

    /// <summary>An empty one.</summary>
    public static StoredGame New(
        GameType type,
        string createType,
        Partner opponent,
        long seed,
        DateTimeOffset created,
        LocaleCode language
    ) =>
        New(
            new SharedKind(type),
            createType,
            seed,
            created.ToUnixTimeSeconds(),
            language,
            [new(opponent.Id), Anybody],
            []
        );

    /// <param name="turns">An odd number, so that the player is next.</param>
    /// <returns>False when there are no more words.</returns>
    public static bool TryPlay(Bot bot, StoredGame board, int turns)
    {
        var simulation = Replay(board);
        for (var turn = 0; turn < turns; turn++)
        {
            if (!bot.TryPlayMove(simulation, board.PlayerToMove, out var move, out _))
                return false;
            board.Moves.Add(move!);
        }
        return true;
    }

    /// <returns>The board as it was when somebody first saw it.</returns>
    /// <param name="name">As "daily boards 20260310 ES 3".</param>
    /// <param name="end">When the next one takes its place.</param>
    public static StoredGame Keep(Call call, string name, DateTimeOffset end, StoredGame board)
    {
        var kept = KeptPuzzles.Keep(call, name, end, new Begun(board.Players[0], board.RandomSeed, board.Moves));
        return New(
            board.Kind,
            board.CreateType,
            kept.Seed,
            board.Created,
            board.Language,
            [kept.Opponent, Anybody],
            kept.Moves
        );
    }

    /// <summary>The board as it lies before one player.</summary>
    public static StoredGame For(HqxId player, StoredGame board) =>
        New(
            board.Kind,
            board.CreateType,
            board.RandomSeed,
            board.Created,
            board.Language,
            [board.Players[0], player],
            [.. board.Moves.Select(move => move.UserId == Anybody ? By(player, move) : move)]
        );

    public static GameSimulation Replay(StoredGame board)
    {
        board.Viewer = board.PlayerToMove;
        var simulation = GameSimulation.Create(board);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }

    /// <summary>As clients are told of it.</summary>
    public static GameResponse Describe(Call call, StoredGame board) =>
        new()
        {
            CreateType = board.CreateType,
            CreatedAtTimestamp = board.Created,
            CreatedByUserId = board.Players[0],
            CurrentMoveUserId = call.Player,
            MovesCount = board.Moves.Count,
            RandomSeed = board.RandomSeed,
            Moves = board.Moves,
            Users = [.. board.Players.Select(player => call.Feature<Players>().Find(call, player)!)],
            GameData = new GameDataResponse { GameLang = board.Data.GameLang },
        };

    private static MoveData By(HqxId player, MoveData move)
    {
        move = move.Copy();
        move.UserId = player;
        return move;
    }

    private static StoredGame New(
        GameKind kind,
        string createType,
        long seed,
        long created,
        LocaleCode language,
        IReadOnlyList<HqxId> players,
        List<MoveData> moves
    ) =>
        new(0, createType, players, seed, new GameDataModel { GameLang = language.WrapStringEnum() })
        {
            Kind = kind,
            Created = created,
            Moves = moves,
        };

    /// <summary>What an update may change of a board.</summary>
    private sealed record Begun(HqxId Opponent, long Seed, List<MoveData> Moves);

    private sealed class SharedKind(GameType type) : GameKind
    {
        public override GameType Type => type;

        public override bool Is(string createType, GameDataModel data) => false;
    }
}
