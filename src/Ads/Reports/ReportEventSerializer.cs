using Brisko.Core.JsonUtil;
using Brisko.Plenk.Services.Common;

namespace Brisko.Ads.Engine;

internal sealed class ReportEventSerializer : IJobSerializer<ReportEvent>
{
    public string Serialize(ReportEvent job) => $"{Json.Serialize(job.Fields)},";

    public ReportEvent? Deserialize(string data, string additional) =>
        Json.Deserialize(data) is Dictionary<string, object?> fields ? new(fields) : null;
}
