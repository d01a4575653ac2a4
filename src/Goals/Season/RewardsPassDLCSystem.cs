namespace Lexaloo.Goals;

/// <summary>The look of the season that runs. A new season may come with one that neither ships nor was fetched.</summary>
public sealed class RewardsPassDLCSystem : EventDLCSystemBase, IDisposable, IEventSubscriber<ChallengesUpdatedEvent>
{
    private readonly Func<RewardsPassManager?> _pass;
    private readonly EventSubscriptions _events = new();

    public RewardsPassDLCSystem(ThemedAssetService themes, Func<RewardsPassManager?> pass)
        : base(themes)
    {
        _pass = pass;
        _events.Add<ChallengesUpdatedEvent>(this);
    }

    public override ThemedFeature Feature => ThemedFeature.RewardsPass;

    protected override string DebugName => "RewardsPassDLC";

    /// <summary>There is one season at a time.</summary>
    public override string? GetThemeKey(string? context) => _pass()?.CurrentRewardsPassDooberChallenge?.Theme.Key;

    public void OnEvent(ChallengesUpdatedEvent eventData)
    {
        if (GetCoreAssetGroupLabels().Any(label => !IsLabelReady(label)))
            BackgroundRefreshBatch();
    }

    public void Dispose() => _events.End();

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.RewardsPass;

    protected override IEnumerable<string> GetCoreAssetGroupLabels() =>
        GetThemeKey(context: null) is { } key ? [key] : [];
}
