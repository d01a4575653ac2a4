using Lexaloo.App;

namespace Lexaloo.Ui;

/// <summary>What is counted of players who wait for content.</summary>
internal static class DLCTaxonomy
{
    public const string Downloading = "downloading";

    public static void TrackCheckpoint(CheckpointLocation location, string? statClass, string result, TimeSpan time) =>
        Counters.Count(
            "DLC",
            "DoDlcCheckpoint",
            Describe(location),
            statClass,
            genus: result,
            value: (long)time.TotalMilliseconds
        );

    /// <summary>Nobody would hear at once that there is no connection.</summary>
    public static void TrackProblem(CheckpointLocation location, Exception problem)
    {
        if (problem is not OfflineException)
            TrackDialogAction(location, "view", problem is OutOfStorageException ? "storageFull" : "unknown");
    }

    public static void TrackDialogAction(CheckpointLocation location, string action, string state) =>
        Counters.Count("dlc", "dialog", action, state, genus: Describe(location));

    private static string Describe(CheckpointLocation location) => $"GameState:{location}";
}
