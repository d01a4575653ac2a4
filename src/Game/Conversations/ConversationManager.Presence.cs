using Brisko.Core.QLogger;
using Brisko.Core.Tasks;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

// Whether somebody is writing right now, and whether the player wants to talk at all.
public sealed partial class ConversationManager : IEventSubscriber<HubletIChatUserTypingEvent>
{
    private readonly RemoteStorageFacade<RemoteStorageModel.Conversation> _remote;

    /// <summary>Tells the partner that the player begins or ends to write.</summary>
    public void HandleUserIsTypingChanged(Pid partner, bool isTyping)
    {
        if (_users.GetUser(partner) is { IsBot: true })
            return;
        _hublet?.SendOchatUserTypingMessage(
            partner.Value,
            new(HubletCommandIChatType.UserIsTyping, ConversationUtils.GetConversationId(Player, partner), isTyping)
        );
    }

    public void OnEvent(HubletIChatUserTypingEvent eventData)
    {
        if (GetConversationFromId(eventData.Typing.ConversationId ?? "") is not { IsMuted: false } conversation)
            return;
        SetTyping(conversation, eventData.Typing.IsTyping);
        if (eventData.Typing.IsTyping)
            EndTypingLater(conversation).DoNotAwait(Log<ConversationManager>.Instance);
    }

    /// <summary>Whether the player has agreed to the conversation, on whatever device, or has written there.</summary>
    public bool IsOptedIn(ConversationModel conversation) =>
        _remote.Model.Conversations.TryGetValue(conversation.ConvId, out var choice) && choice.IsOptedIn.Value
        || conversation.GetConversationMessages().Any(message => message.Pid == Player);

    /// <summary>Among many nobody is asked whether he wants to.</summary>
    private bool TakesPart(ConversationModel conversation) =>
        ConversationUtils.GetPartner(conversation.ConvId, Player) is null || IsOptedIn(conversation);

    /// <summary>Whether he has begun to talk with anybody alone, and so knows where that is.</summary>
    public bool HasTalked =>
        _remote.Model.Conversations.Any(talk =>
            talk.Value.IsOptedIn.Value && ConversationUtils.GetPartner(talk.Key, Player) is not null
        );

    public void UpdateConversationOptIn(string id, bool optIn) => RememberedOf(id).IsOptedIn.Value = optIn;

    private ConversationOptInfo RememberedOf(string id)
    {
        var all = _remote.Model.Conversations;
        if (!all.TryGetValue(id, out var remembered))
            all[id] = remembered = new() { ConvId = id };
        return remembered;
    }

    /// <summary>After a log-out, what was deleted stays away, and what a computer opponent was told is there again.</summary>
    private async Task Remember()
    {
        await _remote.WhenFirstFetchComplete;
        foreach (var (id, remembered) in _remote.Model.Conversations.ToList())
        {
            var conversation = GetOrCreateConversation(id);
            var known = conversation.UnsentMessages.Select(static message => message.Meta?.Uid).ToHashSet();
            var missing = remembered.OwnMessages.Where(one => !known.Contains(one.Key)).ToList();
            var deleted = remembered.HighestDeletedMessageId.Value;
            if (missing.Count == 0 && deleted <= conversation.HighestDeletedMessageId)
                continue;
            conversation.HighestDeletedMessageId = Math.Max(conversation.HighestDeletedMessageId, deleted);
            conversation.UnsentMessages.InsertRange(
                0,
                missing.Select(static one => one.Value).OrderBy(static message => message.CreationTime)
            );
            Announce(conversation);
        }
    }

    /// <summary>Whoever stops without a word is no longer taken for writing after a while.</summary>
    private async Task EndTypingLater(ConversationModel conversation)
    {
        var notice = ++conversation.TypingNotices;
        await TaskUtil.Delay(TimeSpan.FromSeconds(_config.CurrentConfiguration.ConversationTypingTimeout));
        if (notice == conversation.TypingNotices)
            SetTyping(conversation, false);
    }

    private static void SetTyping(ConversationModel conversation, bool isTyping)
    {
        if (conversation.IsPartnerTyping == isTyping)
            return;
        conversation.IsPartnerTyping = isTyping;
        GameEventBus.Instance.Dispatch(new ConversationTypingStatusUpdatedEvent(conversation.ConvId));
    }
}
