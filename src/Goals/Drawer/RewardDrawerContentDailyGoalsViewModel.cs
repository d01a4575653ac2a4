/*
 * Presents the current daily goal challenge, which is read afresh from ChallengesManager on each
 * access, so a ChallengesUpdatedEvent need only raise the change notices. Without a challenge the
 * list is empty and the time is 0.
 */
namespace Lexaloo.Goals;

/// <summary>The day's goals in the drawer.</summary>
public sealed class RewardDrawerContentDailyGoalsViewModel : ViewModelBase, IEventSubscriber<ChallengesUpdatedEvent>
{
    public IReadOnlyList<ChallengeGoalModel> DailyGoals => Challenge?.Progress ?? [];

    public long TimeUntilNextGoals => Challenge?.TimeLeftSeconds ?? 0;

    public string TimeRemainingLocKey =>
        Challenge is { IsCompleted.Value: true } ? "k3_daily_goals_time_until_reset" : "k3_daily_goals_time_left";

    private static ChallengeModel? Challenge => ModelRoot.ChallengesManager.CurrentDailyGoalChallenge;

    public void OnInfoButtonPress()
    {
        RewardDrawerTaxonomy.TrackDailyGoalsInfoClick();
        ModelRoot.DialogManager.SpawnStandardDialog("Lexa1DailyGoals");
    }

    public void OnEvent(ChallengesUpdatedEvent eventData) => NotifyEverything();

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        base.InitializeInternal(parent, data);
        Events.Add<ChallengesUpdatedEvent>(this);
        // Counted only while IsInitialized is still false, so initializing again adds no second
        // view, and an empty list is not counted.
        if (!IsInitialized && DailyGoals.Count > 0)
            RewardDrawerTaxonomy.TrackDailyGoalsSeen();
        NotifyEverything();
    }
}
