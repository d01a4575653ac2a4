/*
 * Shows on the board how many messages from one opponent are unread, and gives the hints that chat
 * is unlocked or restored. InitializeInternal takes the opponent and the count at that moment
 * before it subscribes to the events. From then on an event about this talk refreshes the bubble,
 * and a risen count also brings the sound and the jump of the badge. The count itself is asked
 * from ModelRoot each time; only the previous one is remembered for comparison.
 */
using Lexaloo.Board;

namespace Lexaloo.People;

/// <summary>The way from the board to the talk with the opponent, with how much is new there.</summary>
public sealed class ChatUnreadMessagesCounterViewModel
    : ViewModelBase,
        IEventSubscriber<ConversationUnreadMessagesCountUpdatedEvent>,
        IEventSubscriber<GameboardOpenedEvent>,
        IEventSubscriber<ChatUnlockedTooltipEvent>
{
    private UserModel? _opponent;
    /// <summary>
    /// The count after the last event about this talk. A change from 2 to 3 is told as a new
    /// message, one from 3 to 0 is not.
    /// </summary>
    private long _previousUnreadMessageCount;

    /// <summary>What jumps when a message comes.</summary>
    [Set, RequireField]
    public Placement? Badge { get; set; }

    public bool HasUnreadMessages => UnreadMessagesCount > 0;

    public string UnreadMessagesBubbleText => UnreadMessages.Write(UnreadMessagesCount);

    /// <summary>Says that the player can write, now or again.</summary>
    public TooltipData TooltipData { get; private set; } = TooltipData.Hide;

    public LocKey TooltipTextKey { get; private set; } = LocMain.Key("chat_unlocked_hint");

    private long UnreadMessagesCount => ModelRoot.CountUnreadMessages(_opponent);

    public void OnChatClicked()
    {
        ConversationTaxonomy.TrackChatButtonTapped();
        ModelRoot.NavigationManager.NavigateTo(NavigationRoute.Chat);
    }

    public void OnEvent(ConversationUnreadMessagesCountUpdatedEvent eventData)
    {
        // The event comes for other talks too, and those must not move this badge.
        if (_opponent is not { } opponent || eventData.ConversationId != ModelRoot.ChatUIManager.IdOf(opponent))
            return;
        Notify();
        var count = UnreadMessagesCount;
        if (count > _previousUnreadMessageCount)
            TellNewMessage();
        // It is kept when the count falls as well. Otherwise, after 3 messages were read, the next
        // one would bring the count from 0 to 1 and go unnoticed.
        _previousUnreadMessageCount = count;
    }

    public void OnEvent(GameboardOpenedEvent eventData)
    {
        // An inactive object leaves before the hint is marked, so the hint isn't used up unseen.
        if (!Object.IsActive || !ModelRoot.PlayerSafetyUIManager.ShouldShowChatRestoredTooltip())
            return;
        ShowTooltip("chat_restored_hint");
        ModelRoot.PlayerSafetyUIManager.MarkChatRestoredTooltip();
        PlayerSafetyTaxonomy.TrackChatRestoredTooltipView();
    }

    public void OnEvent(ChatUnlockedTooltipEvent eventData)
    {
        if (!Object.IsActive)
            return;
        ShowTooltip("chat_unlocked_hint");
        ModelRoot.FeatureProgressionManager.MarkChatUnlockTooltipAsSeen();
    }

    /// <param name="data">The opponent; none while there is nobody yet.</param>
    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Only a list of exactly one UserModel gives an opponent; anything else counts as nobody,
        // and events about unread messages are then ignored.
        _opponent = data is [UserModel opponent] ? opponent : null;
        base.InitializeInternal(parent, data);
        // Messages that were already waiting belong to the starting count, so they make no sound
        // later.
        _previousUnreadMessageCount = UnreadMessagesCount;
        Events.Add<ConversationUnreadMessagesCountUpdatedEvent>(this);
        Events.Add<SettingsUpdatedEvent>(Notify);
        Events.Add<GameboardOpenedEvent>(this);
        Events.Add<ChatUnlockedTooltipEvent>(this);
        Notify();
    }

    private void Notify()
    {
        NotifyPropertyChanged(nameof(HasUnreadMessages));
        NotifyPropertyChanged(nameof(UnreadMessagesBubbleText));
    }

    private void ShowTooltip(string textKey)
    {
        // The text has to be set before TooltipData is announced, because the key gets no
        // notification of its own.
        TooltipTextKey = LocMain.Key(textKey);
        TooltipData = TooltipData.Show();
        NotifyPropertyChanged(nameof(TooltipData));
    }

    private void TellNewMessage()
    {
        // The setting silences only the sound; the badge jumps either way.
        if (ModelRoot.SettingsManager.SettingCurrentlyEnabled(SettingsListItem.NotifSounds))
            ModelRoot.Find<ISoundSystem>()?.OnAudioEvent("chatReceivedInGame");
        // The badge is set to 1.6 times its size at once and then eases back to 1.
        Badge!.LocalScale = new(1.6f);
        Badge.ScaleTo(1, 0.4f).Ease(Ease.OutBack).On(this);
    }
}
