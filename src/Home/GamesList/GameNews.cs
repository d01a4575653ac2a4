using Lexaloo.Common.Time;
using Lexaloo.Simulation;
using Lexaloo.Simulation.Moves;

namespace Lexaloo.Home;

/// <summary>Says in one line what happened last in a game, or what it waits for.</summary>
public static class GameNews
{
    /// <summary>Of two weeks. Who looks in once a week reads it in time.</summary>
    private const long SecondsToSaySo = 4 * TimeUtils.DayInSeconds;

    /// <param name="waitsForYes">Whether the player hasn't agreed to it yet.</param>
    public static string Of(GameModel game, bool waitsForYes = false)
    {
        var (key, time) =
            game.IsGameOver ? (GameListUIUtils.GetResultKey(game), "")
            : game.IsAutostartFriend && game.IsLocalGame() ? ("game_news_suggested", "")
            : waitsForYes || GameListUIUtils.IsNew(game)
                ? (game.IsAskedFor ? "inline_notification_club_game_message" : "game_news_invites", "")
            : !game.IsLocalPlayersTurn ? (GetLastMove(game) + "_ago", "")
            : IsLate(game) ? ("game_news_late", TimeLeft(game))
            : game.IsNudged ? ("inline_notification_nudge_message", "")
            : EndsSoon(game) ? ("game_news_late", TimeLeft(game))
            : (GetLastMove(game), "");
        return LocMain.NamedText(
            key,
            new()
            {
                ["name"] = game.Opponent?.DisplayName,
                ["word"] = game.LastMove?.Words?.FirstOrDefault()?.ToUpperInvariant(),
                ["points"] = game.LastMove?.Points,
                ["time"] = time,
                ["ago"] = SinceLastAction(game),
            }
        );
    }

    /// <summary>How long the player has left in a game that ends soon, else how long it has waited.</summary>
    public static string TimeOf(GameModel game) =>
        game.IsLocalPlayersTurn && (IsLate(game) || EndsSoon(game))
            ? LocMain.NamedText("game_news_late", new() { ["time"] = TimeLeft(game) })
            : SinceLastAction(game);

    private static string SinceLastAction(GameModel game) =>
        game.GetTimeSinceLastActionInSeconds() is >= TimeUtils.MinuteInSeconds and var seconds
            ? LocMain.Text("atux_ago", LocTimeUtils.GetTimeIntervalTextAfterPreposition(seconds))
            : LocMain.Text("game_news_just_now");

    /// <summary>Whether the player loses the game soon if he doesn't move. One in which he never has just ends.</summary>
    public static bool IsLate(GameModel game) =>
        game is { IsGameOver: false, IsLocalPlayersTurn: true, LocalPlayerDidMove: true } && game.IsLowTimeRemaining();

    private static bool EndsSoon(GameModel game) =>
        game.IsLowTimeRemaining() || game.GameType == GameType.Classic && SecondsLeft(game) is > 0 and < SecondsToSaySo;

    private static long SecondsLeft(GameModel game) => game.MoveExpirationTimestamp - TimeUtils.ServerUnix();

    private static string TimeLeft(GameModel game) => GameListUIUtils.WriteTimeLeft(SecondsLeft(game));

    private static string GetLastMove(GameModel game)
    {
        if (game.LastMove is null)
            return "game_news_first_move";
        var who = game.IsLastMoveByLocalPlayer ? "you" : "they";
        var what = game.LastMoveType switch
        {
            MoveType.Pass or MoveType.AutoPass => "passed",
            MoveType.Swap or MoveType.SwapPlus => "swapped",
            _ => game.LastMove.Words is { Length: > 0 } ? "played" : "moved",
        };
        return $"game_news_{who}_{what}";
    }
}
