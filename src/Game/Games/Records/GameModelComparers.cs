using Lexaloo.Simulation.Moves;

namespace Lexaloo.Game;

/// <summary>
/// The orders of the games list, to be asked one after the other: 0 leaves the decision to the next. Missing games come
/// last.
/// </summary>
public static class GameModelComparers
{
    public static int CompareNullLast(GameModel? a, GameModel? b) => (a is null).CompareTo(b is null);

    /// <summary>What a program did waits behind what people did.</summary>
    public static int ComparePeopleFirst(GameModel? a, GameModel? b) =>
        Compare(a, b, static game => game.IsAgainstBot ? 1 : 0);

    /// <summary>Where time runs out first.</summary>
    public static int CompareMoveExpirationTime(GameModel? a, GameModel? b) =>
        Compare(a, b, static game => game.MoveExpirationTimestamp);

    /// <summary>Where something happened last.</summary>
    public static int CompareLastGameActionTime(GameModel? a, GameModel? b) =>
        Compare(a, b, static game => -game.LastGameActionTimestamp);

    public static int CompareSoloSeriesLast(GameModel? a, GameModel? b) =>
        Compare(a, b, static game => game.IsSoloSeries ? 1 : 0);

    /// <summary>The game with the day's own opponent waits below the others.</summary>
    public static int CompareMOTDLast(GameModel? a, GameModel? b, MOTDManager match) =>
        Compare(a, b, game => game.IsMotd && game.Opponent == match.User ? 1 : 0);

    /// <summary>Games with whose opponent there is something to read come first, however much it is.</summary>
    public static int CompareHasChatMessages(GameModel? a, GameModel? b, ConversationManager conversations)
    {
        return HasNone(a).CompareTo(HasNone(b));

        bool HasNone(GameModel? game) =>
            game?.Opponent is not { } opponent
            || conversations.GetUnreadChatCountForUser(opponent.BriskoAccountId) <= 0;
    }

    /// <summary>Games that were played to their end, then those that somebody resigned.</summary>
    public static int CompareGameResults(GameModel? a, GameModel? b) => GetResultsPriority(a) - GetResultsPriority(b);

    public static int ComparePresence(GameModel? a, GameModel? b, PresenceManager presence) =>
        Compare(a, b, game => game.Opponent is { } opponent && presence.IsOnline(opponent.HqxId) ? 0 : 1);

    public static int GetResultsPriority(GameModel? game) =>
        game?.LastMoveType switch
        {
            MoveType.GameOver or MoveType.Draw => 0,
            MoveType.Resign or MoveType.AutoResign => 1,
            _ => 2,
        };

    private static int Compare(GameModel? a, GameModel? b, Func<GameModel, long> rank) =>
        a is null || b is null ? CompareNullLast(a, b) : rank(a).CompareTo(rank(b));
}
