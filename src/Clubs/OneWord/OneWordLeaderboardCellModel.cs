namespace Lexaloo.Clubs;

/// <summary>A word in its place.</summary>
/// <param name="Index">0 for the best.</param>
public sealed record OneWordLeaderboardCellModel(GuildsOneWordLeaderboardData Item, int Index);
