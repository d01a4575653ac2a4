namespace Lexaloo.App;

/// <summary>Knows which groups of content a part of the game needs, and uses them once they are there.</summary>
public interface IGameDLCSystem
{
    /// <summary>Needed before anybody is logged in.</summary>
    RemoteOnlyBatch? CreateTier0Batch(LexaDlcConfig config) => null;

    /// <summary>Needed now. None when the place has nothing to do with this part.</summary>
    RemoteOnlyBatch? CreateBatchForGameState(LexaDlcConfig config, CheckpointContext context);

    /// <summary>May be needed later.</summary>
    RemoteOnlyBatch? GetBatchForLowPriorityFetch(LexaDlcConfig config) => null;

    /// <param name="newConfig">None when there is no newer content.</param>
    ManifestSufficiency CheckManifestSufficiencyForGameState(LexaDlcConfig config, LexaDlcConfig? newConfig);

    /// <returns>Ends when the content is in use.</returns>
    Task OnBatchLoaded(RemoteOnlyBatch batch) => Task.CompletedTask;

    void OnBatchErrored(RemoteOnlyBatch batch) { }

    /// <summary>Some of it may be missing.</summary>
    Task OnLowPriorityBatchComplete(RemoteOnlyBatch batch) => Task.CompletedTask;
}
