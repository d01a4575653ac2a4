namespace Lexaloo.Backend;

/// <param name="Details">What the page shows once somebody opens the row.</param>
public sealed record StatusRow(string Name, object? Value, string? Details = null);
