using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Counts what clients tell of themselves, since the start of the back end.</summary>
internal sealed class TrackedEvents : IBackendFeature
{
    private readonly Tally _tally = new();

    public void Map(Routes routes)
    {
        routes.Plain.Post("track/events", Count);
        routes.Hqx.Post("metricfire", CountMetrics);
        routes.Status("What clients tell", _ => _tally.List());
    }

    private Reply Count(Call call)
    {
        if (call.Question.ReadObject()["batches"] is not JArray batches)
            return Reply.Refuse(400);
        foreach (var record in batches.SelectTokens("$[*].records[*]").OfType<JObject>())
            _tally.Add(NameOf(record));
        return Reply.With(new JObject { ["batches"] = batches.Count, ["batchResults"] = new JArray() });
    }

    private Reply CountMetrics(Call call)
    {
        foreach (var metric in call.Question.ReadObject()["metrics"]?.OfType<JArray>() ?? [])
            _tally.Add($"metric · {metric.First}");
        return Reply.Done;
    }

    private static string NameOf(JObject record)
    {
        string?[] parts =
        [
            record.TextAt("qtrackEvent") ?? record.TextAt("eventName"),
            record.TextAt("counter") ?? record.TextAt("attribute"),
            record.TextAt("kingdom"),
            record.TextAt("phylum"),
        ];
        return string.Join(" · ", parts.Where(static part => !string.IsNullOrEmpty(part)));
    }
}
