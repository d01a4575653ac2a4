/*
 * Shows one ChallengeGoalModel, handed over as the first item of the initialization data, as text,
 * progress and box icon, and answers a press with the deep link for the goal's type.
 */
using Lexaloo.Store;

namespace Lexaloo.Goals;

/// <summary>One of the day's goals, and the box for it.</summary>
public sealed class RewardDrawerDailyGoalCellViewModel : ViewModelBase
{
    private ChallengeGoalModel _goal = new();

    public string GoalText => GoalTexts.GetDescriptionForGoal(_goal);

    public bool IsCompleted => _goal.Completed || _goal.Progress == _goal.GoalValue;

    /// <summary>
    /// A goal flagged Completed shows its full target even if its count lags: 7 of 10 then reads 10
    /// / 10.
    /// </summary>
    public string DailyGoalProgress =>
        $"{StringFormatUtility.FormatLong(IsCompleted ? _goal.GoalValue : _goal.Progress)} / {StringFormatUtility.FormatLong(_goal.GoalValue)}";

    /// <summary>
    /// Goes by the goal's first claimable; without rewards, claimables or a matching package there
    /// is no icon.
    /// </summary>
    public IAssetRef<object>? MysteryBoxIcon =>
        ModelRoot.EconomyManager.GetPackageModel(_goal.Rewards?.Claimables?.FirstOrDefault()?.Id) is { } box
            ? ModelRoot.MysteryBoxManager.GetIconAsset(box.ThumbnailImage)
            : null;

    /// <summary>Leads to where the player gets on with it.</summary>
    public void OnDailyGoalCellPressed() =>
        ModelRoot
            .DeepLinkManager.HandleParameters(ModelRoot.PersonalGoalsListUIManager.GetLinkParameters(_goal.Type))
            .DoNotAwait(Log<RewardDrawerDailyGoalCellViewModel>.Instance);

    protected override void InitializeInternal(ViewModelBase? parent, object?[] data)
    {
        _goal = (ChallengeGoalModel)data[0]!;
        base.InitializeInternal(parent, data);
        NotifyEverything();
    }
}
