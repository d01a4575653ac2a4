/*
 * Drives the chat cell of a game request: who asks, how long it still stands and whether a game
 * has come of it. A press on accept goes through OnPressAccept, which checks the limit of games,
 * to Accept, which starts the game and reports it to GuildsManager. The properties are worked out
 * when read, so accepted requests and updated games only need to notify.
 */
using Lexaloo.Common.Time;
using Lexaloo.People;

namespace Lexaloo.Clubs;

/// <summary>A member's wish for a game, which others can take up.</summary>
public sealed class GuildChatStartGameRequestViewModel
    : ChatMessageViewModelBase<GuildChatStartGameRequestUIModel>,
        IEventSubscriber<GuildGameRequestAcceptedEvent>
{
    /// <summary>
    /// The last acceptance, or a finished task at first; while it runs, further presses do nothing.
    /// </summary>
    private Task _accepting = Task.CompletedTask;

    public UserModel? User => MessageModel?.User;

    public string PlayerName => User?.DisplayName ?? "";

    public bool IsMine => MessageModel is { IsMine: true };

    public string TimeLeft => LocTimeUtils.GetLocalizedTimeIntervalText(SecondsLeft, false);

    /// <summary>
    /// Whole seconds, rounded down: 90,500 milliseconds left give 90. Without a message it is 0.
    /// </summary>
    public long SecondsLeft =>
        MessageModel is { } request
            ? TimeUtils.MillisUntil(Guilds.GetRequestGameMessageExpirationTimestampMillis(request.MessageModel))
                / TimeUtils.SecondInMillis
            : 0;

    /// <summary>He has accepted it, or somebody else his.</summary>
    public bool HasGame =>
        MessageModel is { MessageModel: var message }
        && (IsMine ? Guilds.HasFoundGame(message) : Guilds.HasAcceptedGameRequest(message.MessageId));

    public bool CanAccept => !IsMine && !HasGame;

    /// <summary>Says that the player has too many games.</summary>
    public TooltipData AcceptCtaTooltipData { get; private set; } = TooltipData.Hide;

    private static GuildsManager Guilds => ModelRoot.GuildsManager;

    public void OnPressAccept()
    {
        if (MessageModel is not { } request || !_accepting.IsCompleted)
            return;
        // Checked before anything starts, so at the limit the player gets only the tooltip.
        if (ModelRoot.GamesManager.IsAtMaxGames)
        {
            SetTooltip(TooltipData.Show());
            return;
        }
        _accepting = Accept(request);
        _accepting.DoNotAwait(Log<GuildChatStartGameRequestViewModel>.Instance);
    }

    public void OnTooltipDismissedCallback(SceneObject tooltip) => SetTooltip(TooltipData.Hide);

    public void OnEvent(GuildGameRequestAcceptedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        // Cleared before the new message is taken in, or a tooltip from the one before could stay
        // open.
        AcceptCtaTooltipData = TooltipData.Hide;
        base.InitializeInternal(parent, data);
        Events.Add<GuildGameRequestAcceptedEvent>(this);
        Events.Add<GamesUpdatedEvent>(NotifyEverything);
    }

    /// <summary>Whoever has accepted sees it here. Why there is no game, he is told on the way to it.</summary>
    private static async Task Accept(GuildChatStartGameRequestUIModel request)
    {
        if (ModelRoot.Find<IGameUIManager>() is not { } games)
            return;
        // The request counts as accepted only if the flow gives a result; after null it can still
        // be accepted.
        if (await games.StartCreateGameFlow(request.User.HqxId, GameCreateType.ClubRequested) is not null)
            Guilds.AcceptedRequestGame(request.MessageModel);
    }

    private void SetTooltip(TooltipData data)
    {
        AcceptCtaTooltipData = data;
        NotifyPropertyChanged(nameof(AcceptCtaTooltipData));
    }
}
