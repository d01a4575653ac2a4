namespace Lexaloo.Goals;

/// <summary>The goals that the open game brings forward. Those that are reached can be claimed here.</summary>
public sealed class PersonalGoalsListGameboardDialogViewModel : DialogViewModelBase
{
    private bool _wasStreakDone;

    /// <summary>They fly to the season's bar.</summary>
    [Set, RequireField]
    public DooberingParticleSystem Keys { get; set; } = null!;

    [Set, RequireField]
    public Box Panel { get; set; } = null!;

    /// <summary>
    /// They keep their places as long as the dialog is open, also when they have been claimed. Of a chain, the next one takes
    /// the place.
    /// </summary>
    public IReadOnlyList<PersonalChallengeGoalDefinition> Goals { get; private set; } = [];

    public bool GoalsCompleted => Goals.Count == 0;

    public bool NeedsExplanation => !GoalsCompleted && !ModelRoot.SeasonNewsUIManager.HasExplainedSeasons;

    public long TimeUntilNext => GoalsList.ActiveDailyGoalChallenge?.TimeLeftSeconds ?? 0;

    public bool ShouldShowProgressbar => ModelRoot.IRAManager.IsGoalClaimingEnabled;

    /// <summary>The day has just been added to the streak.</summary>
    public bool ShouldShowStreakProgressBar => !_wasStreakDone && IsStreakDone;

    /// <summary>The keys have opened a level with a prize.</summary>
    public bool HasPrize => ModelRoot.RewardsPassManager.Claimables.Count > 0;

    public LocKey ButtonText => LocMain.Key(HasPrize ? "goals_see_prize" : "goals_see_all");

    private static PersonalGoalsListUIManager GoalsList => ModelRoot.PersonalGoalsListUIManager;

    private static bool IsStreakDone =>
        ModelRoot.PersonalDailyGoalsStreakUIManager
            is { IsEnabled: true, TodayStatus: PersonalDailyGoalsStreaksStatus.Completed };

    public void OnCtaPress()
    {
        Close();
        if (HasPrize)
        {
            PersonalGoalsTaxonomy.TrackRewardAvailableClaimClick();
            ModelRoot.RewardsPassUIManager.ShowPrizes();
        }
        else
        {
            PersonalGoalsTaxonomy.TrackRewardsPassButtonClick();
            GoalsList.ShowPersonalGoals();
        }
    }

    public void FlyKeys(Placement from)
    {
        Keys.DooberStartPosition = from;
        Keys.SetupParticleSystem();
        ModelRoot.SoundSystem.OnAudioEvent("tierUpDooberFly");
    }

    /// <summary>From now on it grows downward only: the next button stays below the finger.</summary>
    public override void TweenInComplete()
    {
        base.TweenInComplete();
        Panel.SetPivotKeepPosition(new(Panel.Pivot.X, 1));
    }

    public override void WillClose()
    {
        GoalsList.MarkChallengeGoalsSeen([.. Goals.Select(static found => found.Challenge).Distinct()]);
        base.WillClose();
    }

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(Refresh);
        Events.Add<InventoryUpdatedEvent>(Refresh);
        _wasStreakDone = IsStreakDone;
        Refresh();
        if (HasPrize)
            PersonalGoalsTaxonomy.TrackRewardAvailableViewInGbGoallist();
        ModelRoot.ChallengesManager.CheckAndUpdateExpiredChallenges(ChallengePollType.PGLGameboardDialogInit);
    }

    private void Refresh()
    {
        var open = GoalsList.GetGoalsForGameboard();
        var shown = Goals
            .Select(before =>
                open.FirstOrDefault(goal => before.Challenge.IsChained && goal.Challenge == before.Challenge)
                ?? GoalsList.Refresh(before)
            )
            .OfType<PersonalChallengeGoalDefinition>()
            .ToList();
        Goals = [.. shown, .. open.Where(goal => !shown.Exists(goal.IsSameAs))];
        NotifyEverything();
    }
}
