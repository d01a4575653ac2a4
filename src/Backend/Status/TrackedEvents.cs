using System.Text.RegularExpressions;
using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Counts what clients tell of themselves, since the start of the back end.</summary>
internal sealed partial class TrackedEvents : IBackendFeature
{
    private const int MostRemembered = 10_000;

    private readonly Tally _tally = new();
    private readonly HashSet<string> _counted = [];
    private readonly Queue<string> _latest = [];

    public void Map(Routes routes)
    {
        routes.Plain.Post("track/events", Count, longTexts: true);
        routes.Hqx.Post("metricfire", CountMetrics);
        routes.Status("What clients tell", _ => _tally.List());
    }

    private Reply Count(Call call)
    {
        if (call.Question.ReadObject()["batches"] is not JArray batches)
            return Reply.Refuse(400);
        foreach (var batch in batches.OfType<JObject>())
        foreach (var record in batch.SelectTokens("records[*]").OfType<JObject>())
            if (IsNew(batch.TextAt("batchUuid"), record.TextAt("index")))
                _tally.Add(NameOf(record));
        return Reply.With(new JObject { ["batches"] = batches.Count, ["batchResults"] = new JArray() });
    }

    private Reply CountMetrics(Call call)
    {
        foreach (var metric in call.Question.ReadObject()["metrics"]?.OfType<JArray>() ?? [])
            _tally.Add($"metric · {metric.First}");
        return Reply.Done;
    }

    /// <summary>A client that got no answer sends the same once more.</summary>
    private bool IsNew(string? batch, string? index)
    {
        if (batch is not { Length: > 0 and <= Tally.LongestName } || index is not { Length: <= Tally.LongestName })
            return true;
        var name = $"{batch} {index}";
        lock (_counted)
        {
            if (!_counted.Add(name))
                return false;
            _latest.Enqueue(name);
            if (_latest.Count > MostRemembered)
                _counted.Remove(_latest.Dequeue());
            return true;
        }
    }

    private static string NameOf(JObject record)
    {
        string?[] parts =
        [
            record.TextAt("qtrackEvent") ?? record.TextAt("eventName"),
            record.TextAt("counter") ?? record.TextAt("attribute"),
            record.TextAt("kingdom"),
            record.TextAt("phylum"),
            record.TextAt("class"),
            record.TextAt("family"),
        ];
        return string.Join(
            " · ",
            parts.Where(static part => !string.IsNullOrEmpty(part) && !IdOrAmount().IsMatch(part))
        );
    }

    /// <summary>With these each event would have a name of its own.</summary>
    [GeneratedRegex(@"^-?\d+$|[0-9a-f]{8}|[,|]|\d{4}-\d\d")]
    private static partial Regex IdOrAmount();
}
