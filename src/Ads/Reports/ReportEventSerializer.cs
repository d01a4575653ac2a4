/*
 * Writes a report's fields as JSON with ",ad" behind it, and makes a report from JSON again, or
 * null when that holds no dictionary.
 */
using Brisko.Core.JsonUtil;
using Brisko.Plenk.Services.Common;

namespace Brisko.Ads.Engine;

internal sealed class ReportEventSerializer : IJobSerializer<ReportEvent>
{
    // A line tells something behind its last comma.
    private const string Kind = "ad";

    public string Serialize(ReportEvent job) => $"{Json.Serialize(job.Fields)},{Kind}";

    public ReportEvent? Deserialize(string data, string additional) =>
        Json.Deserialize(data) is Dictionary<string, object?> fields ? new(fields) : null;
}
