namespace Lexaloo.Goals;

/// <summary>The look of the season that runs. A new season may come with one that neither ships nor was fetched.</summary>
public sealed class RewardsPassDLCSystem(ThemedAssetService themes, Func<RewardsPassManager?> pass)
    : FollowingDLCSystemBase<ChallengesUpdatedEvent>(themes)
{
    public override ThemedFeature Feature => ThemedFeature.RewardsPass;

    protected override string DebugName => "RewardsPassDLC";

    /// <param name="context">The theme of a season that is over; else the one that runs is meant.</param>
    public override string? GetThemeKey(string? context) =>
        string.IsNullOrEmpty(context) ? pass()?.CurrentRewardsPassDooberChallenge?.Theme.Key : context;

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.RewardsPass;

    /// <summary>Whoever comes after the end of a season is shown its last page.</summary>
    protected override IEnumerable<string> GetCoreAssetGroupLabels() =>
        new[] { GetThemeKey(context: null), pass()?.LastRewardsPassChallenge?.Theme.Key }.OfType<string>().Distinct();
}
