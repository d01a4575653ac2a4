using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Events;
using Lexaloo.Common.Tasks;
using Lexaloo.Wire;

namespace Lexaloo.Game;

/// <summary>
/// The player's conversations. A message shows at once, is stored before it is sent, and arrives once and in its place,
/// however often the connection or the app ends.
/// </summary>
public sealed partial class ConversationManager
    : InjectableBaseWithModel<ConversationManagerModel>,
        IWaitingToSend,
        IEventSubscriber<ConversationMessageReceivedHubletEvent>,
        IEventSubscriber<ConversationReadHubletEvent>
{
    private readonly IConversationService _service;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly HubletHelper? _hublet;
    private readonly Random _chance;
    private readonly RepeatedRequest _fetching;
    private readonly IReadOnlyObservable<bool> _isOnline;
    private readonly Dictionary<string, Knowledge> _known = [];

    /// <summary>Counts whom the player has muted and heard again.</summary>
    private int _mutings;

    /// <param name="hublet">None in tools without a real-time connection.</param>
    public ConversationManager(
        IConversationService service,
        UserManager users,
        ConfigManager config,
        RemoteStorageManager remoteStorage,
        HubletHelper? hublet,
        Random chance,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _users, _config, _hublet, _chance) = (service, users, config, hublet, chance);
        _isOnline = isOnline;
        _fetching = Own(new RepeatedRequest(isOnline, FetchNews));
        _remote = remoteStorage.Facade<RemoteStorageModel.Conversation>();
        Init(users, config, remoteStorage);
    }

    private Pid Player => _users.CurrentUser?.BriskoAccountId ?? default;

    public bool HasShownCommunityGuidelinesDialog => Model.HasShownCommunityGuidelinesDialog;

    /// <returns>None before anything was written or fetched.</returns>
    public ConversationModel? GetConversationFromId(string id) => Model.Conversations.GetValueOrDefault(id);

    /// <summary>
    /// Whether anything was ever written there, and whether the player takes part. It is said once the conversation has been
    /// opened.
    /// </summary>
    public Knowledge IsKnown(string id) =>
        _known.TryGetValue(id, out var known)
            ? known
            : _known[id] = new(_isOnline, () =>
                GetConversationFromId(id) is { } conversation
                && conversation.GetConversationMessages().Any()
                && TakesPart(conversation)
            );

    public ConversationModel? GetConversationForPartner(Pid partner) =>
        GetConversationFromId(ConversationUtils.GetConversationId(Player, partner));

    public long GetUnreadChatCountForUser(Pid partner) =>
        GetConversationForPartner(partner) is { IsMuted: false } conversation ? conversation.UnreadMsgCount : 0;

    /// <summary>Whether the player hears nothing of what somebody writes: he has muted him, or a block keeps them apart.</summary>
    public bool IsSilenced(UserModel other) =>
        _users.IsApartFrom(other.HqxId) || GetConversationForPartner(other.BriskoAccountId) is { IsMuted: true };

    /// <summary>Whom both have met, as far as they are known. Who is silenced is no reason to meet anybody.</summary>
    public IEnumerable<UserModel> MetByBoth(UserModel other) =>
        _users.GetUsers(other.MutualOpponentIds).Where(user => !IsSilenced(user));

    /// <summary>The player has seen everything that there is.</summary>
    public async Task MarkConversationRead(string id)
    {
        if (GetConversationFromId(id) is not { } conversation)
            return;
        SetUnread(conversation, 0);
        conversation.LastReadMessageId = Math.Max(conversation.LastReadMessageId, conversation.HighestMessageId);
        Save();
        await SendReadMark(conversation);
    }

    /// <summary>The player has heard that there is something new, up to this message.</summary>
    public void MarkTold(string id, long message)
    {
        if (GetConversationFromId(id) is not { } conversation)
            return;
        conversation.LastToldMessageId = Math.Max(conversation.LastToldMessageId, message);
        Save();
    }

    public void SetGuidelinesDialogFlag(bool isShown)
    {
        Model.HasShownCommunityGuidelinesDialog = isShown;
        Save();
    }

    public void SetPlayerSafetyTooltipFlag(bool isSeen, string id)
    {
        if (GetConversationFromId(id) is not { } conversation)
            return;
        conversation.HasSeenSafetyTooltip = isSeen;
        Save();
    }

    /// <summary>The player has seen a sticker that came.</summary>
    public Task MarkStickerMessageSeen(string id, ConversationMessageResponse message)
    {
        message.Meta!.SeenSticker = true;
        return _service.EditMessage(id, message.MessageId!.Value, message.Meta);
    }

    /// <summary>Hides all that was written until now from this player only. What nobody else has is gone.</summary>
    public void DeleteMessages(ConversationModel conversation)
    {
        var isSending = HasUnsentMessages(conversation);
        var remembered = RememberedOf(conversation.ConvId);
        conversation.HighestDeletedMessageId = conversation.HighestMessageId;
        remembered.HighestDeletedMessageId.Value = conversation.HighestMessageId;
        remembered.OwnMessages.Clear();
        conversation.RefusedMessages.Clear();
        if (!isSending)
            conversation.UnsentMessages.Clear();
        Announce(conversation);
        MarkConversationRead(conversation.ConvId).DoNotAwait(Log<ConversationManager>.Instance);
    }

    /// <summary>Ends when the back end has said who is muted, and what is new.</summary>
    public Task WhenKnown => _fetching.WhenAnswered;

    public Task<bool> MuteConversation(Pid partner) => SetMuted(partner, true);

    /// <summary>What the partner has written meanwhile comes then.</summary>
    public async Task<bool> UnMuteConversation(Pid partner)
    {
        if (!await SetMuted(partner, false))
            return false;
        await FetchLatestMessages(ConversationUtils.GetConversationId(Player, partner));
        return true;
    }

    public void OnEvent(ConversationMessageReceivedHubletEvent eventData)
    {
        var told = eventData.Message;
        if (_users.CurrentUser is null || told is not { ConversationId: { Length: > 0 } id, MessageId: > 0 })
            return;
        var conversation = GetOrCreateConversation(id);
        if (told.Pid != Player)
            SetTyping(conversation, false);
        if (!conversation.Follows(told.MessageId))
        {
            FetchLatestMessages(id).DoNotAwait(Log<ConversationManager>.Instance);
            return;
        }
        if (told.Pid != Player && told.MessageId > conversation.HighestMessageId)
            SetUnread(conversation, conversation.UnreadMsgCount + 1);
        conversation.Merge(
            new ConversationMessageResponse
            {
                MessageId = told.MessageId,
                Pid = told.Pid,
                CreationTime = told.CreationTime,
                Text = told.Text,
                Meta = told.Meta,
            }
        );
        Announce(conversation);
    }

    /// <summary>What the player has read on another device isn't new on this one.</summary>
    public void OnEvent(ConversationReadHubletEvent eventData)
    {
        var read = eventData.Read.MessageId;
        if (
            GetConversationFromId(eventData.Read.ConversationId) is not { } conversation
            || read < conversation.HighestMessageId
        )
            return;
        SetUnread(conversation, 0);
        conversation.LastReadMessageId = conversation.LastMarkedReadMessageId = read;
        Save();
    }

    protected override void InitializeAfterHydrate()
    {
        Events.Add<ConversationMessageReceivedHubletEvent>(this);
        Events.Add<ConversationReadHubletEvent>(this);
        Events.Add<HubletIChatUserTypingEvent>(this);
        Events.Add<LineReturnedEvent>(FetchMissed);
    }

    protected override void DeInitializeBeforeModelReset()
    {
        foreach (var known in _known.Values)
            known.Dispose();
        _known.Clear();
    }

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        SessionEvents.Add(new FetchedAfterOtherDevice(HubletChangedElsewhereResponse.Conversations, _fetching));
        LeaveBreadcrumb();
        Remember().DoNotAwait(Log<ConversationManager>.Instance);
        SendUnsentMessages();
        await _fetching.Begin();
    }

    protected override void DoLogout()
    {
        Model.Conversations.Clear();
        EndPauses();
    }

    /// <summary>Says what was kept. Only what is unsent has its messages on the device.</summary>
    private void LeaveBreadcrumb()
    {
        var talks = Model.Conversations.Values;
        CrashReporter.LeaveBreadcrumb(
            "ConversationStore hydration",
            new Dictionary<string, object?>
            {
                ["totalConversationCount"] = talks.Count,
                ["userConversationCount"] = talks.Count(talk =>
                    ConversationUtils.GetPartner(talk.ConvId, Player) is not null
                ),
                ["unsentMsgCount"] = talks.Sum(static talk => talk.UnsentMessages.Count),
            }
        );
    }

    /// <summary>What was read without a connection is new on other devices until it is told.</summary>
    private async Task SendReadMark(ConversationModel conversation)
    {
        var read = conversation.LastReadMessageId;
        if (
            read <= conversation.LastMarkedReadMessageId
            || !(await _service.MarkRead(conversation.ConvId, read)).IsSuccessful
            || !IsStillHere(conversation)
        )
            return;
        conversation.LastMarkedReadMessageId = read;
        Save();
    }

    /// <returns>Whether it came.</returns>
    private async Task<bool> FetchMutedUsers()
    {
        var (player, mutings) = (_users.CurrentUser, _mutings);
        var answer = await _service.GetUserPreferences();
        if (!answer.IsSuccessful || player != _users.CurrentUser)
            return false;
        // The answer may not know of whom the player has muted meanwhile.
        if (mutings != _mutings)
            return await FetchMutedUsers();
        var muted = answer.ResponseValue?.GetValueOrDefault(Player.Value)?.IgnoredUsers ?? [];
        // This device may not know the conversation yet, or hear of it only when the other one writes.
        foreach (var partner in muted.Keys)
            GetOrCreateConversation(ConversationUtils.GetConversationId(Player, new Pid(partner)));
        foreach (var conversation in Model.Conversations.Values)
        {
            if (
                ConversationUtils.GetPartner(conversation.ConvId, Player) is not { } partner
                || conversation.IsMuted == muted.ContainsKey(partner.Value)
            )
                continue;
            conversation.IsMuted = !conversation.IsMuted;
            TellOfMute(conversation);
        }
        Save();
        return true;
    }

    private async Task<bool> SetMuted(Pid partner, bool isMuted)
    {
        var conversation = GetOrCreateConversation(ConversationUtils.GetConversationId(Player, partner));
        if (conversation.IsMuted == isMuted)
            return true;
        conversation.IsMuted = isMuted;
        var answer = await (isMuted ? _service.IgnoreUsers(partner) : _service.AcknowledgeUsers(partner));
        _mutings++;
        if (answer.IsSuccessful)
            conversation.IsMuted = isMuted;
        // The change may have happened without an answer, so the back end is asked.
        else if (!await FetchMutedUsers())
        {
            conversation.IsMuted = !isMuted;
            _fetching.Begin().DoNotAwait(Log<ConversationManager>.Instance);
        }
        // Who doesn't want to hear somebody has answered whether he wants to talk.
        if (conversation.IsMuted)
            UpdateConversationOptIn(conversation.ConvId, true);
        Save();
        TellOfMute(conversation);
        return conversation.IsMuted == isMuted;
    }

    private ConversationModel GetOrCreateConversation(string id)
    {
        if (!Model.Conversations.TryGetValue(id, out var conversation))
            Model.Conversations[id] = conversation = new() { ConvId = id };
        return conversation;
    }

    private UserModel? PartnerIn(ConversationModel conversation) =>
        ConversationUtils.GetPartner(conversation.ConvId, Player) is { } partner ? _users.GetUser(partner) : null;

    /// <summary>Not after a log-out.</summary>
    private bool IsStillHere(ConversationModel conversation) =>
        GetConversationFromId(conversation.ConvId) == conversation;

    private void Announce(ConversationModel conversation)
    {
        Save();
        GameEventBus.Instance.Dispatch(new ConversationMessagesUpdatedEvent(conversation.ConvId));
    }

    /// <summary>Nothing is unread where the player doesn't want to hear.</summary>
    private static void TellOfMute(ConversationModel conversation)
    {
        GameEventBus.Instance.Dispatch(new ConversationMuteUpdatedEvent(conversation.ConvId));
        GameEventBus.Instance.Dispatch(new ConversationUnreadMessagesCountUpdatedEvent(conversation.ConvId));
    }

    private static void SetUnread(ConversationModel conversation, long count)
    {
        if (conversation.UnreadMsgCount == count)
            return;
        conversation.UnreadMsgCount = count;
        GameEventBus.Instance.Dispatch(new ConversationUnreadMessagesCountUpdatedEvent(conversation.ConvId));
    }
}
