namespace Lexaloo.App;

/// <summary>The opponent hears once that it's his turn.</summary>
public sealed record GameReminder(long Game);
