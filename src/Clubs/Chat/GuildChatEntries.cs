/*
 * Turns a guild's conversation and its open join requests into the list of entries that the chat
 * draws. Read takes the messages, drops what IsShown refuses, mixes in the requests by time and
 * has ChatUIManager build the entries, with Convert for the kinds that only clubs have. WithNames
 * then goes over the finished list and puts name lines in. PlayerOf decides throughout whom a
 * message is about, so filter, conversion and the search for unknown players agree on it. Nothing
 * is kept between calls; the managers are asked anew each time.
 */
using Brisko.Core.Util;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>What the talk of a club looks like: what members write, what the club tells, and who wants to join.</summary>
public sealed class GuildChatEntries(
    GuildsManager guilds,
    UserManager users,
    ConversationManager conversations,
    ChatUIManager chat
)
{
    /// <summary>Each with a text that ends with "_own", for whom it is about.</summary>
    private static readonly Dictionary<MessageType, string> News = new()
    {
        [MessageType.GuildJoin] = "guilds_chat_joined",
        [MessageType.GuildLeave] = "guilds_chat_left",
        [MessageType.GuildPromote] = "guilds_chat_leads",
        [MessageType.GuildPromoteOfficer] = "guilds_chat_officer",
        [MessageType.GuildInactivityRemoval] = "guilds_chat_inactive",
        [MessageType.GuildBoostPurchase] = "guilds_chat_boost",
    };

    /// <summary>From top to bottom.</summary>
    /// <param name="withTexts">Without them, only the club itself is heard.</param>
    public IReadOnlyList<ChatUIModelBase> Read(GuildModel guild, bool withTexts)
    {
        var messages = MessagesOf(guild).Where(message => IsShown(message, guilds, users, conversations, withTexts));
        // Requests are dressed as messages so that they can be sorted with them. They don't pass
        // through IsShown, so they stay even without texts and while the player is unknown.
        var requests = guilds.CurrentGuildRequests.Select(static request => new ConversationMessageResponse
        {
            Pid = request.Id,
            CreationTime = request.CreatedTimestamp,
            Meta = new() { Type = new(MessageType.GuildJoinRequest) },
        });
        var entries = chat.GetChatMessages(
            GuildTalk.IdOf(guild.GuildId)!,
            messages.Concat(requests).OrderBy(static message => message.CreationTime),
            opponent: null,
            moves: [],
            Convert
        );
        // HasSomebodyToTalkTo can be null, and only a plain true brings up this line. It is added
        // before the names, which leave it alone.
        if (entries.Count == 0 && withTexts && guilds.HasSomebodyToTalkTo == true)
            entries.Add(new ChatSystemMessageUIModel(LocMain.Text("k2_chat_view_null_state", guild.Name)));
        // Names come last because they depend on which entries end up next to each other.
        // WithNames is lazy, so the spread runs it to its end here.
        return [.. WithNames(entries, guild)];
    }

    /// <summary>Who wrote or did something here and isn't known, as members who have left.</summary>
    public IEnumerable<Pid> FindUnknownPlayers(GuildModel guild) =>
        MessagesOf(guild).Select(PlayerOf).Distinct().Where(player => users.GetUser(player) is null);

    /// <summary>What doesn't show here is no news either.</summary>
    internal static bool IsShown(
        ConversationMessageResponse message,
        GuildsManager guilds,
        UserManager users,
        ConversationManager conversations,
        bool withTexts
    )
    {
        // News needs only a known player. A game request also needs one who isn't kept apart and a
        // request that hasn't expired. Everything else needs withTexts, some text, a type other
        // than GuildKick and a player who isn't silenced; an unknown player passes here. A puzzle
        // result with the text "3/6" falls under this last rule and so goes away with the texts.
        var player = users.GetUser(PlayerOf(message));
        return IsNews(message) ? player is not null
            : TypeOf(message) == MessageType.GuildStartGameRequest
                ? player is not null && !users.IsApartFrom(player.HqxId) && !guilds.IsRequestGameMessageExpired(message)
            : withTexts
                && message.Text is { Length: > 0 }
                && TypeOf(message) != MessageType.GuildKick
                && !(player is not null && conversations.IsSilenced(player));
    }

    /// <summary>What the player himself has written or done, which is no news to him.</summary>
    internal static bool IsOwn(ConversationMessageResponse message, Pid? self) =>
        message.Pid == self
        || TypeOf(message) is MessageType.GuildJoin or MessageType.GuildBoostPurchase && PlayerOf(message) == self;

    /// <summary>
    /// The var pattern matches whatever the type is and only gives it a name. One-word results
    /// aren't in News, as they get an entry of their own instead of a line of text, but they follow
    /// the same rule for showing.
    /// </summary>
    private static bool IsNews(ConversationMessageResponse message) =>
        TypeOf(message) is var type && (type == MessageType.GuildOneWordResult || News.ContainsKey(type));

    /// <summary>
    /// A message without meta gets the default type.
    /// </summary>
    private static MessageType TypeOf(ConversationMessageResponse message) => message.Meta?.Type.Value ?? default;

    /// <summary>The writer, or whom the news are about.</summary>
    private static Pid PlayerOf(ConversationMessageResponse message) =>
        message.Meta?.Vrid is { } player ? new Pid(player) : message.Pid;

    /// <summary>As "6 hrs"; empty where nothing lasts.</summary>
    private static string DurationOf(ConversationMessageResponse message) =>
        message.Meta?.Duration is { } seconds ? LocTimeUtils.GetLocalizedTimeIntervalText(seconds, false) : "";

    /// <summary>
    /// A conversation that isn't there reads as one without messages.
    /// </summary>
    private IEnumerable<ConversationMessageResponse> MessagesOf(GuildModel guild) =>
        conversations.GetConversationFromId(GuildTalk.IdOf(guild.GuildId)!)?.GetConversationMessages() ?? [];

    private ChatUIModelBase? Convert(ConversationMessageResponse message)
    {
        var player = users.GetUser(PlayerOf(message));
        // The key picks the text: GuildJoin gives "guilds_chat_joined" for others and
        // "guilds_chat_joined_own" for the player himself. Types without a branch, such as plain
        // text, give null, and so do game requests and puzzle results whose player is unknown.
        return News.TryGetValue(TypeOf(message), out var key)
                ? new ChatSystemMessageUIModel(
                    LocMain.Text(
                        key + (player is { IsCurrentUser: true } ? "_own" : ""),
                        player?.DisplayName ?? "",
                        DurationOf(message)
                    ),
                    message.CreationTime
                )
            : TypeOf(message) == MessageType.GuildJoinRequest
                ? new GuildChatJoinRequestUIModel(message.Pid, player, message.CreationTime)
            : TypeOf(message) == MessageType.GuildOneWordResult ? new OneWordResultsMessageUIModel(message)
            : TypeOf(message) == MessageType.GuildStartGameRequest && player is not null
                ? new GuildChatStartGameRequestUIModel(message, player, player.IsCurrentUser)
            : TypeOf(message) == MessageType.GuildDailyPuzzleResult && player is not null
                ? new GuildChatDailyPuzzleSharedResultUIModel(message, player, player.IsCurrentUser)
            : null;
    }

    /// <summary>Others' names stand above what they write in one go.</summary>
    private IEnumerable<ChatUIModelBase> WithNames(IEnumerable<ChatUIModelBase> entries, GuildModel guild)
    {
        Pid? last = null;
        foreach (var entry in entries)
        {
            Pid? writer = entry switch
            {
                ChatTextMessageUIModel { IsMine: false } text => text.MessageModel.Pid,
                ChatStickerMessageUIModel { IsMine: false } sticker => sticker.MessageModel.Pid,
                GuildChatDailyPuzzleSharedResultUIModel { IsMine: false } result => result.MessageModel.Pid,
                _ => null,
            };
            // A name is due when another member writes and the entry before wasn't his. With
            // entries by A, A, the player himself and A again, names stand above the first and the
            // last.
            if (writer is { } player && writer != last)
                yield return new GuildChatNameUIModel(
                    users.GetUser(player)?.DisplayName ?? "",
                    GuildsManager.GetPlayerGuildRole(player, guild)
                );
            // Set even when it is null, so that the player's own entries and news end a run.
            last = writer;
            yield return entry;
        }
    }
}
