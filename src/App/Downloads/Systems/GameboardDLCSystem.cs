/*
 * Requests the board and word graph groups for any checkpoint, whatever the context. It has no
 * loading step of its own.
 */
namespace Lexaloo.App;

/// <summary>Brings the board and its words.</summary>
public sealed class GameboardDLCSystem : IGameDLCSystem
{
    public RemoteOnlyBatch CreateBatchForGameState(LexaDlcConfig config, CheckpointContext context)
    {
        var batch = new RemoteOnlyBatch(config, nameof(GameboardDLCSystem));
        batch.TryAddGroupByName(AssetGroups.GameboardBase);
        batch.TryAddGroupByName(AssetGroups.WordGraph);
        return batch;
    }

    /// <summary>
    /// Only the word graph counts, not the board. If neither manifest has it, the current one still
    /// passes, so the player isn't held up.
    /// </summary>
    public ManifestSufficiency CheckManifestSufficiencyForGameState(LexaDlcConfig config, LexaDlcConfig? newConfig) =>
        !HasWords(config) && newConfig is not null && HasWords(newConfig)
            ? ManifestSufficiency.NewManifestSufficient
            : ManifestSufficiency.ManifestSufficient;

    private static bool HasWords(LexaDlcConfig config) => config.Manifests.FindGroup(AssetGroups.WordGraph) is not null;
}
