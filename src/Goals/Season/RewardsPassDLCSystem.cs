namespace Lexaloo.Goals;

/// <summary>The look of the season that runs. A new season may come with one that neither ships nor was fetched.</summary>
public sealed class RewardsPassDLCSystem(ThemedAssetService themes, Func<RewardsPassManager?> pass)
    : FollowingDLCSystemBase<ChallengesUpdatedEvent>(themes)
{
    public override ThemedFeature Feature => ThemedFeature.RewardsPass;

    protected override string DebugName => "RewardsPassDLC";

    /// <summary>There is one season at a time.</summary>
    public override string? GetThemeKey(string? context) => pass()?.CurrentRewardsPassDooberChallenge?.Theme.Key;

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.RewardsPass;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() =>
        GetThemeKey(context: null) is { } key ? [key] : [];
}
