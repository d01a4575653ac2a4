using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>What went wrong in clients since the start of the back end, the latest last, and how well they ran.</summary>
internal sealed class ClientLogs : IBackendFeature
{
    private const int MostLines = 200;

    /// <summary>Each screen and dialog has some.</summary>
    private const int MostMeasured = 5000;

    private const int LongestDetails = 6000;

    /// <summary>The measure of a start has a line for each step.</summary>
    private const int LongestMeasure = 4000;

    private readonly OrderedDictionary<string, (int Count, string Latest)> _lines = [];
    private readonly SortedDictionary<string, string?> _measured = new(StringComparer.Ordinal);

    /// <summary>How smoothly each screen and dialog has moved.</summary>
    private readonly Dictionary<string, (long Slow, long All, long Longest)> _frames = [];

    public void Map(Routes routes)
    {
        routes.Plain.Post("log/v1/app/{app}/levels", call => Take(call, Count), longTexts: true);
        routes.Plain.Post(
            "log/v1/app/{app}/perf/sn/{sn}/client/{client}/metrics",
            call => Take(call, Measure),
            longTexts: true
        );
        routes.Status("What clients log", _ =>
            List(_lines, static line => new(line.Key, line.Value.Count, line.Value.Latest))
        );
        routes.Status("Where clients move slowly", _ =>
            List(_frames.OrderByDescending(static place => (double)place.Value.Slow / place.Value.All), static place =>
                new(
                    place.Key,
                    $"{place.Value.Slow} of {place.Value.All} frames over 30 ms, the longest {place.Value.Longest} ms"
                )
            )
        );
        routes.Status("What clients measured last", _ => List(_measured, static one => new(one.Key, one.Value)));
    }

    /// <param name="take">Gets an entry, and what a batch says once for all of its entries.</param>
    private Reply Take(Call call, Action<JObject, JObject> take)
    {
        var batch = call.Question.ReadObject();
        if (batch["data"] is not JArray data)
            return Reply.Refuse(400);
        var entries = data.OfType<JObject>().ToList();
        var shared = batch["modifiers"] as JObject ?? [];
        lock (_lines)
            entries.ForEach(entry => take(entry, shared));
        return Reply.With(
            new JObject { ["data"] = new JArray(entries.Select(static _ => new JObject { ["status_code"] = 0 })) }
        );
    }

    private void Count(JObject entry, JObject device)
    {
        // What comes without a logger is a record of what was measured, such as that of a start.
        if (!entry.ContainsKey("logName"))
        {
            // Somebody may send a level without end, and everybody waits while it is put before each name.
            var level = $"{entry["level"]}".Start(Tally.LongestName);
            foreach (var (name, value) in entry)
                Keep($"{level} · {name}", $"{value}");
            return;
        }
        var line = $"{entry["level"]} {entry["logName"]}: {entry["message"]} {entry["exceptionMessage"]}".Start(
            Tally.LongestName
        );
        _lines.Remove(line, out var before);
        if (_lines.Count == MostLines)
            _lines.RemoveAt(0);
        _lines.Add(line, (before.Count + 1, Describe(entry, device)));
    }

    /// <summary>Which run of which version it was, on what, all that it says, what had happened before, and where in the code.</summary>
    private static string Describe(JObject entry, JObject device)
    {
        string?[] lines =
        [
            $"{entry.TextAt("occurredAtTime")}, version {entry.TextAt("AppVersion")}, run {entry.TextAt("SessionId")}, {device.TextAt("DeviceOS")}",
            entry.TextAt("message"),
            .. entry.TextsAt("Breadcrumbs"),
            entry.TextAt("exceptionType"),
            entry.TextAt("stackTrace"),
        ];
        return string.Join('\n', lines.Where(static line => !string.IsNullOrEmpty(line))).Start(LongestDetails);
    }

    private void Measure(JObject entry, JObject _)
    {
        // Whoever had to log in first has read and typed meanwhile.
        if (entry.ContainsKey("loadTime") && entry["discard"] is JValue { Value: true })
            return;
        var place = $"{entry["gamePhase"]}".Start(Tally.LongestName);
        if (entry.TextAt("category") != "frame_hitches")
            Keep($"{entry["category"]} · {place}", entry.TextAt("frameTime") ?? entry.TextAt("loadTime"));
        else if (_frames.Count < MostMeasured || _frames.ContainsKey(place))
        {
            var (slow, all, longest) = _frames.GetValueOrDefault(place);
            _frames[place] = (
                slow + Read("framesOver30ms"),
                all + Read("numberOfSamples"),
                Math.Max(longest, Read("slowestFrameInMs"))
            );
        }

        long Read(string name) =>
            long.TryParse(entry.TextAt(name), CultureInfo.InvariantCulture, out var number) ? number : 0;
    }

    private void Keep(string name, string? value)
    {
        name = name.Start(Tally.LongestName);
        if (_measured.Count < MostMeasured || _measured.ContainsKey(name))
            _measured[name] = value?.Start(LongestMeasure);
    }

    private List<StatusRow> List<T>(IEnumerable<T> rows, Func<T, StatusRow> show)
    {
        lock (_lines)
            return [.. rows.Select(show)];
    }
}
