using System.Net;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.Plenk.Services.Common;
using Lexaloo.App;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// What the back end has, page by page.
public sealed partial class ConversationManager
{
    /// <summary>One fetch at a time, so that each begins where the last one has ended.</summary>
    private readonly SequentialTaskCoordinator _fetches = new(nameof(ConversationManager));

    private int PageSize => _config.CurrentConfiguration.ConversationLatestMessagesHydrationPageSize;

    /// <summary>Brings a conversation up to date, as when it is opened. What a muted player writes stays away.</summary>
    /// <returns>Whether that succeeded.</returns>
    public async Task<bool> FetchLatestMessages(string id)
    {
        var (conversation, known) = (GetOrCreateConversation(id), IsKnown(id));
        var hasCome = conversation.IsMuted || await FetchLatestMessages(conversation);
        if (hasCome)
            TellKnown(conversation, known).DoNotAwait(Log<ConversationManager>.Instance);
        else
            known.GiveUp();
        return hasCome;
    }

    /// <summary>That the player takes part, an earlier message of his may say, or his other devices.</summary>
    private async Task TellKnown(ConversationModel conversation, Knowledge known)
    {
        if (!TakesPart(conversation))
            await FetchOldMessages(conversation.ConvId);
        if (!TakesPart(conversation))
            await _remote.WhenFirstFetchComplete;
        known.Value = true;
    }

    private async Task<bool> FetchLatestMessages(ConversationModel conversation)
    {
        using var turn = _fetches.GetTaskSlot();
        await turn.WhenReady();
        if (!IsStillHere(conversation))
            return false;
        // Whoever opens a talk nearly always takes part already, and needn't wait for that.
        var joining = JoinIfNeeded(conversation);
        await SendReadMark(conversation);
        var known = conversation.HighestMessageId;
        // The start tells only the last message, and whoever opens the talk wants to read what was before it.
        long? begin = conversation.HasOlderMessages && conversation.KnownCount < PageSize ? null : known + 1;
        var found = new List<ConversationMessageResponse>();
        long? end = null;
        ConversationResponse? page;
        // The newest come first. They are of use only when nothing is missing before them.
        do
        {
            page = await Get(conversation, new(begin, end, PageSize));
            if (page is null)
                return false;
            var messages = ReadMessages(page);
            found.AddRange(messages);
            end = messages.Count < PageSize ? null : messages.Min(message => message.MessageId) - 1;
        } while (known > 0 && end > known);
        if (!await joining || !IsStillHere(conversation))
            return false;
        conversation.Merge(found);
        TakeUnread(conversation, conversation.HighestMessageId, page.Unread?.GetValueOrDefault(Player.Value));
        Announce(conversation);
        return true;
    }

    /// <summary>Fetches what was written before the first message that is known.</summary>
    public async Task<bool> FetchOldMessages(string id)
    {
        var conversation = GetOrCreateConversation(id);
        using var turn = _fetches.GetTaskSlot();
        await turn.WhenReady();
        if (!IsStillHere(conversation) || !conversation.HasOlderMessages)
            return true;
        if (
            !await JoinIfNeeded(conversation)
            || await Get(conversation, new(End: conversation.LowestMessageId - 1, Limit: PageSize)) is not { } page
        )
            return false;
        var older = ReadMessages(page);
        conversation.IsWhole = older.Count == 0;
        conversation.Merge(older);
        Announce(conversation);
        return true;
    }

    /// <summary>For a conversation that is open.</summary>
    public ConversationPollingHelper Poll(string id) =>
        new(
            _hublet?.IsConnectedAndLogin,
            TimeSpan.FromMilliseconds(_config.CurrentConfiguration.ConversationNewMessagesPollIntervalMillis),
            () => FetchLatestMessages(id)
        );

    private void FetchMissed()
    {
        if (_users.CurrentUser is null)
            return;
        EndPauses();
        _fetching.Begin().DoNotAwait(Log<ConversationManager>.Instance);
    }

    /// <summary>Whoever was muted on another device isn't heard here either.</summary>
    private async Task<bool> FetchNews() => await FetchMutedUsers() && await FetchSubscribedConversations();

    /// <returns>Whether they came.</returns>
    private async Task<bool> FetchSubscribedConversations()
    {
        var player = _users.CurrentUser;
        await Task.WhenAll(Model.Conversations.Values.Select(SendReadMark));
        var answer = await _service.GetSubscribedConversations();
        if (!answer.IsSuccessful || player != _users.CurrentUser)
            return false;
        foreach (var told in answer.ResponseValue?.Info ?? [])
        {
            if (told.ConvId is not { Length: > 0 } id)
                continue;
            var conversation = GetOrCreateConversation(id);
            // Only who takes part is told of it.
            conversation.IsJoined = true;
            TakeUnread(conversation, told.LastMessage?.MessageId ?? long.MaxValue, told.UnreadMsgCount);
            if (conversation.IsMuted || told.LastMessage is not { MessageId: > 0 and var last } message)
                continue;
            if (conversation.HighestMessageId == 0 || conversation.Follows(last))
            {
                conversation.Merge(message);
                Announce(conversation);
            }
            else
                FetchLatestMessages(id).DoNotAwait(Log<ConversationManager>.Instance);
        }
        Save();
        return true;
    }

    /// <summary>The player may have read the last message while the answer was on its way.</summary>
    private static void TakeUnread(ConversationModel conversation, long last, long? told) =>
        SetUnread(conversation, last <= conversation.LastReadMessageId ? 0 : told ?? 0);

    private async Task<bool> JoinIfNeeded(ConversationModel conversation)
    {
        if (conversation.IsJoined)
            return true;
        IReadOnlyList<Pid> members = ConversationUtils.GetPartner(conversation.ConvId, Player) is { } partner
            ? [partner, Player]
            : [Player];
        var life = TimeSpan.FromSeconds(_config.CurrentConfiguration.ConversationTimeToLiveInSeconds);
        var answer = await _service.Join(conversation.ConvId, members, life);
        conversation.IsClosed =
            answer.Response is { Status: (int)HttpStatusCode.Forbidden } refusal
            && !TuxilErrorUtils.MeansExpired(refusal);
        return conversation.IsJoined = answer.IsSuccessful;
    }

    private async Task<ConversationResponse?> Get(ConversationModel conversation, ConversationRange range)
    {
        var answer = await _service.Get(conversation.ConvId, range);
        if (answer.IsSuccessful && IsStillHere(conversation))
            return answer.ResponseValue;
        Log<ConversationManager>.Warn(
            "Unable to fetch messages for the conversation with id: {0}",
            conversation.ConvId
        );
        return null;
    }

    private static List<ConversationMessageResponse> ReadMessages(ConversationResponse? answer)
    {
        var messages = new List<ConversationMessageResponse>();
        foreach (var (id, message) in answer?.Messages ?? [])
        {
            if (message is null)
                continue;
            message.MessageId = id;
            messages.Add(message);
        }
        return messages;
    }
}
