namespace Brisko.Plenk.Services.Log;

/// <summary>Something that was measured, and where.</summary>
public sealed record PerformanceMetric(string Metric, Dictionary<string, object?> Fields);
