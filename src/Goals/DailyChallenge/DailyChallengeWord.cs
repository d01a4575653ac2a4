namespace Lexaloo.Goals;

/// <summary>A word of which the back end hasn't said yet whether it counts.</summary>
public sealed class DailyChallengeWord
{
    public int Challenge { get; set; }
    public string BoardId { get; set; } = "";
    public DailyChallengeMoveCreateParams Move { get; set; } = new();
}
