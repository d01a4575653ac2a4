namespace Lexaloo.App;

/// <summary>Things that wait for the player, by their ids, which he has opened.</summary>
public sealed record PrizeClaim(string Items);
