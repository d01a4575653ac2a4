/*
 * Pairs how far the player has come with the moment that content is needed for; the coordinator
 * picks the kind of batch by the tier and names both in its log.
 */
namespace Lexaloo.App;

/// <summary>What content is needed for.</summary>
public sealed record CheckpointContext(TierContext Tier, CheckpointLocation CheckpointLocation)
{
    public static readonly CheckpointContext Tier0Startup = new(TierContext.Tier0, CheckpointLocation.Startup);
    public static readonly CheckpointContext Tier1Startup = new(TierContext.Tier1, CheckpointLocation.Startup);
    public static readonly CheckpointContext BackgroundManifest = new(CheckpointLocation.FutureManifest);
    public static readonly CheckpointContext BackgroundFetch = new(CheckpointLocation.BackgroundFetch);

    /// <summary>
    /// Without a tier it counts as game state, so systems are asked through
    /// CreateBatchForGameState.
    /// </summary>
    public CheckpointContext(CheckpointLocation location)
        : this(TierContext.GameState, location) { }

    public override string ToString() => $"{Tier}:{CheckpointLocation}";
}
