using Brisko.Core.Platform;
using Brisko.Plenk.Services.Log;
using Lexaloo.Common.CrashReports;
using Lexaloo.Common.Observables;
using Lexaloo.Wire;

namespace Lexaloo.App;

/// <summary>What becomes of content, for those who publish it.</summary>
internal static class DownloadTaxonomy
{
    /// <summary>The game's own back end hears of it as soon as there is somebody to tell it.</summary>
    /// <param name="crashes">How many starts in a row didn't come to their end, with this one.</param>
    public static async Task TrackStart(int crashes)
    {
        await ModelRoot.WhenMade.WhenValueIsNotNullAsync();
        CountOnDevice("DLC_checkpoint", "start", 1);
        if (crashes > 1)
            CountOnDevice("DLC_detected_crash", "", crashes);
    }

    public static void TrackStartComplete() => CountOnDevice("DLC_checkpoint", "complete", 1);

    /// <summary>Somebody has waited for it.</summary>
    public static void TrackDownloadTime(TimeSpan time) =>
        CountOnDevice("DLC_downloadTime", "", (long)time.TotalMilliseconds);

    /// <summary>Nobody has waited for it.</summary>
    public static void TrackFailure(string batch) => CountOnDevice("DLC_failure", batch, 1);

    /// <param name="fetching">Of the whole time; the rest went by as the content was loaded.</param>
    public static void TrackCheckpoint(
        CheckpointContext context,
        bool isSuccessful,
        bool didDownload,
        TimeSpan fetching,
        TimeSpan whole
    )
    {
        var fields = new Dictionary<string, object?>
        {
            ["context"] = $"{context}",
            ["result"] = isSuccessful ? "success" : "exception",
            ["totalMs"] = (long)whole.TotalMilliseconds,
        };
        CrashReporter.LeaveBreadcrumb("DLCCheckpointComplete", fields);
        ModelRoot
            .Instance?.Find<IPerformanceLog>()
            ?.LogToSplunk(
                "Checkpoint",
                new(fields)
                {
                    ["didDownload"] = didDownload,
                    ["batchLoadMs"] = (long)fetching.TotalMilliseconds,
                    ["systemCompleteMs"] = (long)(whole - fetching).TotalMilliseconds,
                }
            );
    }

    /// <summary>Other content is in use. Crash reports say which.</summary>
    public static void TrackManifests(MergedManifest manifests, bool isStartup)
    {
        var hashes = new ManifestHashesCollection();
        foreach (var type in Enum.GetValues<DLCContentType>())
            hashes.SetHash(type, manifests.GetSubManifest(type).GetIdentifierHash());
        var fields = hashes.AsDictionary().ToDictionary(static hash => hash.Key, static hash => (object?)hash.Value);
        CrashReporter.LeaveBreadcrumb("ManifestLoad", fields);
        if (!isStartup)
            ModelRoot.Instance?.Plenk.Get<LogServiceBase>().Log(new LogEntry("DLCNewManifest", fields));
    }

    /// <summary>The next start begins with other content.</summary>
    /// <param name="tier">For which somebody waits; none in the background.</param>
    public static void TrackAdoption(string? hash, TierContext? tier) =>
        Counters.Count(
            "DLC",
            "DLC_manifest",
            "new_manifest_overwrite",
            tier is null ? "background" : "foreground",
            hash,
            $"{tier}",
            value: 0
        );

    public static void TrackRefresh(string batch, string? hash, bool isSuccessful, TimeSpan time)
    {
        Counters.Count(
            "DLC",
            "DLC_batch_refresh",
            Describe(isSuccessful),
            batch,
            hash,
            "",
            value: (long)time.TotalMilliseconds
        );
        TrackBackground("Tier2Refresh", isSuccessful, time, batch);
    }

    /// <param name="details">The content, or the batch.</param>
    public static void TrackBackground(string type, bool isSuccessful, TimeSpan time, string? details) =>
        ModelRoot
            .Instance?.Find<IPerformanceLog>()
            ?.LogToSplunk(
                "BackgroundDownload",
                new()
                {
                    ["type"] = type,
                    ["result"] = Describe(isSuccessful),
                    ["batchLoadMs"] = (long)time.TotalMilliseconds,
                    ["details"] = details,
                }
            );

    private static string Describe(bool isSuccessful) => isSuccessful ? "success" : "fail";

    private static void CountOnDevice(string what, string phase, long value)
    {
        if (ModelRoot.Instance?.Plenk is not { } kit)
            return;
        var device = kit.Get<DeviceInfoBase>();
        Counters.Count(
            "performance",
            what,
            phase,
            device.DeviceModel,
            device.OperatingSystem,
            kit.Get<AppInfo>().BuildFullVersion,
            value
        );
    }
}
