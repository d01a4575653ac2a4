using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>What went wrong in clients since the start of the back end, the latest last, and how well they ran.</summary>
internal sealed class ClientLogs : IBackendFeature
{
    private const int Most = 200;

    /// <summary>The measure of a start has a line for each step.</summary>
    private const int LongestMeasure = 4000;

    private readonly OrderedDictionary<string, int> _lines = [];
    private readonly SortedDictionary<string, string?> _measured = new(StringComparer.Ordinal);

    public void Map(Routes routes)
    {
        routes.Plain.Post("log/v1/app/{app}/levels", call => Take(call, Count), longTexts: true);
        routes.Plain.Post(
            "log/v1/app/{app}/perf/sn/{sn}/client/{client}/metrics",
            call => Take(call, Measure),
            longTexts: true
        );
        routes.Status("What clients log", _ => List(_lines));
        routes.Status("What clients measured last", _ => List(_measured));
    }

    private Reply Take(Call call, Action<JObject> take)
    {
        if (call.Question.ReadObject()["data"] is not JArray data)
            return Reply.Refuse(400);
        var entries = data.OfType<JObject>().ToList();
        lock (_lines)
            entries.ForEach(take);
        return Reply.With(
            new JObject { ["data"] = new JArray(entries.Select(static _ => new JObject { ["status_code"] = 0 })) }
        );
    }

    private void Count(JObject entry)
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
        if (_lines.Count == Most)
            _lines.RemoveAt(0);
        _lines.Add(line, before + 1);
    }

    private void Measure(JObject entry)
    {
        var time = entry.TextAt("slowestFrameInMs") ?? entry.TextAt("frameTime") ?? entry.TextAt("loadTime");
        Keep($"{entry["category"]} · {entry["gamePhase"]}", time);
    }

    private void Keep(string name, string? value)
    {
        name = name.Start(Tally.LongestName);
        if (_measured.Count < Most || _measured.ContainsKey(name))
            _measured[name] = value?.Start(LongestMeasure);
    }

    private List<StatusRow> List<T>(IEnumerable<KeyValuePair<string, T>> rows)
    {
        lock (_lines)
            return [.. rows.Select(static row => new StatusRow(row.Key, row.Value))];
    }
}
