/*
 * Fetches the shared groups and loads the game's rows from the batch into the database. The
 * startup batch leaves out Tier1; the later one adds it. After new rows are in, the texts are told
 * to reload.
 */
using Brisko.ProtoDB;

namespace Lexaloo.App;

/// <summary>Brings the rows of the game and what all screens share.</summary>
public sealed class GlobalDataDLCSystem(ProtoDatabase database, LocalizationManager texts) : IGameDLCSystem
{
    private string? _loadedHash;

    public RemoteOnlyBatch CreateTier0Batch(LexaDlcConfig config) =>
        CreateBatch(config, AssetGroups.Baseline, AssetGroups.ProtoData);

    public RemoteOnlyBatch CreateBatchForGameState(LexaDlcConfig config, CheckpointContext context) =>
        CreateBatch(config, AssetGroups.Tier1, AssetGroups.Baseline, AssetGroups.ProtoData);

    /// <summary>
    /// Groups aren't looked at: a newer manifest is preferred just when it is marked as required.
    /// </summary>
    public ManifestSufficiency CheckManifestSufficiencyForGameState(LexaDlcConfig config, LexaDlcConfig? newConfig) =>
        newConfig is { Manifests.IsRequired: true }
            ? ManifestSufficiency.NewManifestSufficient
            : ManifestSufficiency.ManifestSufficient;

    /// <exception cref="InvalidDataException">The rows can't be read.</exception>
    public Task OnBatchLoaded(RemoteOnlyBatch batch)
    {
        var entry = batch.Entries.FirstOrDefault(static entry => entry.File.IsProtoDB);
        // Batches keep bringing the same rows, so an unchanged hash skips the costly replacement
        // and the text reload.
        if (entry is null || entry.File.Hash == _loadedHash)
            return Task.CompletedTask;
        using (var file = entry.LoadableFileRef!.OpenRead())
        {
            if (!database.Load(file, entry.LoadableFileRef.FullPath, replaceAll: true))
                throw new InvalidDataException($"{entry.LoadableFileRef} is damaged.");
        }
        // Set only after a successful load, so a failed file is tried again with the next batch.
        _loadedHash = entry.File.Hash;
        texts.RequestReload();
        return Task.CompletedTask;
    }

    private static RemoteOnlyBatch CreateBatch(LexaDlcConfig config, params string[] groups)
    {
        var batch = new RemoteOnlyBatch(config, nameof(GlobalDataDLCSystem));
        foreach (var group in groups)
            batch.TryAddGroupByName(group);
        return batch;
    }
}
