namespace Lexaloo.App;

/// <param name="Fields">Only what changes, under the names of <see cref="Wire.Profile"/>.</param>
public sealed record ProfileChange(IReadOnlyDictionary<string, object?> Fields);
