namespace Lexaloo.Goals;

/// <summary>How far it is to the season's next level. The bar of one that is reached fills up before the next begins.</summary>
public sealed class RewardsPassHudProgressViewModel : ViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    private const float SecondsToFill = 0.6f;

    private (int Season, int Level)? _shown;
    private Tween? _filling;

    [Set, RequireField]
    public Picture Bar { get; set; } = null!;

    public int CurrentLevel => (_shown?.Level ?? 0) + 1;

    public int NextLevel => CurrentLevel + 1;

    public bool HasNextLevel => Season is not { LevelTarget: 0 };

    private static RewardsPassDooberChallengeModel? Season =>
        ModelRoot.RewardsPassManager.CurrentRewardsPassDooberChallenge;

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (Season is not { } season)
            return;
        _filling?.Kill();
        if (_shown is { } shown && shown.Season == season.Id && shown.Level < season.Level)
            _filling = FillTo(1).Call(() => ShowLevel(season, from: 0));
        else
            ShowLevel(season, Bar.Fill);
    }

    protected override void HandleModelRootReady()
    {
        Events.Add<ChallengesUpdatedEvent>(this);
        Initialize();
        ShowAtOnce();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        if (IsInitialized)
            ShowAtOnce();
    }

    private void ShowAtOnce()
    {
        if (Season is { } season)
            ShowLevel(season, season.ProgressPercent);
    }

    private void ShowLevel(RewardsPassDooberChallengeModel season, float from)
    {
        _filling?.Kill();
        _shown = (season.Id, season.Level);
        NotifyEverything();
        Bar.Fill = from;
        _filling = FillTo(season.ProgressPercent);
    }

    private Sequence FillTo(float part) => new Sequence().Append(Bar.FillTo(part, SecondsToFill).Ease(Ease.OutQuad));
}
