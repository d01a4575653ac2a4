using Lexaloo.Common.Enumerations;
using Lexaloo.Common.Localisation;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;
using Lexaloo.Simulation.Opponents;
using Lexaloo.Wire;

namespace Lexaloo.Backend;

/// <summary>
/// Boards on which three words lie, and a player adds one. Those of a day follow from its date and the language, so that
/// everybody has the same.
/// </summary>
internal static class DailyBoards
{
    public const int PerDay = 10;

    private static readonly HqxId Anybody = new(1);

    // A middling player reaches the day's points on six boards.
    private const int FewestPoints = 15;
    private const int MostPoints = 26;

    /// <returns>None when there is nobody to begin the games.</returns>
    public static IReadOnlyList<StoredGame> Make(BackendContent content, DateTimeOffset day, LocaleCode language)
    {
        if (FindMiddling(content) is not { } opponent)
            return [];
        content.LoadWords(language, opponent.WordList);
        var bot = Partners.MakeBot(opponent, content, language);
        return [.. Enumerable.Range(0, PerDay).Select(number => Make(opponent, bot, day, language, number))];
    }

    public static Partner? FindMiddling(BackendContent content)
    {
        var open = content.Rows<Partner>().Where(static partner => partner.IsOpen).OrderBy(static one => one.Level);
        return open.ElementAtOrDefault(open.Count() / 2);
    }

    /// <summary>The board as it lies before one player.</summary>
    public static StoredGame For(HqxId player, StoredGame board) =>
        New(
            board.RandomSeed,
            board.Created,
            board.Language,
            [board.Players[0], player],
            [.. board.Moves.Select(move => move.UserId == Anybody ? By(player, move) : move)]
        );

    private static StoredGame Make(Partner opponent, Bot bot, DateTimeOffset day, LocaleCode language, int number)
    {
        var days = (int)(day - DateTimeOffset.UnixEpoch).TotalDays;
        for (var attempt = 0; ; attempt++)
        {
            var seed = (((long)days * PerDay + number) * 64 + (int)language) * 1000 + attempt;
            var board = New(seed, day.ToUnixTimeSeconds(), language, [new(opponent.Id), Anybody], []);
            if (PlayThree(bot, board) && IsFair(bot, board))
                return board;
        }
    }

    private static bool PlayThree(Bot bot, StoredGame board)
    {
        var simulation = Replay(board);
        for (var turn = 0; turn < 3; turn++)
        {
            if (!bot.TryPlayMove(simulation, board.PlayerToMove, out var move, out _))
                return false;
            board.Moves.Add(move!);
        }
        return true;
    }

    private static bool IsFair(Bot bot, StoredGame board) =>
        bot.TryPlayMove(Replay(board), board.PlayerToMove, out var move, out _)
        && move!.Points is >= FewestPoints and <= MostPoints;

    private static MoveData By(HqxId player, MoveData move)
    {
        move = move.Copy();
        move.UserId = player;
        return move;
    }

    private static GameSimulation Replay(StoredGame board)
    {
        board.Viewer = board.PlayerToMove;
        var simulation = GameSimulation.Create(board);
        simulation.Init();
        simulation.StepToLastMove();
        return simulation;
    }

    private static StoredGame New(
        long seed,
        long created,
        LocaleCode language,
        IReadOnlyList<HqxId> players,
        List<MoveData> moves
    ) =>
        new(0, "daily_challenge", players, seed, new GameDataModel { GameLang = language.WrapStringEnum() })
        {
            Kind = DailyBoard.Kind,
            Created = created,
            Moves = moves,
        };

    private sealed class DailyBoard : GameKind
    {
        public static readonly DailyBoard Kind = new();

        public override GameType Type => GameType.DailyChallenge;

        public override bool Is(string createType, GameDataModel data) => false;
    }
}
