/*
 * Shows the talk with the opponent of the active game and keeps it current while it is open.
 * `InitializeInternal` finds the opponent, derives the id of the talk, subscribes to events and
 * builds the `ChatMessageList` that holds the entries. Events then refresh that list, which calls
 * back when its entries or its waiting have changed, and the screen notifies its bindings. Without
 * an opponent the setup stops early and `_messages` stays null, which the other members allow for.
 */
namespace Lexaloo.People;

/// <summary>The talk with the opponent of the game on the board.</summary>
public sealed partial class ChatScreenViewModel
    : DialogViewModelBase,
        IEventSubscriber<ConversationMessagesUpdatedEvent>,
        IEventSubscriber<ConversationTypingStatusUpdatedEvent>,
        IEventSubscriber<ConversationMuteUpdatedEvent>
{
    /// <summary>
    /// Set once while initializing. Events of other talks are told apart by it and dropped.
    /// </summary>
    private string _conversationId = "";
    private ChatMessageList? _messages;

    [Set, RequireField]
    public LiteScrollRect? LiteScrollChats { get; set; }

    /// <summary>From top to bottom.</summary>
    public IReadOnlyList<ChatUIModelBase> ChatMessages => _messages?.Entries ?? [];

    /// <inheritdoc cref="ChatMessageList.IsAwaited"/>
    public bool IsAwaited => _messages?.IsAwaited == true;

    public UserModel? OpponentUserModel { get; private set; }

    public string OpponentName => OpponentUserModel?.DisplayName ?? "";

    /// <summary>Whether the other one is there, or was lately.</summary>
    public string PresenceText =>
        OpponentUserModel is { } opponent ? PresenceTexts.Of(opponent, ModelRoot.PresenceManager, isShort: false) : "";

    /// <inheritdoc cref="PresenceTexts.SecondsAway"/>
    public long SecondsAway => PresenceTexts.SecondsAway(OpponentUserModel, ModelRoot.PresenceManager);

    /// <summary>
    /// Nobody is asked whether he wants to talk who may have said so long ago. Of who is gone, only what he has written is left.
    /// </summary>
    public ConversationState ConversationState =>
        Manager.GetChatState(OpponentUserModel) switch
        {
            _ when OpponentUserModel is { IsDeleted: true } => ConversationState.Unavailable,
            ConversationState.NotOptedIn when IsAwaited => ConversationState.Unavailable,
            var state => state,
        };

    /// <summary>
    /// False as well when no game is active.
    /// </summary>
    public bool MayPlayAgain => Game?.IsRematchEnabled(ModelRoot.ExvoManager) == true;

    public bool StickerMessagesEnabled => Manager.StickerMessagesEnabled;

    private static ChatUIManager Manager => ModelRoot.ChatUIManager;

    /// <summary>
    /// Read anew at each use, so it follows the board, whereas `OpponentUserModel` stays whoever it
    /// was when the screen opened.
    /// </summary>
    private static GameModel? Game => ModelRoot.GameboardManager.GameSimulation?.Game as GameModel;

    private long GameId => Game?.Id ?? 0;

    private ConversationModel? Conversation => ModelRoot.ConversationManager.GetConversationFromId(_conversationId);

    /// <summary>The talk stays until the next game covers it, and also where there is none.</summary>
    public void OnRematchPressed()
    {
        if (Game is not { } game)
        {
            Log<ChatScreenViewModel>.Error("Current game is null! Unable to rematch the game");
            return;
        }
        // Tracked even if no game manager is found below and no rematch starts.
        ConversationTaxonomy.TrackChatRematchWithOpponentId(OpponentUserModel?.BriskoAccountId ?? default, GameId);
        if (ModelRoot.Find<IGameUIManager>() is { } games)
            KeepUntil(games.StartRematchFlow(game, GameCreateType.RematchChatScreen))
                .DoNotAwait(Log<ChatScreenViewModel>.Instance);
    }

    public void OnEvent(ConversationMessagesUpdatedEvent eventData)
    {
        if (eventData.ConversationId != _conversationId)
            return;
        // The list comes first, because `ConversationState` depends on its `IsAwaited`.
        _messages?.Refresh();
        NotifyPropertyChanged(nameof(ConversationState));
        MarkRead();
    }

    public void OnEvent(ConversationTypingStatusUpdatedEvent eventData)
    {
        // Typing has an entry type of its own, so reading the entries anew is enough.
        if (eventData.ConversationId == _conversationId)
            _messages?.Refresh();
    }

    public void OnEvent(ConversationMuteUpdatedEvent eventData)
    {
        if (eventData.ConversationId == _conversationId)
            Follow();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        OpponentUserModel = Game?.Opponent;
        if (OpponentUserModel is not { } opponent)
        {
            Log<ChatScreenViewModel>.Error("There is nobody on the board to write to");
            return;
        }
        // Everything from here on needs an opponent, so nothing is subscribed to when there is
        // none.
        _conversationId = Manager.IdOf(opponent);
        InputHelper?.Enter(_conversationId, ModelRoot.ChatUIManager);
        Events.Add<ConversationMessagesUpdatedEvent>(this);
        Events.Add<ConversationTypingStatusUpdatedEvent>(this);
        Events.Add<ConversationMuteUpdatedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(Follow);
        Events.Add<GamesUpdatedEvent>(ShowState);
        Events.Add<UsersPresenceInfoUpdatedEvent>(() => NotifyPropertyChanged(nameof(PresenceText)));
        // The first callback reads the entries, the second announces what hangs on them.
        // `ConversationState` is among these because it changes with `IsAwaited`.
        _messages = new(
            LiteScrollChats!,
            ModelRoot.ConversationManager,
            _conversationId,
            () => Manager.GetChatMessages(opponent),
            () =>
            {
                NotifyPropertyChanged(nameof(ChatMessages));
                NotifyPropertyChanged(nameof(IsAwaited));
                NotifyPropertyChanged(nameof(ConversationState));
            }
        );
        // With a bot there is no asking or polling of the back end. The list then never counts as
        // awaited, and its entries still come through `ShowState`.
        if (!opponent.IsBot)
            _messages.Follow();
        NotifyPropertyChanged(nameof(OpponentUserModel));
        NotifyPropertyChanged(nameof(OpponentName));
        NotifyPropertyChanged(nameof(PresenceText));
        NotifyPropertyChanged(nameof(StickerMessagesEnabled));
        NotifyPropertyChanged(nameof(IsInputEmpty));
        // The first refresh of the list. It has to follow `Follow`, which sets what the list needs
        // to tell an awaited talk from an empty one.
        ShowState();
        // Reads the unread count before `MarkRead` below can change it.
        ConversationTaxonomy.TrackChatEntryWithGameStatus(opponent, Game, Conversation?.UnreadMsgCount ?? 0);
        MarkRead();
        Guide();
    }

    protected override void OnDestroyed()
    {
        // Stops the polling and lets go of the scroll list's event, so that neither reaches a
        // screen that is gone.
        _messages?.Dispose();
        base.OnDestroyed();
    }

    /// <summary>Whoever is let into the talk again has read what shows, and can answer at once.</summary>
    private void Follow()
    {
        ShowState();
        MarkRead();
        // A dialog above, such as the chat settings, can cause this call too. The field takes the
        // focus only when this screen is the first dialog of the stack.
        if (ModelRoot.DialogManager.DialogStack.FirstDialog()?.ViewModel == this)
            InputHelper?.Select();
    }

    private void ShowState()
    {
        _messages?.Refresh();
        NotifyPropertyChanged(nameof(ConversationState));
    }

    private void MarkRead()
    {
        // Not awaited, so the screen goes on meanwhile; failures go to the log.
        if (OpponentUserModel is { } opponent)
            Manager.MarkConversationReadIfNeeded(opponent).DoNotAwait(Log<ChatScreenViewModel>.Instance);
    }
}
