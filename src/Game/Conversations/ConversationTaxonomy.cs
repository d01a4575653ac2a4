/*
 * Turns what the player does in chat into calls of Counters.Count, with strings that name the
 * event and numbers in value and attribute. Entry and send button go through TrackWithGameStatus,
 * rematch and opt-in through Track, and the others call the counter themselves. Nothing is kept
 * between calls, so their order doesn't matter. TrackChatSent and TrackWithGameStatus also look
 * into the model root, and still count when there is none.
 */
using Brisko.Core.Util;
using Lexaloo.App;
using static Lexaloo.Common.Text.BriskoConvert;

namespace Lexaloo.Game;

/// <summary>What is counted of talks.</summary>
public static class ConversationTaxonomy
{
    public const string ChatScreen = "chat_screen";

    private const string Flows = "flows";
    private const string GameboardStickers = "gameboard_stickers";
    private const string Clicked = "clicked";

    /// <summary>
    /// Take the unread count before MarkConversationRead runs, which sets it to 0.
    /// </summary>
    public static void TrackChatEntryWithGameStatus(UserModel opponent, GameModel? game, long unreadBadgeCount) =>
        TrackWithGameStatus("entry", opponent, game, unreadBadgeCount);

    public static void TrackSendButtonPressedWithGameStatus(
        UserModel opponent,
        GameModel? game,
        long unreadBadgeCount
    ) => TrackWithGameStatus("click", opponent, game, unreadBadgeCount);

    public static void TrackChatRematchWithOpponentId(Pid opponent, long gameId) =>
        Track("rematch_button", Clicked, gameId, opponent);

    public static void TrackOptInScreenViewed(long gameId, Pid opponent) =>
        Track("opt_in_prompt", "viewed", gameId, opponent);

    /// <summary>
    /// The action goes into the counter unchanged, so its wording decides under what the tap is
    /// counted.
    /// </summary>
    public static void TrackOptInCtaButtonClicked(string action, long gameId, Pid opponent) =>
        Track("opt_in_prompt", action, gameId, opponent);

    /// <summary>
    /// The options are counted before the action, the other way round than the parameters.
    /// </summary>
    public static void TrackDeleteMessages(string userAction, string userOptions) =>
        Counters.Count(Flows, ChatScreen, userOptions, userAction);

    public static void TrackChatButtonTapped() => Counters.Count(Flows, "gameboard", "chat_button", Clicked);

    /// <param name="recipient">Without one, nobody knows who reads it.</param>
    public static void TrackChatSent(UserModel? recipient, int messageLength, long gameId) =>
        Counters.Count(
            "chat_actions",
            "chat_sent",
            "chat_length",
            recipient is null ? "" : $"{recipient.BriskoAccountId}",
            recipient?.IsInGroup(UserGroup.FacebookFriends) == true ? "True" : "False",
            ModelRoot.Instance?.Find<GamesManager>()?.GetGame(gameId)?.CreateType ?? "",
            value: messageLength,
            attribute: gameId == 0 ? "" : ToStringInvariant(gameId)
        );

    public static void TrackStickerButtonTapped(long gameId) =>
        Counters.Count(GameboardStickers, "view_menu", "chat", attribute: ToStringInvariant(gameId));

    /// <summary>
    /// The fourth string is left out, so the sticker has to be named as family. The value is the
    /// score of the move.
    /// </summary>
    public static void TrackStickerSent(string stickerId, int moveScore, long gameId) =>
        Counters.Count(
            GameboardStickers,
            "send_sticker",
            "chat",
            family: stickerId,
            value: moveScore,
            attribute: ToStringInvariant(gameId)
        );

    public static void TrackStickerMessageViewed(string stickerId, long gameId) =>
        Counters.Count(
            GameboardStickers,
            "receive_sticker",
            "chat",
            "view",
            stickerId,
            attribute: ToStringInvariant(gameId)
        );

    /// <summary>
    /// Without a game it counts as "game_in_progress" with id 0. A finished game 42 and 3 unread
    /// messages give "game_over", "3" and attribute 42. Without a model root the opponent is
    /// "not_present".
    /// </summary>
    private static void TrackWithGameStatus(string what, UserModel opponent, GameModel? game, long unreadBadgeCount) =>
        Counters.Count(
            Flows,
            ChatScreen,
            what,
            game is { IsGameOver: true } ? "game_over" : "game_in_progress",
            ToStringInvariant(unreadBadgeCount),
            ModelRoot.Instance?.PresenceManager.IsOnline(opponent.HqxId) == true ? "present" : "not_present",
            value: opponent.BriskoAccountId.Value,
            attribute: ToStringInvariant(game?.Id ?? 0)
        );

    /// <summary>
    /// The value is the opponent's account id, not an amount. A gameId of 0 is passed on as a
    /// number, where TrackChatSent leaves the attribute empty.
    /// </summary>
    private static void Track(string what, string action, long gameId, Pid opponent) =>
        Counters.Count(Flows, ChatScreen, what, action, value: opponent.Value, attribute: ToStringInvariant(gameId));
}
