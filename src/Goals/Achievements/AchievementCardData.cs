namespace Lexaloo.Goals;

/// <summary>A tier of an achievement, as a card shows it.</summary>
/// <param name="Tier">From 1 on.</param>
public sealed record AchievementCardData(AchievementModel Achievement, int Tier)
{
    public bool IsComplete => Achievement.GetCompletionDate(Tier) is not null;

    public float Part => Math.Min((float)Achievement.Score / Achievement.GetTarget(Tier), 1);
}
