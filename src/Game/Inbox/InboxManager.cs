using Brisko.Core.QLogger;
using Brisko.EventBus.Interfaces;
using Brisko.ObservableFramework;
using Lexaloo.App;
using Lexaloo.Common.Events;
using Lexaloo.Common.Json;
using Lexaloo.Common.Observables;
using Lexaloo.Common.Tasks;
using Lexaloo.Common.Time;
using Lexaloo.Wire;
using Newtonsoft.Json;

namespace Lexaloo.Game;

/// <summary>
/// What the game tells the player beside his games. There are two channels: news for many players, and one of his own,
/// into which features write too.
/// </summary>
public sealed class InboxManager
    : InjectableBaseWithModel<InboxManagerModel>,
        ITickedManager,
        IEventSubscriber<WarmLaunchedEvent>
{
    private readonly IConversationService _service;
    private readonly ExvoManager _experiments;
    private readonly UserManager _users;
    private readonly ConfigManager _config;
    private readonly RepeatedRequest _updating;
    private readonly Observable<bool> _messagesUpdated = new(false);
    private readonly Observable<bool> _isEnabled = new(false);
    private long _lastUpdate;

    /// <summary>When a message begins or ends, in milliseconds of Unix time.</summary>
    private long _nextChange = long.MaxValue;

    public InboxManager(
        IConversationService service,
        ExvoManager experiments,
        UserManager users,
        ConfigManager config,
        IReadOnlyObservable<bool> isOnline
    )
    {
        (_service, _experiments, _users, _config) = (service, experiments, users, config);
        _updating = Own(new RepeatedRequest(isOnline, FetchMessages));
        Init(experiments, users, config);
    }

    public IReadOnlyObservable<bool> IsEnabledObservable => _isEnabled;

    /// <summary>False while they are being fetched.</summary>
    public IReadOnlyObservable<bool> MessagesUpdated => _messagesUpdated;

    /// <summary>Also those that have ended or not yet begun.</summary>
    public IReadOnlyCollection<InboxMessageModel> Messages => Model.AllMessages.Values;

    public InboxMessageModel? GetMessage(string id) => Model.AllMessages.GetValueOrDefault(id);

    /// <summary>Has the messages fetched now.</summary>
    public Task UpdateMessages() => _updating.Begin();

    /// <summary>Adds a message, or replaces the one with the same id, on all devices of the player.</summary>
    public async Task PushToInbox(InboxMessageDataObject data)
    {
        await WhenInitialized;
        await _users.WhenCurrentUser;
        var player = _users.CurrentUser;
        // Right after a start it isn't known yet whether there is an inbox, and who brings news does so only once.
        await _experiments.WhenNetworkDataAvailable;
        if (player != _users.CurrentUser || !Read("enabled", false) || string.IsNullOrEmpty(data.Id))
            return;
        Take(data, null);
        Tell();
        await UpdateMessages();
    }

    public void RemoveInboxMessage(string id)
    {
        if (Model.AllMessages.Remove(id))
            Tell();
    }

    /// <summary>Whether the player takes part in the experiments as a message asks.</summary>
    public bool ValidateAgainstMessagePrereq(InboxMessageModel message) =>
        message.Data.Prereqs is not { HasValues: true } needed
        || InboxPrerequisites.AreMet(needed, _experiments.GetOptimization);

    public void Update()
    {
        if (TimeUtils.ServerUnixMS() >= _nextChange)
            Tell();
    }

    public void OnEvent(WarmLaunchedEvent eventData)
    {
        var freshness = _config.CurrentConfiguration.InboxLatestMessagesFreshnessIntervalInSec;
        if (TimeUtils.IsLongAgo(_lastUpdate, freshness, TimeUtils.ServerUnix()))
            UpdateSoon();
    }

    protected override void InitializeDefaults() => _lastUpdate = 0;

    protected override void InitializeAfterHydrate()
    {
        Events.Add<WarmLaunchedEvent>(this);
        Events.Add<InboxChangedHubletEvent>(UpdateSoon);
        Events.Add<LineReturnedEvent>(FetchMissed);
    }

    protected override void DeInitializeBeforeModelReset()
    {
        _isEnabled.Value = _messagesUpdated.Value = false;
        _nextChange = long.MaxValue;
    }

    protected override async Task DoLogin()
    {
        await Task.WhenAll(_users.WhenCurrentUser, _experiments.IsCachedDataAvailable.WhenValueIsTrueAsync());
        // Its place is kept where there was one before.
        _isEnabled.Value = Read("enabled", false);
        await _experiments.WhenNetworkDataAvailable;
        _isEnabled.Value = Read("enabled", false);
        Tell();
        await UpdateMessages();
    }

    private T Read<T>(string variable, T otherwise)
        where T : notnull
    {
        var settings = _experiments.GetOptimization(ExvoOptimizations.Inbox);
        return settings is null ? otherwise : settings.GetOrDefaultVariable(variable, otherwise) ?? otherwise;
    }

    private void UpdateSoon() => UpdateMessages().DoNotAwait(Log<InboxManager>.Instance);

    private void FetchMissed()
    {
        if (_lastUpdate > 0)
            UpdateSoon();
    }

    private async Task<bool> FetchMessages(CurrentUserModel player)
    {
        var asked = (News: Fetch(SystemChannelOf(player)), Own: Fetch(PersonalChannelOf(player)));
        var (news, own) = (await asked.News, await asked.Own);
        if (player != _users.CurrentUser)
            return true;
        var senders = Read("system_vrids", "").Split(',', StringSplitOptions.TrimEntries);
        var known = new HashSet<string>();
        foreach (var message in news ?? [])
            if (senders.Contains($"{message.Pid}"))
                Take(message, known);
            else
                Log<InboxManager>.Error("Ignoring system inbox message from unauthorized PID: {0}", message.Pid);
        foreach (var message in own ?? [])
            Take(message, known);
        if (news is not null && own is not null)
            Remove(message => message.ConvMsgId is not null && !known.Contains(message.Id));
        // Before, nobody knows what another device has told already.
        var isSent = own is not null && await SendUnsent(player);
        if (player != _users.CurrentUser)
            return true;
        Remove(static message => message.HasEnded);
        return isSent && news is not null;
    }

    private static string Write(InboxMessageDataObject data) =>
        JsonConvert.SerializeObject(data, LexaJsonSerializer.ServerResponseSettings);

    private void Remove(Func<InboxMessageModel, bool> isOver)
    {
        foreach (var message in Messages.Where(isOver).ToArray())
        {
            Model.AllMessages.Remove(message.Id);
            if (message.HasEnded)
                InboxTaxonomy.TrackMessageExpired(message);
        }
    }

    private async Task<bool> FetchMessages()
    {
        if (!_isEnabled.Value || _users.CurrentUser is not { } player)
            return true;
        _messagesUpdated.Value = false;
        try
        {
            var isComplete = await FetchMessages(player);
            if (isComplete)
                _lastUpdate = TimeUtils.ServerUnix();
            return isComplete;
        }
        finally
        {
            _messagesUpdated.Value = true;
            if (player == _users.CurrentUser)
                Tell();
        }
    }

    private string SystemChannelOf(CurrentUserModel player)
    {
        var count = Read("system_channel_count", 0);
        return $"{Read("system_channel_basename", "")}{(count == 0 ? player.HqxId.Value : player.HqxId.Value % count) + 1}";
    }

    private static string PersonalChannelOf(CurrentUserModel player) => $"personal_inbox_{player.BriskoAccountId}";

    /// <returns>None when nobody answers.</returns>
    private async Task<IEnumerable<ConversationMessageResponse>?> Fetch(string channel)
    {
        var answer = await _service.Get(channel, new());
        if (!answer.IsSuccessful)
            return null;
        foreach (var (number, message) in answer.ResponseValue?.Messages ?? [])
            message?.MessageId = number;
        return (answer.ResponseValue?.Messages ?? []).Values.OfType<ConversationMessageResponse>();
    }

    private async Task<bool> SendUnsent(CurrentUserModel player)
    {
        foreach (var message in Messages.Where(static message => message.ConvMsgId is null).ToArray())
        {
            var answer = await _service.Message(
                PersonalChannelOf(player),
                Write(message.Data),
                "",
                new() { Type = new(MessageType.Plaintext), Uid = message.Id }
            );
            if (player != _users.CurrentUser)
                return true;
            if (ConversationManager.IsRefused(answer))
                Model.AllMessages.Remove(message.Id);
            else if (!answer.IsSuccessful)
                return false;
            else if (GetMessage(message.Id) == message)
                Model.AllMessages[message.Id] = message with { ConvMsgId = answer.ResponseValue?.Messages?.Keys.Max() };
        }
        return true;
    }

    private void Take(ConversationMessageResponse message, HashSet<string> known)
    {
        try
        {
            if (
                LexaJsonSerializer.ReadResponse<InboxMessageDataObject>(message.Text ?? "")
                is not { Id: { Length: > 0 } id } data
            )
                return;
            if (!known.Add(id))
                return;
            // A message that was changed here and isn't sent yet is newer, unless it says the same as the one that is there.
            if (GetMessage(id) is not { ConvMsgId: null } unsent || unsent.SaysTheSameAs(new(data, null)))
                Take(data, message.MessageId);
        }
        catch (JsonException e)
        {
            Log<InboxManager>.Error(e, "Message {0} of the inbox can't be read", message.MessageId);
        }
    }

    private void Take(InboxMessageDataObject data, long? number)
    {
        // Whoever shows it sees by this that it is the same one.
        if (GetMessage(data.Id ?? "")?.Data is { } known && Write(known) == Write(data))
            data = known;
        var message = new InboxMessageModel(data, number);
        // What ended before it came here is nothing to tell of, nor to count.
        if (!message.HasEnded || GetMessage(message.Id) is not null)
            Model.AllMessages[message.Id] = message;
    }

    private void Tell()
    {
        var now = TimeUtils.ServerUnixMS();
        _nextChange = Messages
            .SelectMany(static message => new[] { message.Data.StartTimestamp, message.End + 1 })
            .Where(time => time > now)
            .DefaultIfEmpty(long.MaxValue)
            .Min();
        Save();
        GameEventBus.Instance.Dispatch(new InboxUpdateMessagesOnScreenEvent());
        GameEventBus.Instance.Dispatch(new InboxBadgeCountUpdatedEvent());
    }
}
