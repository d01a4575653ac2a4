/*
 * Ties the themes of solo challenge sequences to their downloadable assets: a sequence id leads to
 * its theme key, and the keys of the active sequences name the core groups. The manager is asked
 * for anew on each lookup; while there is none, a lookup gives null and the core groups are empty.
 */
namespace Lexaloo.Solo;

/// <summary>The looks of the sequences that run. Each is asked for by the id of its sequence.</summary>
public sealed class SoloChallengeDLCSystem(ThemedAssetService themes, Func<SoloChallengeManager?> solo)
    : FollowingDLCSystemBase<SoloChallengeSequencesUpdatedEvent>(themes)
{
    public override ThemedFeature Feature => ThemedFeature.SoloChallenge;

    protected override string DebugName => "SoloChallenge";

    /// <param name="context">The id of a sequence.</param>
    public override string? GetThemeKey(string? context) =>
        int.TryParse(context, CultureInfo.InvariantCulture, out var id)
            ? solo()?.GetActiveSoloChallengeSequenceById(id)?.ThemeKey
            : null;

    protected override async Task HandleBatchComplete(RemoteOnlyBatch batch)
    {
        // The base deals with the batch first, and a batch that names no group leaves the home
        // lists alone.
        await base.HandleBatchComplete(batch);
        if (batch.GroupNames.Count > 0)
            HomeLists.Update();
    }

    protected override bool DoesCheckpointRequireCoreGroups(CheckpointContext context) =>
        context.CheckpointLocation == CheckpointLocation.SoloChallenge;

    /// <summary>
    /// Sequences without a theme key drop out, and two that share one name it once.
    /// </summary>
    protected override IEnumerable<string> GetCoreAssetGroupLabels() =>
        solo()
            ?.GetActiveSoloChallengeSequences()
            .Select(static sequence => sequence.ThemeKey)
            .OfType<string>()
            .Where(static key => key.Length > 0)
            .Distinct()
            .ToList()
        ?? [];
}
