using Lexaloo.Clubs;

namespace Lexaloo.Events;

/// <summary>The time it took, what it brought the club, and what to play next.</summary>
public sealed class CrosswordsCompletionDialogViewModel : DialogViewModelBase, IBackButtonHandler
{
    private const float UpsellFadeoutTime = 0.5f;

    private CrosswordsGameModel _game = null!;
    private bool _fromCompletedBoard;
    private GuildModel? _offered;
    private Tween? _fade;

    public CrosswordsCompletionDialogState CurrentState { get; private set; }

    [Set, RequireField]
    public Grid Squares { get; set; } = null!;

    [Set, RequireField]
    public Group Offer { get; set; } = null!;

    /// <summary>The offer's buttons.</summary>
    [Set, RequireField]
    public Group Choice { get; set; } = null!;

    /// <summary>The crossword as it was solved.</summary>
    public IReadOnlyList<CrosswordsTileModel> Tiles => CrosswordsTileModel.AllOf(Crosswords, _game);

    public string Date => _game.Day?.ToUserFriendlyString() ?? "";

    public string TimeSpent => PuzzleTime.Format(_game.TimeTakenToCompleteSeconds);

    /// <summary>0 once it is there.</summary>
    public long NextPuzzleTime =>
        Crosswords.Model.CurrentGame?.PuzzleId == _game.PuzzleId ? Crosswords.TimeUntilRolloverSeconds : 0;

    public bool IsWaiting => NextPuzzleTime > 0;

    public bool ShouldShowContinue => CurrentState != CrosswordsCompletionDialogState.ClubsUpsell;

    public bool HasTrophies => CurrentState == CrosswordsCompletionDialogState.CompletedWithTrophies;

    public bool IsClubOffered => CurrentState == CrosswordsCompletionDialogState.ClubsUpsell;

    public string JoinText => GuildTexts.JoinTextOf(_offered, "crosswords_join");

    public bool ClubsOneClickJoinButtonToggle { get; private set; } = true;

    public int TrophiesRewarded =>
        Crosswords.Prizes.GetTrophiesForProgressLevel(Crosswords.PuzzlesCompleted) is > 0 and var won
            ? won
            : Crosswords.Prizes.GetTrophiesAtNextThreshold(Crosswords.PuzzlesCompleted);

    public int CurrentProgress => Progress.Done;

    public int TargetProgress => Progress.Target;

    public string Steps => LocMain.Text("mode_progress", CurrentProgress, TargetProgress);

    public float ProgressFill => TargetProgress == 0 ? 0 : (float)CurrentProgress / TargetProgress;

    public string ClubName => ModelRoot.GuildsManager.CurrentGuild?.Name ?? "";

    private static CrosswordsManager Crosswords => ModelRoot.CrosswordsManager;

    private static (int Done, int Target) Progress =>
        Crosswords.Prizes.GetUserFriendlyProgressToThreshold(Crosswords.PuzzlesCompleted, showCompletion: true);

    public void OnJoinClubPressed()
    {
        if (!ClubsOneClickJoinButtonToggle)
            return;
        ClubsOneClickJoinButtonToggle = false;
        NotifyPropertyChanged(nameof(ClubsOneClickJoinButtonToggle));
        Run(Join());
    }

    public void OnSkipJoinClubPressed() => LeaveOffer();

    /// <summary>Shows what else there is to play, if there is anything.</summary>
    public void OnClose()
    {
        CrosswordsTaxonomy.TrackPuzzleCompletionDialogDismiss();
        Run(PuzzleEnds.GoOn(ModelRoot));
    }

    /// <summary>Back goes where the button leads, so nobody is held here.</summary>
    public bool OnBackButton()
    {
        if (IsClubOffered)
            LeaveOffer();
        else
            OnClose();
        return true;
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out _game, out _fromCompletedBoard))
            return;
        base.InitializeInternal(parent, data);
        Events.Add<CrosswordsPuzzleExpired>(() => NotifyPropertyChanged(nameof(IsWaiting)));
        Events.Add<GuildsIdChangedEvent>(HandleClub);
        if (_game.BoardModel is { } board)
            Squares.Fit(board);
        _offered = ModelRoot.GuildsUIManager.FirstOpenRecommendation;
        var clubs = ModelRoot.GuildsManager;
        CurrentState =
            !clubs.IsEnabledAndFeatureUnlocked ? CrosswordsCompletionDialogState.CompletedWithoutTrophies
            : clubs.IsInGuild && _fromCompletedBoard ? CrosswordsCompletionDialogState.CompletedWithTrophies
            : CrosswordsCompletionDialogState.ClubsUpsell;
        NotifyEverything();
        CrosswordsTaxonomy.TrackPuzzleCompletionDialogView(
            TimeSpent,
            clubs.IsInGuild ? Crosswords.Prizes.GetNextRewardThreshold(Crosswords.PuzzlesCompleted) : null,
            clubs.IsInGuild ? Crosswords.PuzzlesCompleted : null
        );
        Dialog?.AddShowCallback(() => Run(ShowTrophies()));
    }

    /// <summary>Who was removed wins nothing for the club.</summary>
    private void HandleClub()
    {
        if (!HasTrophies || ModelRoot.GuildsManager.IsInGuild)
            return;
        CurrentState = CrosswordsCompletionDialogState.CompletedWithoutTrophies;
        NotifyEverything();
    }

    private async Task ShowTrophies()
    {
        var won = Crosswords.Prizes.GetTrophiesForProgressLevel(Crosswords.PuzzlesCompleted);
        if (!HasTrophies || won == 0)
            return;
        await ModelRoot.GuildsTrophyMomentUIManager.ShowTrophyMomentAsync(
            TrophySourcesType.TrophySourceCrosswords,
            won
        );
        CrosswordsTaxonomy.TrackRewardsGranted(Crosswords.PuzzlesCompleted);
    }

    private async Task Join()
    {
        await ModelRoot.CrosswordsUIManager.AttemptToJoinRecommendedGuild(_offered);
        if (this.IsAlive())
            LeaveOffer();
    }

    private void LeaveOffer()
    {
        if (!_fromCompletedBoard)
        {
            Close();
            return;
        }
        // Nobody joins a club by a button that is going.
        Choice.BlocksTouches = false;
        _fade ??= new Sequence()
            .Append(Offer.FadeTo(0, UpsellFadeoutTime))
            .Join(Choice.FadeTo(0, UpsellFadeoutTime))
            .Call(() =>
            {
                CurrentState = CrosswordsCompletionDialogState.CompletedWithoutTrophies;
                NotifyEverything();
            })
            .On(this);
    }

    private static void Run(Task task) => task.DoNotAwait(Log<CrosswordsCompletionDialogViewModel>.Instance);
}
