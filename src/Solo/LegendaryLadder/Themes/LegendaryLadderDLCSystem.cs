namespace Lexaloo.Solo;

/// <summary>The look of the ladder that runs.</summary>
public sealed class LegendaryLadderDLCSystem(ThemedAssetService themes, Func<LegendaryLadderManager?> ladder)
    : FollowingDLCSystemBase<ChallengesUpdatedEvent>(themes)
{
    public override ThemedFeature Feature => ThemedFeature.LegendaryLadder;

    /// <summary>Whether it ships or was fetched. Without it the opponents have no names and faces.</summary>
    public bool HasTheme => ladder()?.ThemeKey is { } key && Content.Has<string>($"{key}/theme_config");

    protected override string DebugName => "LegendaryLadder";

    /// <summary>There is one at a time.</summary>
    public override string? GetThemeKey(string? context) => ladder()?.ThemeKey;

    protected override async Task HandleBatchComplete(RemoteOnlyBatch batch)
    {
        await base.HandleBatchComplete(batch);
        if (batch.GroupNames.Count > 0)
            HomeLists.Update();
    }

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.LegendaryLadder;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() => ladder()?.ThemeKey is { } key ? [key] : [];
}
