using Brisko.Core.QLogger;
using Brisko.Core.Util;
using Brisko.EventBus;
using Brisko.EventBus.Interfaces;
using Lexaloo.App;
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
        IEventSubscriber<ConversationMessageReceivedHubletEvent>
{
    private readonly IConversationService _service;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly HubletHelper? _hublet;
    private readonly Random _chance;

    /// <summary>One fetch at a time, so that each begins where the last one has ended.</summary>
    private readonly SequentialTaskCoordinator _fetches = new(nameof(ConversationManager));

    private EventHandle<ConversationMessageReceivedHubletEvent>? _messageReceived;

    /// <param name="hublet">None in tools without a real-time connection.</param>
    public ConversationManager(
        IConversationService service,
        UserManager users,
        ConfigManager config,
        RemoteStorageManager remoteStorage,
        HubletHelper? hublet,
        Random chance
    )
    {
        (_service, _users, _config, _hublet, _chance) = (service, users, config, hublet, chance);
        _remote = remoteStorage.Facade<RemoteStorageModel.Conversation>();
        Init(users, config, remoteStorage);
    }

    private Pid Player => _users.CurrentUser?.BriskoAccountId ?? default;

    /// <returns>None before anything was written or fetched.</returns>
    public ConversationModel? GetConversationFromId(string id) => Model.Conversations.GetValueOrDefault(id);

    public ConversationModel? GetConversationForPartner(Pid partner) =>
        GetConversationFromId(ConversationUtils.GetConversationId(Player, partner));

    public long GetUnreadChatCountForUser(Pid partner) =>
        GetConversationForPartner(partner) is { IsMuted: false } conversation ? conversation.UnreadMsgCount : 0;

    /// <summary>Brings a conversation up to date, as when it is opened.</summary>
    /// <returns>Whether that succeeded.</returns>
    public async Task<bool> FetchLatestMessages(string id)
    {
        var conversation = GetOrCreateConversation(id);
        using var turn = _fetches.GetTaskSlot();
        await turn.WhenReady();
        if (!IsStillHere(conversation) || !await JoinIfNeeded(conversation))
            return false;
        var known = conversation.HighestMessageId;
        var found = new List<ConversationMessageResponse>();
        long? end = null;
        ConversationResponse? page;
        // The newest come first. They are of use only when nothing is missing before them.
        do
        {
            page = await Get(conversation, new(known == 0 ? null : known + 1, end, PageSize));
            if (page is null)
                return false;
            var messages = ReadMessages(page);
            found.AddRange(messages);
            end = messages.Count < PageSize ? null : messages.Min(message => message.MessageId) - 1;
        } while (known > 0 && end > known);
        conversation.Merge(found);
        SetUnread(conversation, page.Unread?.GetValueOrDefault(Player.Value) ?? 0);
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
        if (await Get(conversation, new(End: conversation.LowestMessageId - 1, Limit: PageSize)) is not { } page)
            return false;
        conversation.Merge(ReadMessages(page));
        Announce(conversation);
        return true;
    }

    /// <summary>The player has seen everything that there is.</summary>
    public async Task MarkConversationRead(string id)
    {
        if (GetConversationFromId(id) is not { } conversation)
            return;
        var highest = conversation.HighestMessageId;
        if (highest == 0 || highest == conversation.LastMarkedReadMessageId)
            return;
        SetUnread(conversation, 0);
        if (!(await _service.MarkRead(id, highest)).IsSuccessful || !IsStillHere(conversation))
            return;
        conversation.LastMarkedReadMessageId = highest;
        Save();
    }

    /// <summary>Hides all that was written until now, on this device only.</summary>
    public void DeleteMessages(ConversationModel conversation)
    {
        conversation.HighestDeletedMessageId = conversation.HighestMessageId;
        Announce(conversation);
    }

    public Task<bool> MuteConversation(Pid partner) => SetMuted(partner, true);

    /// <summary>What the partner has written meanwhile comes then.</summary>
    public async Task<bool> UnMuteConversation(Pid partner) =>
        await SetMuted(partner, false)
        && await FetchLatestMessages(ConversationUtils.GetConversationId(Player, partner));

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

    protected override void InitializeAfterHydrate()
    {
        GameEventBus.Instance.Subscribe(this, ref _messageReceived);
        GameEventBus.Instance.Subscribe(this, ref _typing);
        _hublet?.IsConnectedAndLogin.Changed += OnLineChanged;
    }

    protected override void DeInitializeBeforeModelReset()
    {
        GameEventBus.Instance.Unsubscribe(ref _messageReceived);
        GameEventBus.Instance.Unsubscribe(ref _typing);
        _hublet?.IsConnectedAndLogin.Changed -= OnLineChanged;
    }

    protected override async Task DoLogin()
    {
        await _users.WhenCurrentUser;
        SendUnsentMessages();
        await Task.WhenAll(FetchSubscribedConversations(), FetchMutedUsers());
    }

    protected override void DoLogout()
    {
        Model.Conversations.Clear();
        EndPauses();
    }

    private int PageSize => _config.CurrentConfiguration.ConversationLatestMessagesHydrationPageSize;

    private void OnLineChanged(object? sender, EventArgs? e)
    {
        if (_hublet?.IsConnectedAndLogin.Value != true || _users.CurrentUser is null)
            return;
        EndPauses();
        // What was told while the line was down is lost.
        FetchSubscribedConversations().DoNotAwait(Log<ConversationManager>.Instance);
    }

    private async Task FetchSubscribedConversations()
    {
        var player = _users.CurrentUser;
        var answer = await _service.GetSubscribedConversations();
        if (!answer.IsSuccessful || player != _users.CurrentUser)
            return;
        foreach (var told in answer.ResponseValue?.Info ?? [])
        {
            if (told.ConvId is not { Length: > 0 } id)
                continue;
            var conversation = GetOrCreateConversation(id);
            SetUnread(conversation, told.UnreadMsgCount ?? 0);
            if (told.LastMessage is not { MessageId: > 0 and var last } message)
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
    }

    private async Task FetchMutedUsers()
    {
        var answer = await _service.GetUserPreferences();
        if (!answer.IsSuccessful)
            return;
        var muted = answer.ResponseValue?.GetValueOrDefault(Player.Value)?.IgnoredUsers ?? [];
        foreach (var conversation in Model.Conversations.Values)
            if (ConversationUtils.GetPartner(conversation.ConvId, Player) is { } partner)
                conversation.IsMuted = muted.ContainsKey(partner.Value);
        Save();
    }

    private async Task<bool> SetMuted(Pid partner, bool isMuted)
    {
        var conversation = GetOrCreateConversation(ConversationUtils.GetConversationId(Player, partner));
        if (conversation.IsMuted == isMuted)
            return true;
        conversation.IsMuted = isMuted;
        var answer = await (isMuted ? _service.IgnoreUsers(partner) : _service.AcknowledgeUsers(partner));
        if (!answer.IsSuccessful)
            conversation.IsMuted = !isMuted;
        Save();
        GameEventBus.Instance.Dispatch(new ConversationMuteUpdatedEvent(conversation.ConvId));
        return answer.IsSuccessful;
    }

    private async Task<bool> JoinIfNeeded(ConversationModel conversation)
    {
        if (conversation.IsJoined)
            return true;
        IReadOnlyList<Pid> members = ConversationUtils.GetPartner(conversation.ConvId, Player) is { } partner
            ? [partner, Player]
            : [Player];
        var life = TimeSpan.FromSeconds(_config.CurrentConfiguration.ConversationTimeToLiveInSeconds);
        var answer = await _service.Join(conversation.ConvId, members, life);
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

    private ConversationModel GetOrCreateConversation(string id)
    {
        if (!Model.Conversations.TryGetValue(id, out var conversation))
            Model.Conversations[id] = conversation = new() { ConvId = id };
        return conversation;
    }

    /// <summary>Not after a log-out.</summary>
    private bool IsStillHere(ConversationModel conversation) =>
        GetConversationFromId(conversation.ConvId) == conversation;

    private void Announce(ConversationModel conversation)
    {
        Save();
        GameEventBus.Instance.Dispatch(new ConversationMessagesUpdatedEvent(conversation.ConvId));
    }

    private static void SetUnread(ConversationModel conversation, long count)
    {
        if (conversation.UnreadMsgCount == count)
            return;
        conversation.UnreadMsgCount = count;
        GameEventBus.Instance.Dispatch(new ConversationUnreadMessagesCountUpdatedEvent(conversation.ConvId));
    }
}
