using Lexaloo.Clubs;

namespace Lexaloo.Events;

/// <summary>The crossword of the day on the events tab.</summary>
public sealed class CrosswordsGameModeCardViewModel
    : PuzzleModeCardViewModel,
        IEventSubscriber<CrosswordsPuzzleEndingSoon>,
        IEventSubscriber<CrosswordsPuzzleComplete>,
        IEventSubscriber<GuildsIdChangedEvent>
{
    /// <summary>Whether the player's club gets something for solved crosswords.</summary>
    public bool IsForClub => ModelRoot.GuildsManager.IsInGuild && TrophiesRewardedAtNextThreshold > 0;

    public int TrophiesRewardedAtNextThreshold =>
        Crosswords.Prizes.GetTrophiesAtNextThreshold(Crosswords.PuzzlesCompleted);

    /// <summary>How many crosswords are solved of those that it takes.</summary>
    public string ProgressToTrophies
    {
        get
        {
            var (done, target) = Crosswords.Prizes.GetUserFriendlyProgressToThreshold(
                Crosswords.PuzzlesCompleted,
                showCompletion: false
            );
            return $"{done}/{target}";
        }
    }

    protected override string Progress =>
        Crosswords.IsEndingSoon ? LocMain.Text("crosswords_time_left", NextTime)
        : CardState == CrosswordsCardState.InProgress ? LocMain.Text("crosswords_in_progress")
        : LocMain.Text("crosswords_not_started");

    public override long NextPuzzleSeconds => Crosswords.TimeUntilRolloverSeconds;

    public override bool IsDone => CardState == CrosswordsCardState.Cooldown;

    private static CrosswordsCardState CardState =>
        Crosswords.IsCurrentPuzzleComplete ? CrosswordsCardState.Cooldown
        : Crosswords.IsCurrentPuzzleBegun ? CrosswordsCardState.InProgress
        : CrosswordsCardState.NotStarted;

    private static CrosswordsManager Crosswords => ModelRoot.CrosswordsManager;

    public override void OnCardClicked()
    {
        CrosswordsTaxonomy.TrackCrosswordsGameModeCardClick(
            CardState switch
            {
                CrosswordsCardState.NotStarted => "active_ns",
                CrosswordsCardState.InProgress => "active_ip",
                _ => "finished",
            },
            CardData.CardIndex,
            ModelRoot.NavigationManager.CurrentRoute.Value?.RouteName
        );
        if (!IsDone)
            ModelRoot
                .CrosswordsUIManager.BeginCrosswordPuzzleScreenEntryFlowAsync()
                .DoNotAwait(Log<CrosswordsGameModeCardViewModel>.Instance);
        else if (CanOfferClub)
            ModelRoot
                .CrosswordsUIManager.ShowGuildsUpsellOnCompletionDialog()
                .DoNotAwait(Log<CrosswordsGameModeCardViewModel>.Instance);
        else
            ShowCompletedTooltip();
    }

    public void OnEvent(CrosswordsPuzzleEndingSoon eventData) => NotifyEverything();

    public void OnEvent(CrosswordsPuzzleComplete eventData) => NotifyEverything();

    public void OnEvent(GuildsIdChangedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<CrosswordsPuzzleEndingSoon>(this);
        Events.Add<CrosswordsPuzzleComplete>(this);
        Events.Add<GuildsIdChangedEvent>(this);
    }

    private static bool CanOfferClub =>
        ModelRoot.GuildsManager
            is { IsEnabledAndFeatureUnlocked: true, IsInGuild: false, HasHitTodaysJoinLimitObservable.Value: false };
}
