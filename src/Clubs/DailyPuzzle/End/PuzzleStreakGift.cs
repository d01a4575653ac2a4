namespace Lexaloo.Clubs;

/// <summary>What days in a row have brought.</summary>
/// <param name="Streak">"weekly" or "all_time".</param>
public sealed record PuzzleStreakGift(string Streak, int Days, MultipleRewardsData Contents);
