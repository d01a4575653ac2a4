using Brisko.Core.QLogger;
using Lexaloo.Common.Events;

namespace Lexaloo.App;

/// <summary>
/// The content of one feature. What it needs changes with the feature: a season, a league, an event. Nobody is kept out of
/// a screen because no manifest has it.
/// </summary>
public abstract class DLCSystemBase : IGameDLCSystem
{
    private readonly Dictionary<string, DLCSystemLoadState> _labelStates = [];
    private readonly HashSet<string> _missedLabels = [];

    /// <summary>The state of a group has changed.</summary>
    public event Action? StateUpdated;

    /// <summary>The groups that are there.</summary>
    public IEnumerable<string> LoadedLabels =>
        _labelStates.Where(static label => label.Value == DLCSystemLoadState.Ready).Select(static label => label.Key);

    protected abstract string DebugName { get; }

    /// <summary>All that the feature can't do without now is there.</summary>
    public bool IsReady() => _labelStates.Count > 0 && GetCoreAssetGroupLabels().All(IsLabelReady);

    public bool IsLabelReady(string label) => GetStateForLabel(label) == DLCSystemLoadState.Ready;

    public DLCSystemLoadState GetStateForLabel(string label) => _labelStates.GetValueOrDefault(label);

    /// <summary>Has what is missing fetched while the player goes on.</summary>
    public void BackgroundRefreshBatch()
    {
        foreach (var label in GetCoreAssetGroupLabels().Where(label => !IsLabelReady(label)))
            _labelStates[label] = DLCSystemLoadState.Loading;
        StateUpdated?.Invoke();
        GameEventBus.Instance.Dispatch(new DLCSystemBackgroundRefreshRequest(this));
    }

    public virtual RemoteOnlyBatch? CreateBatchForGameState(LexaDlcConfig config, CheckpointContext context) =>
        context.CheckpointLocation is CheckpointLocation.BackgroundFetch or CheckpointLocation.FutureManifest
        || context.Tier == TierContext.GameState && DoesCheckpointRequireCoreGroups(context)
            ? CreateBatch(config, $"{DebugName}:{context}", GetCoreAssetGroupLabels())
            : null;

    public RemoteOnlyBatch? GetBatchForLowPriorityFetch(LexaDlcConfig config)
    {
        var batch = CreateBatch(
            config,
            $"{DebugName}:Background",
            GetCoreAssetGroupLabels().Concat(GetLowPriorityAssetGroupLabels())
        );
        // What an earlier start has fetched is on the device, but nobody has loaded it since.
        return batch.IsLoadableWithoutDownload && batch.GroupNames.All(IsLabelReady) ? null : batch;
    }

    public ManifestSufficiency CheckManifestSufficiencyForGameState(LexaDlcConfig config, LexaDlcConfig? newConfig) =>
        !HasAll(config) && newConfig is not null && HasAll(newConfig)
            ? ManifestSufficiency.NewManifestSufficient
            : ManifestSufficiency.ManifestSufficient;

    public Task OnBatchLoaded(RemoteOnlyBatch batch) => HandleBatchComplete(batch);

    public void OnBatchErrored(RemoteOnlyBatch batch) => TakeStates(batch);

    public Task OnLowPriorityBatchComplete(RemoteOnlyBatch batch) => HandleBatchComplete(batch);

    /// <summary>Whether the player may not go there without the feature's content.</summary>
    protected abstract bool DoesCheckpointRequireCoreGroups(CheckpointContext context);

    /// <summary>Without these the feature isn't ready now.</summary>
    protected abstract IEnumerable<string> GetCoreAssetGroupLabels();

    /// <summary>What is only fetched when there is nothing better to do.</summary>
    protected virtual IEnumerable<string> GetLowPriorityAssetGroupLabels() => [];

    protected virtual Task HandleBatchComplete(RemoteOnlyBatch batch)
    {
        TakeStates(batch);
        return Task.CompletedTask;
    }

    private RemoteOnlyBatch CreateBatch(LexaDlcConfig config, string name, IEnumerable<string> labels)
    {
        var batch = new RemoteOnlyBatch(config, name);
        foreach (var label in labels)
        {
            // A missing group is looked for again and again.
            if (!batch.TryAddGroupByName(label) && _missedLabels.Add(label))
                Log<DLCSystemBase>.Warn("{0}: no manifest has {1}", name, label);
        }
        return batch;
    }

    private bool HasAll(LexaDlcConfig config) =>
        GetCoreAssetGroupLabels().All(label => config.Manifests.FindGroup(label) is not null);

    private void TakeStates(RemoteOnlyBatch batch)
    {
        foreach (var label in batch.GroupNames)
        {
            _labelStates[label] = batch.DidGroupLoadSuccessfully(label)
                ? DLCSystemLoadState.Ready
                : DLCSystemLoadState.Failed;
        }
        StateUpdated?.Invoke();
    }
}
