namespace Lexaloo.Backend;

public sealed record StatusRow(string Name, object? Value);
