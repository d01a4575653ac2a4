using Lexaloo.Common.Time;

namespace Lexaloo.Solo;

// A scene pays for another move now and then, but not too often.
public sealed partial class SoloChallengeUIManager
{
    private int ScenesToday =>
        TimeUtils.IsToday(Model.DesperateBuyDailyDateTime) ? Model.WatchToEarnDesperateBuyDailyCount : 0;

    public bool CanShowW2EDesperateBuy(SoloChallengeSequence? sequence, SoloChallengeGoalModel? goal) =>
        sequence?.SequenceChallengeModel.W2eDesperateBuyConfig is { W2eDesperateBuyFeatureEnabled: true } limits
        && TimeUtils.ServerUnix() - Model.LatestDesperateBuyCoinPurchaseTimestamp
            >= (long)limits.DesperateBuyCoinPurchaseCooldown * TimeUtils.DayInSeconds
        && ScenesToday < limits.W2eDesperateBuyDailyLimit
        && goal?.W2eDesperateBuyUsedCount < limits.W2eDesperateBuyLimitPerGoal
        && goal.W2eBotAttemptsLostCount >= limits.W2eDesperateBuyLostLimitPerGoal;

    public void UpdateDesperateBuyDataPostW2E()
    {
        (Model.WatchToEarnDesperateBuyDailyCount, Model.DesperateBuyDailyDateTime) = (
            ScenesToday + 1,
            TimeUtils.ServerDateTime()
        );
        Save();
    }

    public void UpdateDesperateBuyDataPostCoins() =>
        Save(static model => model.LatestDesperateBuyCoinPurchaseTimestamp = TimeUtils.ServerUnix());
}
