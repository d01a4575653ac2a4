using Lexaloo.Board;

namespace Lexaloo.Store;

/// <summary>
/// Shows a player what he got, one page after the other. More may be added while it is open; without another page it
/// stays as it is until one comes, or the flow is ended.
/// </summary>
public class RewardsDialogViewModel : DialogViewModelBase, IShow, IBackButtonHandler
{
    private const float ButtonsAfter = 0.5f;

    /// <summary>Until the last paper has fallen.</summary>
    private const float CelebrationSeconds = 5;

    private readonly Queue<RewardContentModelBase> _pages = new();
    private Action? _onContinue;
    private ClubToJoin? _club;
    private SceneObject? _shownPage;
    private Sequence? _change;
    private bool _expectsMore;
    private bool _isTransitioning;

    /// <summary>The page has done its part, and the next isn't there yet.</summary>
    private bool _isWaiting;

    [Set, RequireField]
    public Group? ContentContainer { get; set; }

    [Set, RequireField]
    public Group? ButtonContainer { get; set; }

    [Set]
    public float TransitionTime { get; set; } = 0.3f;

    /// <summary>None before the first page.</summary>
    public RewardContentModelBase? CurrentConfig { get; private set; }

    /// <summary>What he got isn't known yet.</summary>
    public bool IsAwaited => CurrentConfig is null;

    /// <summary>It goes on through all pages that celebrate the same.</summary>
    public bool IsCelebrating { get; private set; }

    public string CurrentContentTemplate => CurrentConfig?.TemplatePath ?? "";

    /// <summary>For a page that goes on by itself.</summary>
    public Action OnContentPresentationComplete
    {
        get
        {
            var page = CurrentConfig;
            return () => StartRoutine(GoToNextAfter(page));
        }
    }

    public string? LocPackage => CurrentConfig?.LocPackage;

    /// <summary>The player has no club for what he got, and hasn't answered yet.</summary>
    public bool ShowJoinClub => _club is not null;

    public string JoinClubText => CurrentConfig?.Club?.Text ?? "";

    public bool ShowNext => CurrentConfig is { Skippable: true } && HasNext && !ShowJoinClub;

    public bool ShowOk => CurrentConfig is { Skippable: true } && !HasNext && !ShowJoinClub;

    public bool ShowSkipAll => CurrentConfig is { Skippable: true, ForceHideSkipAll: false } && _pages.Count > 1;

    public bool ShowCloseButton => CurrentConfig?.ShowCloseButton is true;

    /// <summary>In place of going on.</summary>
    public bool ShowWatchToEarnButton => OffersScene && !ShowOk;

    /// <summary>Below the button that goes on.</summary>
    public bool ShowWatchToEarnBelow => OffersScene && ShowOk;

    public bool ShowOfferwallButton => CurrentConfig?.OfferwallButtonAction is not null && !ShowJoinClub;

    public string? WatchToEarnTextKey => CurrentConfig?.WatchToEarnTextKey;

    public int WatchToEarnRewardAmount => CurrentConfig?.WatchToEarnRewardAmount ?? 0;

    public string? NextButtonTextKey => CurrentConfig?.NextTextKey;

    public string? ContinueButtonTextKey => CurrentConfig?.ContinueTextKey;

    /// <summary>Else another dialog hides it, at least in part.</summary>
    public bool IsOnTop => ModelRoot.DialogManager.DialogStack.TopDialog.Value == Dialog;

    private bool OffersScene => CurrentConfig?.ShouldShowWatchToEarnButton is true && !ShowJoinClub;

    private bool HasNext => _pages.Count > 0 || _expectsMore;

    public void Celebrate()
    {
        if (!IsCelebrating)
            StartRoutine(ShowPaper());
    }

    /// <summary>A tap while pages change doesn't count.</summary>
    public void GoToNext()
    {
        if (_isTransitioning)
            return;
        if (!_isWaiting && CurrentConfig is RewardTimedPowerupModel { Reward: var reward })
            TimedPowerupTaxonomy.TimedPowerUpAwardedOverlayClicked(reward.ProductIdentifier, reward.GrantedCount);
        _isWaiting = false;
        if (_pages.TryDequeue(out var page))
            Show(page);
        else if (_expectsMore)
            _isWaiting = true;
        else
        {
            // Taps on what goes out don't count either.
            _isTransitioning = true;
            _onContinue?.Invoke();
            Close();
        }
    }

    public void WatchToEarnButtonClicked() => GoToNextWith(CurrentConfig?.WatchToEarnButtonAction);

    public void OfferwallButtonClicked() => GoToNextWith(CurrentConfig?.OfferwallButtonAction);

    public void OnJoinClubClick()
    {
        if (_isTransitioning || _club is not { } club)
            return;
        EndClubOffer();
        Join().DoNotAwait(Log<RewardsDialogViewModel>.Instance);

        async Task Join()
        {
            await club.Join();
            GameEventBus.Instance.Dispatch(RewardFlowJoinClubButtonClickedEvent.Instance);
        }
    }

    public void OnSkipClubClick()
    {
        if (_isTransitioning || !ShowJoinClub)
            return;
        EndClubOffer();
        GameEventBus.Instance.Dispatch(RewardFlowSkipJoinClubFlowButtonClickedEvent.Instance);
    }

    /// <summary>Leads to the last page.</summary>
    public void SkipAll()
    {
        if (_isTransitioning)
            return;
        while (_pages.Count > 1)
            _pages.Dequeue();
        GoToNext();
    }

    /// <summary>Whoever is in a hurry sees what he got all the same: only the last page closes.</summary>
    public bool OnBackButton()
    {
        if (!_isTransitioning && !HasNext)
            return false;
        SkipAll();
        return true;
    }

    public void AddToFlow(RewardContentModelBase page)
    {
        if (page.TemplatePath == "")
        {
            Log<RewardsDialogViewModel>.Error("{0} has no template to show", page.GetType().Name);
            return;
        }
        _pages.Enqueue(page);
        FollowFlow();
    }

    /// <summary>No more pages come.</summary>
    public void EndFlow()
    {
        _expectsMore = false;
        FollowFlow();
    }

    public void OnContentSpawn(SceneObject page) => _shownPage = page;

    public override void WillClose() => CurrentConfig?.OnDismiss?.Invoke();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        if (!ValidateArguments(data, out RewardsDialogData show))
            return;
        base.InitializeInternal(parent, data);
        (_expectsMore, _onContinue) = (show.ExpectsMore, show.OnContinue);
        foreach (var page in show.Pages)
            AddToFlow(page);
    }

    // The first page comes when everything that shows it is there.
    protected override void OnStarted()
    {
        base.OnStarted();
        GoToNext();
    }

    protected override void OnDestroyed()
    {
        _change?.Kill();
        base.OnDestroyed();
    }

    private void GoToNextWith(Action? choice)
    {
        if (_isTransitioning)
            return;
        choice?.Invoke();
        GoToNext();
    }

    private void FollowFlow()
    {
        if (_isWaiting)
            GoToNext();
        else
            NotifyButtons();
    }

    private void Show(RewardContentModelBase page)
    {
        _isTransitioning = true;
        _change?.Kill();
        _change = new Sequence();
        if (_shownPage is not null)
            _change
                .Insert(0, ButtonContainer!.FadeTo(0, TransitionTime))
                .Insert(0, ContentContainer!.FadeTo(0, TransitionTime));
        _change
            .Call(() => Replace(page))
            .Append(ContentContainer!.FadeTo(1, TransitionTime))
            .Insert(ButtonsAfter, ButtonContainer!.FadeTo(1, TransitionTime))
            // Whoever taps on a button that comes has seen it by then.
            .CallAt(ButtonsAfter + TransitionTime / 2, () => _isTransitioning = false);
    }

    private void Replace(RewardContentModelBase page)
    {
        CurrentConfig?.OnDismiss?.Invoke();
        // The first one comes with the dialog.
        (ContentContainer!.Alpha, ButtonContainer!.Alpha) = (_shownPage is null ? 1 : 0, 0);
        _shownPage.OrNull()?.Destroy();
        _shownPage = null;
        (CurrentConfig, _club) = (page, page.Club);
        page.OnShow?.Invoke();
        NotifyPropertyChanged(nameof(IsAwaited));
        NotifyPropertyChanged(nameof(CurrentContentTemplate));
        NotifyButtons();
    }

    private IEnumerator<object?> ShowPaper()
    {
        IsCelebrating = true;
        NotifyPropertyChanged(nameof(IsCelebrating));
        yield return Wait.Seconds(CelebrationSeconds);
        IsCelebrating = false;
        NotifyPropertyChanged(nameof(IsCelebrating));
    }

    private void EndClubOffer()
    {
        _club = null;
        NotifyButtons();
    }

    private void NotifyButtons()
    {
        NotifyPropertyChanged(nameof(ShowJoinClub));
        NotifyPropertyChanged(nameof(JoinClubText));
        NotifyPropertyChanged(nameof(ShowNext));
        NotifyPropertyChanged(nameof(ShowOk));
        NotifyPropertyChanged(nameof(ShowSkipAll));
        NotifyPropertyChanged(nameof(ShowCloseButton));
        NotifyPropertyChanged(nameof(ShowWatchToEarnButton));
        NotifyPropertyChanged(nameof(ShowWatchToEarnBelow));
        NotifyPropertyChanged(nameof(ShowOfferwallButton));
        NotifyPropertyChanged(nameof(WatchToEarnTextKey));
        NotifyPropertyChanged(nameof(WatchToEarnRewardAmount));
        NotifyPropertyChanged(nameof(NextButtonTextKey));
        NotifyPropertyChanged(nameof(ContinueButtonTextKey));
    }

    private IEnumerator<object?> GoToNextAfter(RewardContentModelBase? page)
    {
        yield return Wait.Until(() => !_isTransitioning && IsOnTop);
        if (CurrentConfig == page)
            GoToNext();
    }
}
