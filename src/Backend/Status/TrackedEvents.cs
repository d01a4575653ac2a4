using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Counts what clients tell of themselves, since the start of the back end.</summary>
internal sealed class TrackedEvents : IBackendFeature
{
    private const int Most = 2000;

    private readonly Dictionary<string, int> _counts = [];

    public void Map(Routes routes)
    {
        routes.Plain.Post("track/events", Count);
        routes.Hqx.Post("metricfire", CountMetrics);
        routes.Status("What clients tell", _ => List());
    }

    private Reply Count(Call call)
    {
        if (call.Question.ReadObject()["batches"] is not JArray batches)
            return Reply.Refuse(400);
        lock (_counts)
            foreach (var record in batches.SelectTokens("$[*].records[*]").OfType<JObject>())
                Add(NameOf(record));
        return Reply.With(new JObject { ["batches"] = batches.Count, ["batchResults"] = new JArray() });
    }

    private Reply CountMetrics(Call call)
    {
        lock (_counts)
            foreach (var metric in call.Question.ReadObject()["metrics"]?.OfType<JArray>() ?? [])
                Add($"metric · {metric.First}");
        return Reply.Done;
    }

    private void Add(string name)
    {
        if (_counts.Count < Most || _counts.ContainsKey(name))
            _counts[name] = _counts.GetValueOrDefault(name) + 1;
    }

    private List<StatusRow> List()
    {
        lock (_counts)
            return
            [
                .. _counts
                    .OrderBy(static count => count.Key, StringComparer.Ordinal)
                    .Select(static count => new StatusRow(count.Key, count.Value)),
            ];
    }

    private static string NameOf(JObject record)
    {
        string?[] parts =
        [
            (string?)(record["qtrackEvent"] ?? record["eventName"]),
            (string?)(record["counter"] ?? record["attribute"]),
            (string?)record["kingdom"],
            (string?)record["phylum"],
        ];
        return string.Join(" · ", parts.Where(static part => !string.IsNullOrEmpty(part)));
    }
}
