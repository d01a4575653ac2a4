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
    public static void TrackProblem(CheckpointLocation location, string action, Exception problem)
    {
        if (problem is not OfflineException)
            TrackDialogAction(location, action, problem is OutOfStorageException ? "storageFull" : "unknown");
        else if (action == "okay")
            TrackDialogAction(location, action, "offline");
    }

    /// <summary>How much the player had to wait for.</summary>
    public static void TrackDownloadComplete(CheckpointLocation location, long bytes) =>
        TrackDialogAction(location, "completed", $"{Downloading}_{bytes}");

    public static void TrackDialogAction(CheckpointLocation location, string action, string state) =>
        Counters.Count("dlc", "dialog", action, state, genus: Describe(location));

    private static string Describe(CheckpointLocation location) => $"GameState:{location}";
}
