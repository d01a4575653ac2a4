namespace Lexaloo.Clubs;

/// <summary>What a place of a tier wins.</summary>
/// <param name="Rank">0 for the first.</param>
public sealed record GuildsLeaguePrize(string Tier, int Rank);
