using Newtonsoft.Json.Linq;

namespace Lexaloo.Backend;

/// <summary>Warnings and errors of clients since the start of the back end, the latest last.</summary>
internal sealed class ClientLogs : IBackendFeature
{
    private const int Most = 200;
    private const int LongestMessage = 300;

    private readonly OrderedDictionary<string, int> _lines = [];

    public void Map(Routes routes)
    {
        routes.Plain.Post("log/v1/app/{app}/levels", Take);
        routes.Status("What clients log", _ => List());
    }

    private Reply Take(Call call)
    {
        if (call.Question.ReadObject()["data"] is not JArray data)
            return Reply.Refuse(400);
        lock (_lines)
            foreach (var entry in data.OfType<JObject>())
                Count($"{entry["level"]} {entry["logName"]}: {entry["message"]} {entry["exceptionMessage"]}");
        return Reply.With(
            new JObject { ["data"] = new JArray(data.Select(static _ => new JObject { ["status_code"] = 0 })) }
        );
    }

    private void Count(string line)
    {
        if (line.Length > LongestMessage)
            line = line[..LongestMessage];
        _lines.Remove(line, out var before);
        if (_lines.Count == Most)
            _lines.RemoveAt(0);
        _lines.Add(line, before + 1);
    }

    private List<StatusRow> List()
    {
        lock (_lines)
            return [.. _lines.Select(static line => new StatusRow(line.Key, line.Value))];
    }
}
