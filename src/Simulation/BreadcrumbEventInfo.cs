namespace Lexaloo.Simulation;

/// <summary>A step worth knowing about when something goes wrong later.</summary>
public sealed record BreadcrumbEventInfo(string Title, IReadOnlyDictionary<string, object?> Details);
