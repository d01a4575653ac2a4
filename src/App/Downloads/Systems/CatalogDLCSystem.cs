/*
 * Fetches the catalogue group and, once a batch has loaded, hands its catalogue files to
 * ContentCatalogs. The startup batch is the ordinary one made with the Tier0Startup context, so
 * both ask for the same group.
 */
namespace Lexaloo.App;

/// <summary>Brings the catalogues, without which nobody finds what lies in bundles.</summary>
public sealed class CatalogDLCSystem(ContentCatalogs catalogs) : IGameDLCSystem
{
    public RemoteOnlyBatch CreateTier0Batch(LexaDlcConfig config) =>
        CreateBatchForGameState(config, CheckpointContext.Tier0Startup);

    public RemoteOnlyBatch CreateBatchForGameState(LexaDlcConfig config, CheckpointContext context)
    {
        var batch = new RemoteOnlyBatch(config, $"{nameof(CatalogDLCSystem)}:{context}");
        // The result is ignored: without the group the batch simply lacks it.
        batch.TryAddGroupByName(AssetGroups.Catalogs);
        return batch;
    }

    /// <summary>
    /// The current manifest wins even if the new one has catalogues too.
    /// </summary>
    public ManifestSufficiency CheckManifestSufficiencyForGameState(LexaDlcConfig config, LexaDlcConfig? newConfig) =>
        Has(config) ? ManifestSufficiency.ManifestSufficient
        : Has(newConfig) ? ManifestSufficiency.NewManifestSufficient
        : ManifestSufficiency.NeitherSufficient;

    public Task OnBatchLoaded(RemoteOnlyBatch batch)
    {
        foreach (var entry in batch.Entries.Where(static entry => entry.File.IsCatalog()))
            catalogs.AddOrUpdateCatalog(entry.File, entry.LoadableFileRef!);
        return Task.CompletedTask;
    }

    /// <summary>
    /// No config counts as having no catalogues.
    /// </summary>
    private static bool Has(LexaDlcConfig? config) => config?.Manifests.FindGroup(AssetGroups.Catalogs) is not null;
}
