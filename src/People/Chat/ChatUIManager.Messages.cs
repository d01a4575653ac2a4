/*
 * Builds the list of entries that a talk shows, out of its messages, the moves of the game on the
 * board and a few added cards. The overload that takes only an opponent looks up the conversation
 * and the moves, has the other overload merge them by time, and then puts the safety card, the
 * bio, the hint for an empty talk and the typing entry around them. The merge goes through the
 * messages in the order given and expects the moves sorted by time. Nothing is kept between calls,
 * so the result follows the current state of the managers.
 */
using Lexaloo.Common.Text;

namespace Lexaloo.People;

// What a talk looks like.
public sealed partial class ChatUIManager
{
    /// <summary>Whoever writes again so soon does it in one go.</summary>
    private const double NewDateIntervalSeconds = 300;

    private const string SafetyFlag = "HQX_PLAYER_SAFETY";

    /// <summary>The whole talk with an opponent, from top to bottom. It is made anew with each change.</summary>
    public List<ChatUIModelBase> GetChatMessages(UserModel opponent)
    {
        // A hidden talk gives no entries at all, not even the bio or the hint for an empty talk.
        if (ShouldHideMessages(opponent))
            return [];
        var conversation = GetConversation(opponent);
        // The copy is searched from its end and read by index further on. A talk that does not
        // exist yet counts as one without messages.
        var messages = conversation?.GetConversationMessages().ToList() ?? [];
        var entries = GetChatMessages(IdOf(opponent), messages, opponent, GetMoves(conversation, messages));
        AddSafetyCard(entries, messages, opponent);
        // Who it is stands above the very first message.
        if (conversation is not { HasOlderMessages: true })
            entries.Insert(0, new ChatBioMessageUIModel(opponent));
        // The messages are counted and not the entries, because the bio and perhaps some moves are
        // already among those.
        if (messages.Count == 0 && !opponent.IsBot && GetChatState(opponent) != ConversationState.Rematch)
            entries.Add(new ChatSystemMessageUIModel(Translate("k2_chat_view_null_state", opponent)));
        if (conversation is { IsPartnerTyping: true })
            entries.Add(new ChatTypingMessageUIModel(opponent));
        return entries;
    }

    /// <param name="opponent">None in a talk of many.</param>
    /// <param name="converter">Of a talk that has entries of its own.</param>
    public List<ChatUIModelBase> GetChatMessages(
        string conversationId,
        IEnumerable<ConversationMessageResponse> messages,
        UserModel? opponent,
        IEnumerable<ChatMoveMessageUIModel> moves,
        ChatUIMessageConverter? converter = null
    )
    {
        var entries = new List<ChatUIModelBase>();
        var refused = _conversations.GetConversationFromId(conversationId)?.RefusedMessages;
        // Without an opponent there is no gate to ask about, so links stay visible in a talk of
        // many.
        var areLinksHidden = opponent is not null && ShowChatAcceptGateOverlay(opponent);
        var waitingMoves = new Queue<ChatMoveMessageUIModel>(moves);
        // The first entry with a time is infinitely far from this value, so it gets a date above
        // it.
        var lastTime = double.NegativeInfinity;
        foreach (var message in messages)
        {
            // Moves made up to the moment of the message go in before it, and one made at the very
            // same time still stands above it.
            while (waitingMoves.TryPeek(out var move) && move.At <= message.CreationTime)
                Add(waitingMoves.Dequeue());
            Add(converter?.Invoke(message) ?? Convert(conversationId, message, opponent, areLinksHidden));
            // This note has no time, so it neither brings a date nor shifts the one compared with
            // next. It does part two texts of the same player.
            if (refused?.Contains(message) == true)
                Add(new ChatSystemMessageUIModel(LocMain.Text("chat_not_delivered")));
        }
        // What is left was played after the last message, or there are no messages at all.
        foreach (var move in waitingMoves)
            Add(move);
        return entries;

        void Add(ChatUIModelBase entry)
        {
            if (entry.Time is { } time)
            {
                // The gap is measured from the entry before, not from the last date shown. With
                // entries at 1000, 1300 and 1601 there is a date above the first and the third:
                // 300 is not more than the limit, 301 is.
                if (time - lastTime > NewDateIntervalSeconds)
                    entries.Add(new ChatDateTimeMessageUIModel((long)time));
                lastTime = time;
            }
            // Only direct neighbours are joined, so a date, a move or a note between two texts
            // leaves the first one ending its turn. The record can't be changed in place, so a
            // changed copy replaces it.
            if (
                entries is [.., ChatTextMessageUIModel last]
                && entry is ChatTextMessageUIModel next
                && last.MessageModel.Pid == next.MessageModel.Pid
            )
                entries[^1] = last with { EndsTurn = false };
            entries.Add(entry);
        }
    }

    private ChatUIModelBase Convert(
        string conversationId,
        ConversationMessageResponse message,
        UserModel? opponent,
        bool areLinksHidden
    )
    {
        var isMine = message.Pid == _login.Pid;
        // What is written to a computer opponent waits for nobody.
        var isWaiting = message.MessageId is null && opponent is not { IsBot: true };
        // The first arm that fits wins. Links are hidden only in what the other side wrote. An
        // empty text, an unknown type or a sticker that _stickers doesn't know falls through to
        // the note at the end, which keeps the message's time and so its place among the dates.
        return message switch
        {
            { Text.Length: > 0, Meta.Type.Value: MessageType.Plaintext or MessageType.None } => !isMine
            && areLinksHidden
            && UrlUtils.ContainsUrl(message.Text)
                ? new ChatLinkHiddenMessageUIModel(message)
                : new ChatTextMessageUIModel(conversationId, message, isMine, isWaiting),
            { Meta.Type.Value: MessageType.Sticker or MessageType.GameboardSticker }
                when _stickers.GetStickerModel(message.Meta.StickerId) is { } sticker => new ChatStickerMessageUIModel(
                conversationId,
                message,
                sticker,
                isMine,
                isWaiting
            ),
            _ => new ChatSystemMessageUIModel(
                Translate(
                    message.Meta is null or { Type.Value: MessageType.None }
                        ? "chat_view_not_yet_supported_chat"
                        : "chat_view_unsupported_chat",
                    _users.GetUser(message.Pid)
                ),
                message.CreationTime
            ),
        };
    }

    /// <summary>The words of the game on the board, as far back as the talk is known.</summary>
    private IEnumerable<ChatMoveMessageUIModel> GetMoves(
        ConversationModel? conversation,
        List<ConversationMessageResponse> messages
    )
    {
        if (Game is not { } game || !IsSwitchedOn("move_messages_enabled"))
            return [];
        // While older messages are still to be loaded, moves from before the first known one are
        // left out, or they would pile up above it. They come in as the talk grows backwards.
        var since = conversation is { HasOlderMessages: true } ? messages[0].CreationTime : 0;
        // A move without a creation time counts as 0: it comes first in a fully known talk and is
        // dropped when the start is later. The sorting is what the queue in GetChatMessages relies
        // on.
        return from move in game.Moves
            where move is { Words.Length: > 0 }
            let user = _users.GetUser(move.UserId)
            let time = move.GetCreatedAtTimestamp() ?? 0
            where user is not null && time >= since
            orderby time
            select new ChatMoveMessageUIModel(user, move.Words![0].ToUpperInvariant(), move.Points, time);
    }

    /// <summary>Advice follows the newest message that gave a reason for it.</summary>
    private void AddSafetyCard(
        List<ChatUIModelBase> entries,
        List<ConversationMessageResponse> messages,
        UserModel opponent
    )
    {
        if (messages.FindLast(message => message.Pid != _login.Pid && HasSafetyFlag(message)) is not { } reason)
            return;
        // The message may stand there with its links hidden.
        var place = entries.FindLastIndex(entry =>
            (entry as ChatTextMessageUIModel)?.MessageModel == reason
            || (entry as ChatLinkHiddenMessageUIModel)?.MessageModel == reason
        );
        // A flagged message can also be shown as a sticker or a note; then no place is found and
        // no card is added.
        if (place >= 0)
            entries.Insert(place + 1, new ChatPlayerSafetyUIModel(opponent));
    }

    /// <summary>
    /// The quotation marks belong to the search, so a longer flag that merely contains this name
    /// doesn't count. If any part on the way is missing, the comparison with true gives false.
    /// </summary>
    private static bool HasSafetyFlag(ConversationMessageResponse message) =>
        message.Meta?.System?["flags"]?.ToString().Contains($"\"{SafetyFlag}\"", StringComparison.Ordinal) == true;

    private static string Translate(string key, UserModel? user) => LocMain.Text(key, user?.DisplayName ?? "");
}
