namespace Lexaloo.Backend;

/// <summary>What a place on a finished leaderboard wins.</summary>
/// <param name="Source">Names board and period: each wins once.</param>
/// <param name="Package">Mostly a surprise box. None when the place wins nothing.</param>
/// <param name="Coins">A package that is told apart from the other's contents.</param>
internal sealed record BoardPrize(string Source, string? Package, string? Coins = null);
