/*
 * Keeps a log entry as the JSON of its fields, a comma and its level. Deserialize gets the level
 * apart and gives null for JSON that isn't an object.
 */
using Brisko.Core.JsonUtil;
using Brisko.Plenk.Services.Common;

namespace Brisko.Plenk.Services.Log;

internal sealed class LogJobSerializer : IJobSerializer<LogEntry>
{
    public string Serialize(LogEntry job) => $"{Json.Serialize(job.Entry)},{job.Level}";

    public LogEntry? Deserialize(string data, string additional) =>
        Json.Deserialize(data) is Dictionary<string, object?> entry ? new LogEntry(additional, entry) : null;
}
