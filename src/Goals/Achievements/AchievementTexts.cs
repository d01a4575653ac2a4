namespace Lexaloo.Goals;

internal static class AchievementTexts
{
    public static string GetTitle(AchievementModel achievement) => LocMain.Text($"achievement_{achievement.Id}");

    /// <summary>What is to be done for a tier.</summary>
    public static string GetDescription(AchievementModel achievement, int tier) =>
        LocMain.Text(
            $"k3_achievement_description_{achievement.Id}_plural",
            StringFormatUtility.FormatLong(achievement.GetTarget(tier))
        );
}
