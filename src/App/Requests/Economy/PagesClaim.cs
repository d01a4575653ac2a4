namespace Lexaloo.App;

/// <summary>Achievements and levels that wait for the player, by their ids. They change his level.</summary>
public sealed record PagesClaim(string Items);
