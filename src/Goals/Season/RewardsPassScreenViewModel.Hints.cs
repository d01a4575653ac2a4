using System.Collections;

namespace Lexaloo.Goals;

// Hints lead from goals to prizes and back.
public sealed partial class RewardsPassScreenViewModel
{
    private const float SecondsOfScroll = 0.3f;
    private const float SecondsOfFlight = 1.5f;

    /// <summary>Tells at the goals' tab where the keys for the next prizes come from.</summary>
    public TooltipData GoalsHint { get; private set; } = TooltipData.Hide;

    public LocKey GoalsHintText => LocMain.Key(HasGoalsToClaim ? "season_hint_claim_goals" : "season_hint_more_goals");

    /// <summary>Tells a new player at the prizes' tab what his keys have opened.</summary>
    public TooltipData PrizesHint { get; private set; } = TooltipData.Hide;

    /// <summary>
    /// The player has taken a prize. If it was the last that waited, goals bring him to the next. He hears that once, and
    /// not at all if he has looked at them.
    /// </summary>
    public void PointToGoals()
    {
        if (
            ShowsPrizes
            && !HasPrizes
            && !ModelRoot.RewardsPassUIManager.KnowsGoals
            && HasNextLevel
            && GoalsList
                .GetSections()
                .Exists(static section =>
                    !GoalsList.IsLocked(section.Challenge) && !GoalsList.IsCompleteAndClaimed(section.Challenge)
                )
        )
        {
            ModelRoot.RewardsPassUIManager.RememberGoals();
            SetGoalsHint(TooltipData.Show());
        }
    }

    /// <summary>A new player has taken his first prize. From now on he finds his way.</summary>
    public bool TryEndGuidance()
    {
        if (!FirstSeason.ShouldShowSeasonPassIntroFtue)
            return false;
        ModelRoot.SeasonNewsUIManager.MarkSeasonStarted();
        FirstSeason.MarkRewardsPassIntroFTUESeen();
        // He may look at his goals again by now.
        if (Track.Object.IsActive)
            Track.PointToFirstPrize();
        return true;
    }

    private void SetPrizesHint(TooltipData hint)
    {
        PrizesHint = hint;
        NotifyPropertyChanged(nameof(PrizesHint));
    }

    private void SetGoalsHint(TooltipData hint)
    {
        GoalsHint = hint;
        NotifyPropertyChanged(nameof(GoalsHint));
    }

    /// <summary>To keys that wait in the list, else to the prizes.</summary>
    private IEnumerator PointToNextStep()
    {
        yield return Wait.Seconds(SecondsOfScroll);
        var waiting = Object
            .Below<PersonalGoalsListCellViewModel>()
            .FirstOrDefault(static goal => goal is { IsInitialized: true, IsClaimable: true });
        if (waiting is null)
            yield return PointToPrizes();
        else if (!ShowsPrizes)
            waiting.PointToKeys();
    }

    /// <summary>Once the keys have flown.</summary>
    private IEnumerator PointToPrizes()
    {
        yield return Wait.Seconds(SecondsOfFlight);
        if (!ShowsPrizes && HasPrizes)
            SetPrizesHint(TooltipData.Show());
    }
}
