namespace Brisko.Plenk.Services.Log;

/// <param name="Level">As in "error".</param>
public sealed record LogEntry(string Level, Dictionary<string, object?> Entry);
