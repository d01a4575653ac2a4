using Brisko.Core.Util;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>The talk of the player's club.</summary>
public sealed partial class ClubChatPanelViewModel
    : ClubPageViewModel,
        IChatInputHelperContainer,
        IEventSubscriber<ConversationMessagesUpdatedEvent>,
        IEventSubscriber<GuildMemberListUpdatedEvent>,
        IEventSubscriber<GuildMemberRoleChangedEvent>,
        IEventSubscriber<UsersUpdatedEvent>,
        IEventSubscriber<BlockedUsersUpdatedEvent>,
        IEventSubscriber<SettingsUpdatedEvent>
{
    private readonly HashSet<Pid> _fetchedPlayers = [];
    private GuildChatEntries? _entries;
    private ChatMessageList? _messages;
    private GuildModel? _guild;
    private string _conversationId = "";

    [Set, RequireField]
    public LiteScrollRect? LiteScrollChats { get; set; }

    /// <summary>From top to bottom.</summary>
    public IReadOnlyList<ChatUIModelBase> ChatMessages => _messages?.Entries ?? [];

    /// <inheritdoc cref="ChatMessageList.IsAwaited"/>
    public bool IsAwaited => _messages?.IsAwaited == true;

    public ConversationState ConversationState =>
        !ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.GlobalChatSettings)
            ? ConversationState.Disabled
        : ModelRoot.PlayerSafetyManager.IsChatRestricted ? ConversationState.Restricted
        : ModelRoot.GuildsManager.HasSomebodyToTalkTo is not { } hasSomebody ? ConversationState.Awaited
        : !hasSomebody ? ConversationState.Unavailable
        : ModelRoot.LoginManager.IsGuestUser && ModelRoot.PlayerSafetyManager.IsClubGuestChatBlocked
            ? ConversationState.GuestUser
        : ConversationState.Available;

    public bool StickerMessagesEnabled => ModelRoot.ChatUIManager.StickerMessagesEnabled;

    public bool IsInputEmpty => InputHelper is not { IsInputEmpty: false };

    /// <summary>Says why the player can't ask for a game.</summary>
    public TooltipData RequestGameTooltipData { get; private set; } = TooltipData.Hide;

    public LocKey RequestGameTooltipLocKey =>
        LocMain.Key(
            ModelRoot.GamesManager.IsAtMaxGames ? "guilds_request_max_game_tooltip" : "guilds_request_cooldown_tooltip"
        );

    public IReadOnlyDictionary<string, object?> RequestGameTooltipReplacements =>
        new Dictionary<string, object?>
        {
            ["time"] = LocTimeUtils.GetTimeIntervalTextAfterPreposition(
                ModelRoot.GuildsManager.RequestGameCooldown.TotalSeconds,
                partLimit: 2
            ),
        };

    public GameRequestState GameRequestState =>
        _guild is { MemberCount: 1 } ? GameRequestState.NobodyToAsk
        : ModelRoot.GuildsManager.CanRequestGame ? GameRequestState.Possible
        : GameRequestState.Later;

    public bool CanInvite => ModelRoot.GuildsUIManager.ShouldRenderClubHubInviteButton;

    private ChatInputHelper? InputHelper => Object.Get<ChatInputHelper>();

    public void OnChatSendMessagePressed()
    {
        if (_messages is null)
            return;
        InputHelper?.Send(text =>
        {
            ModelRoot.ConversationManager.SendNewMessage(_conversationId, text, MessageType.Plaintext);
            GuildsTaxonomy.TrackChatSent();
            ModelRoot.GuildsUIManager.FollowHint(GuildHint.Chat);
        });
    }

    public void OnStickersButtonPressed()
    {
        if (
            _messages is not null
            && ModelRoot.DialogManager.SpawnDialogWithData<ChatStickersViewModel>(this, [_conversationId])
                is { } stickers
        )
            InputHelper?.SelectAfter(stickers).DoNotAwait(Log<ClubChatPanelViewModel>.Instance);
    }

    public void OnRequestGameButtonPressed()
    {
        if (_messages is null)
            return;
        if (ModelRoot.GuildsManager.CanRequestGame)
        {
            ModelRoot.SoundSystem.OnAudioEvent("clubRequestGame");
            ModelRoot.GuildsManager.RequestGame();
            NotifyPropertyChanged(nameof(GameRequestState));
        }
        else
        {
            // The hint hangs on the button that shows then.
            NotifyPropertyChanged(nameof(GameRequestState));
            RequestGameTooltipData = TooltipData.Show();
            NotifyPropertyChanged(nameof(RequestGameTooltipLocKey));
            NotifyPropertyChanged(nameof(RequestGameTooltipData));
        }
    }

    public void OnInviteButtonPressed()
    {
        GuildsTaxonomy.TrackGuildHubInviteButtonClicked();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsInvite);
    }

    public void OnChatSettingsPressed() =>
        ModelRoot.DialogManager.SpawnDialogWithData<GlobalChatSettingsScreenViewModel>();

    public void OnGuestAuthSignInPressed() =>
        ModelRoot.LoginUIManager.ShowGuestAuthDialog(GuestAuthDialogType.GuestAuthClubChat, static () =>
            ModelRoot.NavigationManager.NavigateTo(NavigationRoute.ClubsChat)
        );

    public void OnInputUpdated(string updatedText) => NotifyPropertyChanged(nameof(IsInputEmpty));

    public void OnEvent(ConversationMessagesUpdatedEvent eventData)
    {
        if (eventData.ConversationId != _conversationId)
            return;
        _messages?.Refresh();
        FetchUnknownPlayers();
        MarkRead();
    }

    public void OnEvent(GuildMemberListUpdatedEvent eventData)
    {
        _messages?.Refresh();
        NotifyPropertyChanged(nameof(CanInvite));
        NotifyPropertyChanged(nameof(GameRequestState));
        NotifyPropertyChanged(nameof(ConversationState));
    }

    public void OnEvent(GuildMemberRoleChangedEvent eventData) => _messages?.Refresh();

    public void OnEvent(UsersUpdatedEvent eventData)
    {
        _messages?.Refresh();
        NotifyPropertyChanged(nameof(ConversationState));
        // What somebody unknown has done stands there only now.
        if (IsSeen && !IsCovered)
            ModelRoot.GuildsUIManager.UpdateLastSeenMessageTimestamp();
    }

    public void OnEvent(BlockedUsersUpdatedEvent eventData) => _messages?.Refresh();

    public void OnEvent(SettingsUpdatedEvent eventData)
    {
        NotifyPropertyChanged(nameof(ConversationState));
        _messages?.Refresh();
    }

    protected override void HandleModelRootReady()
    {
        Initialize();
        _entries = new(
            ModelRoot.GuildsManager,
            ModelRoot.UserManager,
            ModelRoot.ConversationManager,
            ModelRoot.ChatUIManager
        );
        Events.Add<ConversationMessagesUpdatedEvent>(this);
        Events.Add<GuildMemberListUpdatedEvent>(this);
        Events.Add<GuildMemberRoleChangedEvent>(this);
        Events.Add<UsersUpdatedEvent>(this);
        Events.Add<BlockedUsersUpdatedEvent>(this);
        Events.Add<ConversationMuteUpdatedEvent>(() => _messages?.Refresh());
        Events.Add<SettingsUpdatedEvent>(this);
        // The way to the next one shows here at once.
        Events.Add<GuildsDailyPuzzleGameUpdatedEvent>(MarkRead);
        Events.Add<GamesUpdatedEvent>(() => NotifyPropertyChanged(nameof(GameRequestState)));
        // Cards lie over it when the week has ended, and lead elsewhere.
        Events.Add(MarkRead, ModelRoot.DialogManager.DialogStack.TopDialog);
        FollowReportHint();
        Events.Add(
            () =>
            {
                _messages?.Refresh();
                NotifyPropertyChanged(nameof(GameRequestState));
            },
            ModelRoot.GuildsManager.CurrentGuildRequests,
            ModelRoot.GuildsManager.GameRequestTimes
        );
        Events.Add(
            TakeGuild,
            ModelRoot.GuildsManager.IsInGuildObservable,
            ModelRoot.GuildsManager.HasValidCurrentGuildObservable
        );
        TakeGuild();
        base.HandleModelRootReady();
    }

    protected override void OnSeen() => MarkRead();

    protected override void OnDestroyed()
    {
        _reportHintFlow?.Dispose();
        EndTalk();
        base.OnDestroyed();
    }

    /// <summary>The player may have come to another club.</summary>
    private void TakeGuild()
    {
        var guild = ModelRoot.GuildsManager.HasValidCurrentGuild ? ModelRoot.GuildsManager.CurrentGuild : null;
        if (guild == _guild)
            return;
        EndTalk();
        _guild = guild;
        if (guild is not null)
            BeginTalk(guild);
        NotifyEverything();
    }

    private void BeginTalk(GuildModel guild)
    {
        _conversationId = GuildTalk.IdOf(guild.GuildId)!;
        InputHelper?.Enter(_conversationId, ModelRoot.ChatUIManager);
        _messages = new(
            LiteScrollChats!,
            ModelRoot.ConversationManager,
            _conversationId,
            () => _entries!.Read(guild, withTexts: ConversationState != ConversationState.Disabled),
            () =>
            {
                NotifyPropertyChanged(nameof(ChatMessages));
                NotifyPropertyChanged(nameof(IsAwaited));
            }
        );
        _messages.Follow();
        _messages.Refresh();
        FetchUnknownPlayers();
        MarkRead();
    }

    private void EndTalk()
    {
        _messages?.Dispose();
        (_messages, _conversationId) = (null, "");
    }

    /// <summary>Each once, since an account may be gone.</summary>
    private void FetchUnknownPlayers()
    {
        var players = _guild is null ? [] : _entries!.FindUnknownPlayers(_guild).Where(_fetchedPlayers.Add).ToList();
        if (players.Count > 0)
            ModelRoot
                .UserManager.FetchUsersAndProfilesByVridsAsync(
                    players,
                    UserGroup.Miscellaneous,
                    shouldFetchBlockedUsers: true
                )
                .DoNotAwait(Log<ClubChatPanelViewModel>.Instance);
    }

    /// <summary>Only what the player sees is read.</summary>
    private void MarkRead()
    {
        if (_messages is null || !IsSeen || IsCovered)
            return;
        ModelRoot.GuildsUIManager.UpdateLastSeenMessageTimestamp();
        ModelRoot.GuildsDailyPuzzleManager.MarkSeen();
        ModelRoot
            .ConversationManager.MarkConversationRead(_conversationId)
            .DoNotAwait(Log<ClubChatPanelViewModel>.Instance);
        ExplainReports().DoNotAwait(Log<ClubChatPanelViewModel>.Instance);
    }
}
