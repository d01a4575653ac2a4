namespace Brisko.Plenk.Services.Track;

/// <param name="Data">Becomes a JSON object.</param>
public sealed record TrackEvent(string EventName, string EventVersion, IReadOnlyDictionary<string, object?> Data);
