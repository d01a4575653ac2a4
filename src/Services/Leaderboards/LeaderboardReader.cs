using Brisko.Core.JsonUtil;
using Brisko.Core.QLogger;
using Brisko.Core.Util;
using static Brisko.Plenk.Services.LeaderboardV2.GetLeaderboardDataResult;

namespace Brisko.Plenk.Services.LeaderboardV2;

/// <summary>Reads the parts of an answer: a bad row throws, a bad piece of the metadata only stays out.</summary>
internal static class LeaderboardReader
{
    public static List<Entry> ReadRows(
        Dictionary<string, object?> page,
        string key,
        LeaderboardId leaderboard,
        string? tier,
        bool extra,
        long? periodOffset
    ) =>
        CollectionsUtil
            .GetObjectOrThrow<List<object?>>(page, key)!
            .ConvertAll(element =>
            {
                var row = (Dictionary<string, object?>)element!;
                return new Entry(
                    leaderboard,
                    new Pid(CollectionsUtil.GetStringOrThrow(row, "id")),
                    CollectionsUtil.GetLongOrThrow(row, "rank"),
                    CollectionsUtil.GetLongOrThrow(row, "score"),
                    extra ? CollectionsUtil.GetStringOrThrow(row, "extra") : null,
                    tier,
                    periodOffset
                );
            });

    public static LeaderboardMetadata? ReadMetadata(Dictionary<string, object?> data, LeaderboardId leaderboard)
    {
        var byLeaderboard = CollectionsUtil.GetDictionaryOrDefault(data, "metadata");
        return CollectionsUtil.GetDictionary(byLeaderboard, leaderboard.ToString()) is { } metadata
            ? new LeaderboardMetadata
            {
                IsActive = CollectionsUtil.GetBool(metadata, "is_active"),
                StartTime = GetTime(metadata, "start_time"),
                EndTime = GetTime(metadata, "end_time"),
                TimeLeft = CollectionsUtil.GetNullableLong(metadata, "time_left") is { } seconds
                    ? TimeSpan.FromSeconds(seconds)
                    : null,
                PeriodNumber = CollectionsUtil.GetNullableLong(metadata, "period_number"),
                InWindows = ReadWindows(metadata),
                Tier = CollectionsUtil.GetString(metadata, "tier"),
                Bucket = CollectionsUtil.GetString(metadata, "bucket"),
                Card = CollectionsUtil.GetNullableInt(metadata, "card"),
            }
            : null;
    }

    private static List<LeaderboardMetadata.ActiveWindow> ReadWindows(Dictionary<string, object?> metadata)
    {
        var windows = new List<LeaderboardMetadata.ActiveWindow>();
        foreach (var window in CollectionsUtil.GetListOrDefault<Dictionary<string, object?>>(metadata, "in_windows"))
        {
            if (GetTime(window!, "start") is { } start && GetTime(window!, "end") is { } end)
                windows.Add(new(start, end));
            else
                Log<LeaderboardV2ServiceJson>.Warn(
                    "Could not parse start/end times for leaderboard active window.  Skipping.  {0}",
                    Json.Serialize(window)
                );
        }
        return windows;
    }

    private static DateTime? GetTime(Dictionary<string, object?> map, string key) =>
        CollectionsUtil.GetNullableLong(map, key) is { } seconds ? TimeUtil.TimestampToDateTime(seconds) : null;
}
